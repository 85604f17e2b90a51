using System.Globalization;

namespace Pebblewick;

/// <summary>The way to the team, and the place for gift codes.</summary>
public sealed class UIContactUs : UIWindow
{
    /// <summary>A code is on its way, and a second tap must not send it again.</summary>
    static bool s_isRedeeming;

    [Child("Codes")] SceneObject m_codes = null!;
    [Child("InputCode")] InputField m_inputCode = null!;
    [Child("UserId")] Label m_userId = null!;
    [Child("BtEmail")] SceneObject m_support = null!;
    [Child("m_imageSupportDot")] SceneObject m_imageSupportDot = null!;
    [Child("m_textSupportDot")] Label m_textSupportDot = null!;

    static string UserId => GameCloud.Instance?.GetUserId() ?? "";

    /// <summary>Codes are taken by the backend, and those of the team by the game itself.</summary>
    static bool TakesCodes => RewardCode.CanRedeem || DeveloperCode.IsSet;

    /// <summary>Whether the window has anything to offer.</summary>
    public static bool HasContent => TakesCodes || MergeApp.SupportConcierge is { HasPage: true };

    protected override void OnPreShow()
    {
        m_codes.SetActive(TakesCodes);
        m_userId.Text = "UID:" + UserId;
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
        if (UserId.Length == 0)
            return;   // nothing to copy before the first login
        Host.Current.Platform.CopyText(UserId);
        Windows.Tip("Copy_Success", sound: "");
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

    /// <summary>Redeems a code, whatever becomes of the window meanwhile.</summary>
    /// <param name="code">In upper case.</param>
    public static async Task OpenRewardCode(string code)
    {
        if (DeveloperCode.Is(code))
        {
            DeveloperCode.Switch();
            return;
        }
        if (s_isRedeeming)
            return;
        s_isRedeeming = true;
        try
        {
            await Redeem(code);
        }
        finally
        {
            s_isRedeeming = false;
        }
    }

    static async Task Redeem(string code)
    {
        (MergeReward? reward, string refusal) = await RewardCode.Redeem(code);
        if (reward == null)
        {
            Windows.Tip(refusal);
            return;
        }
        GameRewardManager.Instance!.Append(reward, "RewardCode").Show(UIWindowManager.WindowMode.Pop);
        RewardCode.Settle(code);
        GameApp.Instance!.SaveGame(syncToCloud: true);   // the code is used up, whatever becomes of the game now
    }
}
