namespace Pebblewick;

/// <summary>A season is over. The next one begins when the player has read it.</summary>
public sealed class UICardSeasonEnd : UIWindow
{
    [Child("Stars")] SceneObject m_stars = null!;

    /// <summary>Tells who has stars left what becomes of them.</summary>
    protected override void OnPreShow() => m_stars.SetActive(CardSeasonManager.Instance!.GetStarCount() > 0);

    [Click("m_buttonMask"), Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();

    protected override void OnGone() => CardSeasonManager.Instance!.Settlement();
}
