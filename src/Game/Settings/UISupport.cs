namespace Pebblewick;

/// <summary>The way to the team, for whoever has a question.</summary>
public sealed class UISupport : UIWindow
{
    [Click("ButtonBack")]
    protected override void OnBackKey() => Windows.ClosePop();

    /// <summary>Closes the window. What was open before it stays closed, too.</summary>
    [Click("ButtonClose")]
    static void OnClickClose()
    {
        GameApp.Instance!.CurentState!.UI.ClearWindowStack();
        Windows.ClosePop();
    }

    [Click("ButtonGeneral")]
    static void OnClickGeneral() => MergeApp.SupportConcierge?.OpenSupport();
}
