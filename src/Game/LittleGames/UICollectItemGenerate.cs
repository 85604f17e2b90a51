/*
 * Presents a single catch as a card and reports where its picture stood. The opener hands over the
 * data and a callback with SetData, and Refresh passes the data on to the content. The collect
 * button and the back key both end in OnBackKey, and once the window is gone the callback gets the
 * place of the icon, so that a flight can start there.
 */
using static Pebblewick.LittleGameCtrl_CollectItem;

namespace Pebblewick;

/// <summary>Shows something that was just caught.</summary>
public sealed class UICollectItemGenerate : LittleGameWindow<UICollectItemGenerate.Catch>
{
    CollectData? m_data;
    Action<Vector3>? m_onClose;

    public sealed class Catch : UIPart<UICollectItemGenerate>
    {
        [Child("m_imageBg")] readonly Image m_ground = null!;
        [Child] readonly Image m_imageIcon = null!;
        [Child] readonly Label m_textName = null!;
        [Child] readonly Label m_textRarity = null!;
        [Child] readonly Label m_textWeight = null!;
        [Child] readonly SceneObject m_textFullStar = null!;

        public Vector3 IconPlace => m_imageIcon.Transform.Position;

        public void Show(LittleGameCtrl game, CollectData data)
        {
            MergeDataManager catalogue = MergeDataManager.Instance!;
            MergeDataManager.ParseMergeId(data.ItemId, out int group, out int level);
            m_ground.SetSprite(game.Theme.GetRarityBg(data.Rarity));
            m_imageIcon.SetSprite(LittleGameTheme.GetLargeIcon(data.ItemId));
            m_textName.Text = LocalizationManager.GetLocalizationStr(catalogue.GetItemName(group, level));
            m_textRarity.Text = LocalizationManager.GetLocalizationStr($"UI_Rarity_{data.Rarity}");
            m_textWeight.Text = UICollectItemMenu.TextOfWeight(data);
            // The same test on Energy sends UICollectItemMenu to the rewards instead of to the
            // progress of a cell.
            m_textFullStar.SetActive(data.Energy > 0);
        }

        [Click("m_buttonCollect")]
        void Collect() => Window.OnBackKey();
    }

    /// <param name="onClose">Hears where the thing was seen.</param>
    public void SetData(CollectData data, Action<Vector3> onClose) => (m_data, m_onClose) = (data, onClose);

    protected override string ContentOf(LittleGameTheme theme) => theme.GetGenerateWindow();

    protected override void Refresh(LittleGameCtrl game)
    {
        // Before SetData there is nothing to show, so the content stays as it is.
        if (m_data != null)
            Content!.Show(game, m_data);
    }

    protected override void OnBackKey() => Windows.ClosePop();

    /// <summary>
    /// Without content the callback gets the zero vector for a place.
    /// </summary>
    protected override void OnGone() => SafeCall.Call(ref m_onClose, Content?.IconPlace ?? default);
}
