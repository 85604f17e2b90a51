/*
 * Fills a list with one cell for each skin the player has and a locked one at the end. A tap on a
 * cell goes to SetSkin, which stores the choice, closes the window and has the board redraw its
 * land. Cells open the pictures of their skins as they are filled, and OnHideOver lets go of those
 * no longer used.
 */
namespace Pebblewick;

/// <summary>Lets the player choose the land behind the board. A last cell tells that there are more.</summary>
public sealed class UIChangeSkin : UIWindow
{
    /// <summary>Stands for what the player doesn't have.</summary>
    const int Locked = -1;

    [Child("SkinListView")] UIList<UISkinCell> m_skinListView = null!;

    static SkinManager Skins => SkinManager.Instance!;

    protected override void OnPreShow()
    {
        List<int> skins = Skins.GetMergeSkins();
        // With three skins the list gets four cells, and index 3 is the locked one. IndexOf gives
        // -1 if the current skin isn't among them; Max then makes the list start at 0.
        m_skinListView.View.Fill(skins.Count + 1, Math.Max(0, skins.IndexOf(Skins.GetCurSkinId())));
    }

    protected override void OnHideOver() => Skins.CloseUnusedPictures();

    [Click("m_buttonMask"), Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();

    static void SetSkin(int skinId)
    {
        // Has to come before RefreshSkin, which asks the manager for the current skin instead of
        // being given one.
        Skins.SetCurSkinId(skinId);
        GameApp.Instance?.SaveSoon();
        Windows.ClosePop();
        MergeLogic.Instance?.mergeView.RefreshSkin();
    }

    sealed class UISkinCell : UIPart<UIChangeSkin>, IListCell
    {
        [Child] Image m_imageIcon = null!;
        [Child] SceneObject m_buttonSelect = null!, m_textTip = null!, m_imageSelect = null!;
        int m_skinId;

        public void Refresh(int index)
        {
            m_skinId = index < Skins.GetMergeSkins().Count ? Skins.GetMergeSkins()[index] : Locked;
            bool isLocked = m_skinId == Locked, isChosen = m_skinId == Skins.GetCurSkinId();
            // The locked cell has no skin, so -1 must not get as far as OpenPictures or
            // GetMergeSkinIcon.
            if (!isLocked)
                SkinManager.OpenPictures(m_skinId);
            m_imageIcon.SetSprite(isLocked ? "skin_locked" : Skins.GetMergeSkinIcon(m_skinId));
            m_textTip.SetActive(isLocked);
            m_buttonSelect.SetActive(!isLocked && !isChosen);
            m_imageSelect.SetActive(isChosen);
        }

        [Click("m_buttonSelect")]
        void OnClickSelect()
        {
            if (m_skinId != Locked)
                SetSkin(m_skinId);
        }
    }
}
