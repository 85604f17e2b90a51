namespace Pebblewick;

/// <summary>A season has begun.</summary>
public sealed class UICardSeasonStart : UICardSeasonNotice
{
    protected override void OnPreShow()
    {
        Manager.SetPopOpen();
        base.OnPreShow();
    }

    [Click("m_buttonOpen")]
    static void OpenSeason() => Windows.Pop<UICardSeason>();

    [Click("m_buttonMask"), Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();
}
