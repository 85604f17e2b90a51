using System.Globalization;

namespace Pebblewick;

/// <summary>
/// The bar with the player's picture, level, energy, diamonds and stars. It stays for the whole run and lies over the board and the
/// windows. It only shows what others count: a reward is credited at once, and its counter follows when its first icon lands.
/// </summary>
public sealed partial class UIResPanel : UIWindow
{
    /// <summary>Less than this needs no roll-up.</summary>
    const int SmallChange = 2;

    const float RollSeconds = .5f, JumpSeconds = .01f;

    /// <summary>With so much energy nobody needs an ad for more.</summary>
    const int EnoughHearts = 30;

    const string InfiniteClip = "Ani_InfinitePowerFlashloop";

    [Child("ImageFrame")] Image m_imageFrame = null!;
    [Child("ImageHead")] Image m_imageHead = null!;
    [Child("LevelProgress")] Image levelProgress = null!;
    [Child("TextLevel")] Label levelText = null!;
    [Child("TextDiamondCount")] Label diamondText = null!;
    [Child("TextStarCount")] Label starText = null!;

    [Child("ButtonHeart")] ClipPlayer m_heartClips = null!;
    [Child("TextHeartCount")] Label heartText = null!;
    [Child("ImageHeartIcon")] SceneObject heartImg = null!;
    [Child("HeartDot")] SceneObject m_heartDot = null!;
    [Child("ImageAddHeart")] SceneObject addHeart = null!;
    [Child("BgCountDown")] SceneObject heartWait = null!;
    [Child("TextHeartTime")] Label heartCountDown = null!;

    [Child("BgInfinite")] SceneObject infiniteEnergy = null!;
    [Child("TextInfiniteTime")] Label infiniteCountDown = null!;
    [Child("InfiniteImg")] SceneObject infiniteIcon = null!;
    [Child("ImageHeartInfiniteIcon")] SceneObject infiniteHeartImg = null!;
    [Child("UIEffect_power_flash")] SceneObject infiniteEffect = null!;

    [Child("ResFlyParent")] Transform effectParent = null!;

    /// <summary>What the counter of energy shows, or is on its way to.</summary>
    int tmp_heartCount;

    static LocalUser Player => LocalUser.Current;

    /// <summary>Icons of energy that fly while a little game is played. It is energy that is shown until they have landed.</summary>
    int m_flyingHearts;

    /// <summary>What takes the place of energy while a little game with hearts of its own is played.</summary>
    LittleGameHeart_Local? LittleHeart =>
        m_flyingHearts == 0 && LittleMergeLogic.Instance is { IsPlaying: true, GameCtrl.Heart: LittleGameHeart_Local hearts } ? hearts : null;

    int HeartCount => LittleHeart?.HeartCount ?? HeartManager.heartCount;

    public override bool IsHud => true;
    public override bool OutlivesState => true;
    public override string GetTemplateRenderNodePath() => "UI/Normal";

    protected override void OnCreate()
    {
        m_lastLevel = Player.MergeLevel;
        CreateShopTip();
        MessageCenter.AddListener(MessageName.ON_HEART_CHANGE, RefreshHeart);
        MessageCenter.AddListener(MessageName.ON_TILE_COIN_CHANGE, RefreshTileCoin);
        MessageCenter.AddListener(MessageName.ON_LITTLE_GAME_HEART_CHANGE, RefreshHeart);
        MessageCenter.AddListener(MessageName.ON_PUZZLE_BLOCK_CHANGE, RefreshPuzzleBlock);
    }

    [Click("ButtonLevel")]
    static void OnClickLevel() => Windows.Pop<UIUserInfo>();

    [Click("ButtonHeart")]
    void OnClickHeart()
    {
        if (LittleHeart != null)
            Windows.Pop<UIGetMoreHeartLittleGame>();
        else
            UIGetMoreHeart.Open();
    }

    [Click("ButtonDiamond")]
    static void OnClickDiamond() => UIShop.Open(popSub: false);

    [Click("ButtonStar")]
    static void OnClickStar() => Windows.Pop<UINoStar>();

    protected override void OnDestroy()
    {
        MessageCenter.RemoveListener(MessageName.ON_HEART_CHANGE, RefreshHeart);
        MessageCenter.RemoveListener(MessageName.ON_TILE_COIN_CHANGE, RefreshTileCoin);
        MessageCenter.RemoveListener(MessageName.ON_LITTLE_GAME_HEART_CHANGE, RefreshHeart);
        MessageCenter.RemoveListener(MessageName.ON_PUZZLE_BLOCK_CHANGE, RefreshPuzzleBlock);
    }

