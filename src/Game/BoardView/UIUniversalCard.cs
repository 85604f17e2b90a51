using static Pebblewick.UIWindowManager;

namespace Pebblewick;

/// <summary>Asks whether a card shall raise an item.</summary>
public sealed class UIUniversalCard : UIWindow
{
    Image m_imageCard = null!, m_imageSource = null!, m_imageTarget = null!;
    Action? m_action;

    public override string GetUIName() => nameof(UIUniversalCard);

    public static void Open(int cardId, int sourceId, Action confirm)
    {
        if (GameApp.Instance?.CurentState?.UI is not { } windows)
            return;   // a board without a screen has nobody to ask
        UIUniversalCard window = windows.Get<UIUniversalCard>();
        window.SetData(cardId, sourceId, confirm);
        windows.Pop(window);
    }

    protected override void OnCreate()
    {
        m_imageCard = GetChildComponent<Image>("ImageCard")!;
        m_imageSource = GetChildComponent<Image>("ImageSource")!;
        m_imageTarget = GetChildComponent<Image>("ImageTarget")!;
        AddClickEvent("ButtonCancel", OnBackKey);
        AddClickEvent("ButtonSure", () =>
        {
            SafeCall.Call(ref m_action);
            OnBackKey();
        });
    }

    void SetData(int cardId, int sourceId, Action action)
    {
        MergeDataManager catalogue = MergeDataManager.Instance!;
        m_imageCard.SetSprite(catalogue.GetItemIcon(cardId));
        m_imageSource.SetSprite(catalogue.GetItemIcon(sourceId));
        m_imageTarget.SetSprite(catalogue.GetItemIcon(sourceId + 1));
        m_action = action;
    }

    protected override void OnBackKey() => GameApp.Instance!.CurentState!.UI.ClosePop();
}
