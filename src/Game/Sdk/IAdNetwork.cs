namespace Pebblewick;

/// <summary>Loads ads and shows them. All that it tells arrives in the main loop.</summary>
public interface IAdNetwork
{
    /// <param name="onReady">Told once, with the country in which the player is.</param>
    /// <param name="onNews">Told from then on.</param>
    void Init(Action<string> onReady, Action<AdNews> onNews);

    void Load(AdType type, string adUnitId);
    bool IsReady(AdType type, string adUnitId);
    void Show(AdType type, string adUnitId);
}
