/*
 * Shows the icons of a card, an item and the item one id higher, and runs the caller's action if
 * the player agrees. Open pops the window and has SetData fill it. Both buttons close it, but only
 * ButtonSure runs the stored action first.
 */
namespace Pebblewick;

/// <summary>Asks whether a card shall raise an item.</summary>
public sealed class UIUniversalCard : UIWindow
{
    [Child("ImageCard")] Image m_imageCard = null!;
    [Child("ImageSource")] Image m_imageSource = null!;
    [Child("ImageTarget")] Image m_imageTarget = null!;
    Action? m_action;

    public static void Open(int cardId, int sourceId, Action confirm) => Windows.Pop<UIUniversalCard>(window => window.SetData(cardId, sourceId, confirm));

    void SetData(int cardId, int sourceId, Action action)
    {
        MergeDataManager catalogue = MergeDataManager.Instance!;
        m_imageCard.SetSprite(catalogue.GetItemIcon(cardId));
        m_imageSource.SetSprite(catalogue.GetItemIcon(sourceId));
        // A source of 12 shows 13 as the target.
        m_imageTarget.SetSprite(catalogue.GetItemIcon(sourceId + 1));
        m_action = action;
    }

    [Click("ButtonSure")]
    void OnClickSure()
    {
        SafeCall.Call(ref m_action);
        OnBackKey();
    }

    [Click("ButtonCancel")]
    protected override void OnBackKey() => Windows.ClosePop();
}
