using System.Globalization;

namespace Pebblewick;

/// <summary>The way to the team, and the place for gift codes.</summary>
public sealed class UIContactUs : UIWindow
{
    [Child("InputCode")] InputField m_inputCode = null!;
    [Child("UserId")] Label m_userId = null!;
    [Child("BtEmail")] SceneObject m_support = null!;
    [Child("m_imageSupportDot")] SceneObject m_imageSupportDot = null!;
    [Child("m_textSupportDot")] Label m_textSupportDot = null!;

    static string UserId => GameCloud.Instance?.GetUserId() ?? "";

    protected override void OnPreShow()
    {
        m_userId.Text = "UID:" + UserId;
        m_userId.SetActive(UserId.Length > 0);
        m_support.SetActive(MergeApp.SupportConcierge is { HasPage: true });
        m_textSupportDot.Text = "1";
        UISetting.LookForReply();
    }

    protected override void OnUpdate() => m_imageSupportDot.SetActive(UISetting.HasReply);

    [Click("ButtonClose")]
    protected override void OnBackKey() => Windows.ClosePop();

    [Click("BtEmail")]
    static void OnClickSupport() => MergeApp.SupportConcierge?.OpenSupport();

    [Click("UserId")]
    static void CopyUserId()
    {
        Host.Current.Platform.CopyText(UserId);
        Windows.Tip("Copy_Success");
    }

    [Click("BtRewardCode")]
    void OnRewardCode()
    {
        string code = m_inputCode.Text.Trim().ToUpper(CultureInfo.InvariantCulture);
        if (code.Length == 0)
            Windows.Tip("UIContactUs_CodeError");
        else
            OpenRewardCode(code).Forget(Name);
    }

    /// <summary>Whatever becomes of the window meanwhile.</summary>
    /// <param name="code">In upper case.</param>
    public static async Task OpenRewardCode(string code)
    {
        if (DeveloperCode.Is(code))
        {
            DeveloperCode.Switch();
            return;
        }
        (bool isAccepted, MergeReward? reward) = await RewardCode.Redeem(code);
        if (!isAccepted)
            Windows.Tip("UIContactUs_CodeError");
        else if (reward != null)
        {
            GameRewardManager.Instance!.Append(reward, "RewardCode").Show(UIWindowManager.WindowMode.Pop);
            GameApp.Instance!.SaveGame(syncToCloud: true);   // the code is used up, whatever becomes of the game now
        }
    }
}
