namespace Pebblewick;

/// <summary>A season is over. The next one begins when the player has read it.</summary>
public sealed class UICardSeasonEnd : UIWindow
{
    [Click("m_buttonMask"), Click("m_buttonClose")]
    protected override void OnBackKey()
    {
        Windows.ClosePop();
        CardSeasonManager.Instance!.Settlement();
    }
}
