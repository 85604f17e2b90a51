/*
 * Lists all configured pets, locked ones too, in the order that PetManager sorted them. A click on
 * a cell only changes m_selectId and redraws the list; PetManager learns of the choice in OnLeave.
 * The cells read m_selectId through their window, so it must be set before the list is filled.
 */
namespace Pebblewick;

/// <summary>Lets the player choose with which pet he plays.</summary>
public sealed class UIPetList : UIWindow
{
    [Child("PetListView")] readonly UIList<UIPetCell> m_petListView = null!;

    /// <summary>The chosen pet. The choice holds when the window closes.</summary>
    int m_selectId;

    static PetManager Pets => PetManager.Instance!;

    protected override void OnPreShow()
    {
        m_selectId = Pets.GetPetSelected();
        // The sorted list holds each configured pet once, so this count fits the indexes that
        // Refresh looks up.
        m_petListView.View.Fill(Pets.GetPetCount());
    }

    [Click("m_buttonMask")]
    [Click("m_buttonClose")]
    [Click("m_buttonSelect")]
    protected override void OnBackKey() => Windows.ClosePop();

    /// <summary>Before the pet's window comes back, which shows the new one.</summary>
    protected override void OnLeave()
    {
        // There is no way to cancel: the mask, both buttons and the back key close the window
        // alike, and the choice is taken over.
        Pets.SetPetSelected(m_selectId);
        UIMergeTop.Current?.RefreshPet();
    }

    sealed class UIPetCell : UIPart<UIPetList>, IListCell
    {
        [Child(".")] readonly GreyImageGroup m_greyGroup = null!;
        [Child] readonly Image m_imageBG = null!;
        [Child] readonly Image m_imageHead = null!;
        [Child] readonly Image m_imageLevel = null!;
        [Child] readonly Label m_textLevel = null!;
        [Child] readonly SceneObject m_imageSelect = null!;
        [Child] readonly SceneObject m_imageLocked = null!;
        [Child] readonly SceneObject m_imageMax = null!;
        [Child] readonly SceneObject m_imageRedDot = null!;

        PetItemConfig m_config = null!;

        public void Refresh(int index)
        {
            m_config = Pets.GetPetConfigs()[index];
            PetManager.PetState state = Pets.GetPetState(m_config.id);
            bool isLocked = state == PetManager.PetState.Locked, isMax = state == PetManager.PetState.MaxLevel;
            m_imageHead.SetSprite(Pets.GetPetHead(m_config.id));
            m_imageBG.SetSprite(isMax ? "frame_max" : "frame");
            m_imageLevel.SetSprite(isMax ? "framelevel_max" : "framelevel");
            m_imageLevel.Object.SetActive(!isLocked);
            m_textLevel.Text = $"{Pets.GetPetLevel(m_config.id)}";
            m_imageLocked.SetActive(isLocked);
            m_imageMax.SetActive(isMax);
            // Compares with the pending choice and not with PetManager's, which is still the old
            // one while the window is open.
            m_imageSelect.SetActive(!isLocked && m_config.id == Window.m_selectId);
            m_imageRedDot.SetActive(!isLocked && Pets.GetRedDotCount(m_config.id) > 0);
            if (isLocked)
                m_greyGroup.ChangeToGrey();
            else
                m_greyGroup.ChangeToWhite();
        }

        [Click("m_buttonPet")]
        void OnClickSelect()
        {
            // A locked pet has no saved entry and could not be shown or grown as the current one,
            // so a click only tells why. Below the unlock level, say 10 of 12, the message names
            // 12. From 12 on the other tip comes, since a new pet also waits until all others are
            // grown up.
            if (Pets.GetPetState(m_config.id) != PetManager.PetState.Locked)
            {
                Window.m_selectId = m_config.id;
                // Redraws all cells, because the mark must also leave the pet chosen before.
                Window.m_petListView.View.Refresh();
            }
            else if (LocalUser.Current.MergeLevel < m_config.unlockLevel)
                Windows.Refuse(string.Format(LocalizationManager.GetLocalizationStr("UI_PetUnlockLevelTips"), m_config.unlockLevel));
            else
                Windows.Tip("UI_PetUnlockLastTips");
        }
    }
}
