namespace Pebblewick;

/// <summary>Tells on the board that the pig is full, and leads to it.</summary>
public sealed class UIPiggyBankFull : UIWindow
{
    [Child("Piggy")] PiggyPicture m_piggy = null!;
    [Child("Text")] Label m_count = null!;

    protected override void OnPreShow()
    {
        PiggyBankManager.OnPopFullWindow();
        m_piggy.Show(PiggyBankManager.Instance!.CurrentLevel, 1);
        m_count.Text = $"{PiggyBankManager.Instance!.CurDiamond}";
    }

    [Click("Mask")]
    protected override void OnBackKey() => Windows.Pop<UIPiggyBank>();
}
