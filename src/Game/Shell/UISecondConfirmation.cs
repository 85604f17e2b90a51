namespace Pebblewick;

/// <summary>Asks once more before something is given away.</summary>
public sealed class UISecondConfirmation : UIWindowManager.UIWindow
{
    Image m_image = null!;
    Label tipText = null!, leftBtnText = null!;
    Action? m_action;

    static State.StateUI Windows => GameApp.Instance!.CurentState!.UI;

    public override string GetUIName() => nameof(UISecondConfirmation);

    protected override void OnCreate()
    {
        m_image = GetChildComponent<Image>("ItemImg")!;
        tipText = GetChildComponent<Label>("TextFront")!;
        leftBtnText = GetChildComponent<Label>("SellText")!;
        foreach (string button in (ReadOnlySpan<string>)["ButtonClose", "CancelBtn", "UnderBtn"])
            AddClickEvent(button, OnBackKey);
        AddClickEvent("SellBtn", () =>
        {
            SafeCall.Call(ref m_action);
            OnBackKey();
        });
    }

    /// <summary>Asks whether to sell something.</summary>
    public void PopConfirm(string picture, Action action) => PopConfirm(picture, "UISecondConfirmation_Contains", "UI_Btn_Sell", action, popSub: false);

    /// <param name="popSub">Comes back to the window that is open now.</param>
    public void PopConfirm(string picture, string tipKey, string labelKey, Action action, bool popSub)
    {
        m_action = action;
        m_image.SetSprite(picture);
        tipText.Text = LocalizationManager.GetLocalizationStr(tipKey);
        leftBtnText.Text = LocalizationManager.GetLocalizationStr(labelKey);
        if (popSub)
            Windows.PopSub(this);
        else
            Windows.Pop(this);
    }

    protected override void OnBackKey() => Windows.ClosePop();
}
