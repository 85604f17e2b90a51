/*
 * Shows a picture and a question, and runs the caller's action only on the confirming button. Both
 * forms of PopConfirm fill in the texts before the window opens, and each way out ends in
 * OnBackKey, which closes the pop.
 */
namespace Pebblewick;

/// <summary>Asks once more before something is given away.</summary>
public sealed class UISecondConfirmation : UIWindow
{
    [Child("ItemImg")] Image m_image = null!;
    [Child("TextFront")] Label tipText = null!;
    [Child("SellText")] Label leftBtnText = null!;
    Action? m_action;

    /// <summary>Asks whether to sell something.</summary>
    public void PopConfirm(string picture, Action action) => PopConfirm(picture, "UISecondConfirmation_Contains", "UI_Btn_Sell", action, popSub: false);

    /// <param name="popSub">Comes back to the window that is open now.</param>
    public void PopConfirm(string picture, string tipKey, string labelKey, Action action, bool popSub)
    {
        // Replaces an action left from a question that was cancelled, since closing doesn't clear
        // it.
        m_action = action;
        m_image.SetSprite(picture);
        tipText.Text = LocalizationManager.GetLocalizationStr(tipKey);
        leftBtnText.Text = LocalizationManager.GetLocalizationStr(labelKey);
        if (popSub)
            Windows.PopSub(this);
        else
            Windows.Pop(this);
    }

    [Click("SellBtn")]
    void OnClickConfirm()
    {
        // The action runs first, while this window is still open.
        SafeCall.Call(ref m_action);
        OnBackKey();
    }

    [Click("ButtonClose"), Click("CancelBtn"), Click("UnderBtn")]
    protected override void OnBackKey() => Windows.ClosePop();
}
