namespace Pebblewick;

/// <summary>Tells that there is a newer game, and leads to it.</summary>
public sealed class UINewVersion : UIWindow
{
    [Click("m_buttonUpdate")]
    static void OnClickUpdate()
    {
        Browser.Open(GameApp.Instance?.Project?.rateUs_Url ?? "");
        Windows.ClosePop();
    }

    [Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();
}