    protected override void OnPreShow()
    {
        MessageCenter.AddListener(MessageName.ON_DIAMOND_ADD, OnDiamondChange);
        MessageCenter.AddListener(MessageName.ON_DIAMOND_USE, OnDiamondChange);
        MessageCenter.AddListener(MessageName.ON_STAR_ADD, OnStarChange);
        MessageCenter.AddListener(MessageName.ON_STAR_USE, OnStarChange);
        MessageCenter.AddListener(MessageName.ON_EXP_CHANGE, OnExpChange);
        MessageCenter.AddListener(MessageName.ON_DAILY_REWARD_CHANGE, RefreshShopDot);
        MessageCenter.AddListener(MessageName.ON_LEVEL_CHANGE, RefreshShopDot);   // a level opens the daily deals
        RefreshAll();
    }

    protected override void OnLeave()
    {
        MessageCenter.RemoveListener(MessageName.ON_DIAMOND_ADD, OnDiamondChange);
        MessageCenter.RemoveListener(MessageName.ON_DIAMOND_USE, OnDiamondChange);
        MessageCenter.RemoveListener(MessageName.ON_STAR_ADD, OnStarChange);
        MessageCenter.RemoveListener(MessageName.ON_STAR_USE, OnStarChange);
        MessageCenter.RemoveListener(MessageName.ON_EXP_CHANGE, OnExpChange);
        MessageCenter.RemoveListener(MessageName.ON_DAILY_REWARD_CHANGE, RefreshShopDot);
        MessageCenter.RemoveListener(MessageName.ON_LEVEL_CHANGE, RefreshShopDot);
    }

    protected override void OnUpdate()
    {
        RefreshHeartTime();
        ProcessProgress();
        m_shopTip.Update();
    }

    public void ShowPanel(Transform parent)
    {
        if (transform.Parent != parent)
            transform.SetParent(parent, keepWorld: false);
        Show();
    }

    /// <summary>Hides the bar, back to where it outlives a map.</summary>
    public void HidePanel()
    {
        transform.SetParent(GlobalVars.uiNormalRenderNode!.Transform, keepWorld: false);
        Hide();
    }

    public void RefreshAll()
    {
        diamondText.DONumber(Player.Diamond, 0);
        starText.DONumber(Player.Star, 0);
        levelText.Text = $"{Player.MergeLevel}";
        levelProgress.FillAmount = LevelShare();
        m_flyingHearts = 0;
        ShowHearts();
        RefreshShopDot();
        RefreshHead();
        RefreshTileCoin();
        RefreshPuzzleBlock();
    }

    public void RefreshHead()
    {
        m_imageFrame.SetSprite(SkinManager.Instance!.GetFrameIcon());
        m_imageHead.SetSprite(SkinManager.Instance!.GetHeadIcon());
    }

    /// <summary>Shows the energy, or the hearts of a little game.</summary>
    void ShowHearts()
    {
        heartText.DONumber(tmp_heartCount = HeartCount, 0);
        heartImg.Get<Image>()!.SetSprite(LittleHeart != null ? LittleMergeLogic.Instance!.Theme.GetHeartIcon() : "s_showenergy");
        RefreshHeartDot();
    }

    public void RefreshHeart()
    {
        int count = HeartCount;
        heartText.DONumber(count, Math.Abs(count - tmp_heartCount) < SmallChange ? 0 : RollSeconds);
        tmp_heartCount = count;
        RefreshHeartDot();
    }

    /// <summary>Marks the energy when an ad would bring some that is needed. What waits in the shop for nothing comes first.</summary>
    void RefreshHeartDot() => m_heartDot.SetActive(LittleHeart == null && HeartManager.heartCount < EnoughHearts && !m_imageShopDot.ActiveSelf
        && HeartManager.GetAdsResult() == ShowResult.Success);

    void OnDiamondChange(object[] _) => Roll(diamondText, Player.Diamond);
    void OnStarChange(object[] _) => Roll(starText, Player.Star);

    static void Roll(Label label, int target) =>
        label.DONumber(target, Math.Abs(target - int.Parse(label.Text, CultureInfo.InvariantCulture)) < SmallChange ? JumpSeconds : RollSeconds);

    void RefreshHeartTime()
    {
        LittleGameHeart_Local? little = LittleHeart;
        bool infinite = little == null && HeartManager.HasInfiniteEnergy(), waits = !infinite && !(little?.IsFullHeart ?? HeartManager.IsFullHeart());
        if (infinite)
            infiniteCountDown.Text = HeartManager.GetInfiniteEnergyStr();
        if (waits)
            heartCountDown.Text = little?.GetHeartTimeStr() ?? HeartManager.GetHeartTimeStr();
        if (infinite && !infiniteHeartImg.ActiveSelf)
            m_heartClips.Play(InfiniteClip);
        else if (!infinite && infiniteHeartImg.ActiveSelf)
            m_heartClips.Stop();
        infiniteEnergy.SetActive(infinite);
        infiniteIcon.SetActive(infinite);
        infiniteHeartImg.SetActive(infinite);
        infiniteEffect.SetActive(infinite);
        heartImg.SetActive(!infinite);
        heartText.SetActive(!infinite);
        heartWait.SetActive(waits);
        addHeart.SetActive(waits);
    }
}
