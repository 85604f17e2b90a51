/*
 * Draws the current pet from PetManager, which holds all of its state; only the reward cells
 * remember something, their level. OnPreShow reads everything anew, so a pet chosen in UIPetList
 * appears when this window is prepared again. From here the player goes to the pet list, the help
 * or a stage. A claim runs from a cell to PetManager, and then redraws that cell and the red dot
 * of the window.
 */
namespace Pebblewick;

/// <summary>The current pet at home: how far it has grown, its rewards, and the way to its next stage.</summary>
public sealed class UIPetInfo : UIWindow
{
    /// <summary>The width of the bar, beside the way to the next stage and without it.</summary>
    const float Width = 480, WholeWidth = 850;

    [Child("TextName")] readonly Label m_name = null!;
    [Child] readonly Image m_home = null!;
    [Child("Beside{1..4}")] readonly Image[] m_beside = null!;
    [Child("Way{1..2}")] readonly Image[] m_way = null!;
    [Child("Wayside{1..4}")] readonly Image[] m_wayside = null!;
    [Child("Pet")] readonly ClipPlayer m_pet = null!;
    [Child] readonly Image m_imagePet = null!;
    [Child] readonly Image m_imageHead = null!;
    [Child] readonly Image m_imageLevel = null!;
    [Child("Growth/m_textLevel")] readonly Label m_textLevel = null!;
    [Child] readonly SceneObject m_imagePetRedDot = null!;
    [Child("Growth/Bar")] readonly SceneObject m_bar = null!;
    [Child] readonly Image m_imageProgress = null!;
    [Child] readonly Label m_textExp = null!;
    [Child] readonly SceneObject m_buttonChallenge = null!;
    [Child] readonly SceneObject m_imageTileRedDot = null!;
    [Child("RewardListView")] readonly UIList<UILevelCell> m_rewardListView = null!;

    static PetManager Pets => PetManager.Instance!;

    protected override void OnPreShow()
    {
        bool isMax = Pets.GetPetState() == PetManager.PetState.MaxLevel;
        m_name.Text = LocalizationManager.GetLocalizationStr(Pets.GetPetName(Pets.GetPetSelected()));
        m_home.SetSprite(Pets.GetPetPicture("home"));
        Array.ForEach(m_beside, static land => land.SetSprite(Pets.GetPetPicture("beside")));
        Array.ForEach(m_way, static land => land.SetSprite(Pets.GetPetPicture("way")));
        Array.ForEach(m_wayside, static land => land.SetSprite(Pets.GetPetPicture("wayside")));
        m_imagePet.SetSprite(Pets.GetPetIcon());
        m_imageHead.SetSprite(Pets.GetPetHead());
        m_imageLevel.SetSprite(isMax ? "framelevel_max" : "framelevel");
        m_textLevel.Text = $"{Pets.GetPetLevel()}";
        m_bar.Rect.Width = isMax ? WholeWidth : Width;
        // Experience divided by what the next level needs, so 30 of 120 fills a quarter; a grown
        // up pet gives 1.
        m_imageProgress.FillAmount = Pets.GetPetProgress();
        m_textExp.Text = Pets.GetPetProgressText();
        // A grown up pet has no stage left to play, so the button goes and the wider bar takes its
        // room.
        m_buttonChallenge.SetActive(!isMax);
        m_imageTileRedDot.SetActive(Pets.IsCurrentNew);
        // One cell for each level in the pet's configuration, reached or not; a pet without one
        // gets an empty list.
        m_rewardListView.View.Fill(Pets.GetPetLevelCount());
        RefreshRewardRedDot();
    }

    /// <summary>
    /// Counts the points of all pets, so it can stay lit after the last reward of the current one
    /// was claimed.
    /// </summary>
    void RefreshRewardRedDot() => m_imagePetRedDot.SetActive(Pets.GetRedDotCount() > 0);

    [Click("m_buttonStroke")]
    void OnClickPet() => m_pet.Play("pet_hops", () => m_pet.Play("pet_breathes"));

    [Click("m_buttonHead")]
    static void OnClickHead() => Windows.PopSub<UIPetList>();

    [Click("m_buttonHelp")]
    static void OnClickHelp() => Windows.PopSub<UIPetHelp>();

    [Click("m_buttonChallenge")]
    static void OnClickChallenge()
    {
        // When the game can't be entered, the window stays open and a new pet stays new.
        if (!TileMatchManager.Instance!.EnterGame())
            return;
        Windows.ClosePop();
        // Ends the new state, which GetPetState checks before any other, and takes away its red
        // dot.
        Pets.SetEnterGame();
    }

    [Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();

    protected override void OnLeave() => UIMergeTop.Current?.RefreshPet();

    /// <summary>The reward of a level.</summary>
    sealed class UILevelCell : UIPart<UIPetInfo>, IListCell
    {
        [Child] readonly Label m_textLevel = null!;
        [Child] readonly SceneObject m_imageClaimed = null!;
        [Child] readonly SceneObject m_buttonClaim = null!;
        [Child("Paw")] readonly Image m_paw = null!;
        [Child("Prints")] readonly Image m_prints = null!;
        [Child("Ground")] readonly Image m_ground = null!;
        [Child("RewardItem_{1..4}")] readonly UIRewardItemModule[] m_rewards = null!;

        int m_level;

        public void Refresh(int index)
        {
            m_level = index + 1;
            // GetPetLevel is one above the stored level, so "less than" matches the check in
            // ClaimLevelReward. With 2 stored it gives 3: levels 1 and 2 are reached, 3 is not.
            // Grown up with 5 levels it gives 6, and all five are reached.
            bool isReached = m_level < Pets.GetPetLevel(), isClaimed = Pets.ClaimedLevelReward(m_level);
            m_textLevel.Text = PetManager.GetLevelText(m_level);
            m_textLevel.Object.SetActive(!isReached);
            m_imageClaimed.SetActive(isReached && isClaimed);
            m_buttonClaim.SetActive(isReached && !isClaimed);
            m_paw.SetSprite(Pets.GetPetPicture(isReached ? "on" : "off"));
            m_prints.SetSprite(Pets.GetPetPicture("prints"));
            m_ground.SetSprite(isReached && !isClaimed ? "paper-ready" : "row");
            MergeReward[] rewards = Pets.GetLevelRewards(m_level) ?? [];
            // Runs over the slots and not the rewards, so that slots left over are hidden: with
            // two rewards, the third and fourth go.
            for (int i = 0; i < m_rewards.Length; i++)
            {
                if (i < rewards.Length)
                    m_rewards[i].Refresh(rewards[i]);
                else
                    m_rewards[i].SetActive(false);
            }
        }

        [Click("m_buttonClaim")]
        void OnClickClaim()
        {
            // PetManager checks again that the level is reached and unclaimed, so a repeated click
            // gives nothing twice.
            Pets.ClaimLevelReward(m_level);
            // Refresh takes an index from 0 and adds one, hence the subtraction. It must follow
            // the claim to show it.
            Refresh(m_level - 1);
            Window.RefreshRewardRedDot();
        }
    }
}
