/*
 * Shows eight levels, the clothes chosen so far and the two on offer now. Refresh draws the levels
 * and the points, then lets Choose dress the figure; a click on a cloth reaches Choose through
 * OnClickSelectCloth, which lets it through after a win. Until the claim, the choice lives in
 * m_choice alone. OnClaim locks the window with m_isPlaying, plays the change, and after
 * WearSeconds adds the choice to the ranking's clothes and goes on to the reward.
 */
namespace Pebblewick;

/// <summary>A wardrobe. Each level brings two things, of which the player chooses one to wear.</summary>
public sealed class UILocalRankingA2() : LocalRankingPage(AllLocalRankingManager.EActivityType.A2)
{
    const int None = -1, Levels = 8;

    /// <summary>Seconds from the choice to its reward, so that one sees how it looks.</summary>
    const float WearSeconds = 1.5f;

    [Child("ScoreText")] readonly Label m_score = null!;
    [Child("Progerss")] readonly Slider m_progress = null!;
    [Child("LevelBox")] readonly Image m_levelBox = null!;
    [Child("BtnClaim")] readonly Button m_claim = null!;
    [Child("ButtonClose")] readonly SceneObject m_close = null!;
    [Child("TextTips")] readonly Label m_tips = null!;
    [Child("RewardCell_{1..8}")] readonly Level[] m_levels = null!;
    [Child("RoleRoot")] readonly SceneObject m_role = null!;
    [Child("dress_{1..8}")] readonly Image[] m_dress = null!;
    [Child("ClothRootLeft")] readonly Cloth m_left = null!;
    [Child("ClothRootRight")] readonly Cloth m_right = null!;

    /// <summary>0 or 1 once the player has chosen.</summary>
    int m_choice;

    protected override void Refresh(LocalRankingManager ranking)
    {
        int level = ranking.GetCurrentLevel();
        for (int i = 0; i < Levels; i++)
            m_levels[i].Refresh(i, level);
        // After the last level the level number would point past the eight chests, so it stays at
        // the last one.
        m_levelBox.SetSprite(Level.BoxOf(Math.Min(level, Levels - 1)));
        ShowScore(ranking, ranking.Users[0], ranking.Users[0].oldScore);
        bool wins = ranking.IsUserWin();
        m_tips.Text = LocalizationManager.GetLocalizationStr(ranking.UI.HintKey);
        m_close.SetActive(!wins);   // first he chooses
        // After a win the left cloth is chosen beforehand, so the claim button works at once and
        // the player, who has no close button now, isn't stuck. Before a win nothing is chosen.
        Choose(ranking, wins ? 0 : None);
    }

    protected override void ShowScore(LocalRankingManager ranking, LocalRankingUserData.RankingUser user, float score)
    {
        m_score.Text = $"{(int)score}/{ranking.GetCurrentLevelMaxScore()}";
        m_progress.Value = score / ranking.GetCurrentLevelMaxScore();
    }

    /// <summary>The player says when he has chosen.</summary>
    protected override void CheckStateChange(LocalRankingManager ranking) { }

    /// <summary>She wears it at once, but it isn't kept yet.</summary>
    void Choose(LocalRankingManager ranking, int cloth)
    {
        m_choice = cloth;
        int level = Math.Min(ranking.GetCurrentLevel(), Levels - 1);
        List<int> worn = ranking.CurrentData.clothes;
        for (int i = 0; i < Levels; i++)
        {
            // Kept choices come first, then the one being tried on, and later slots stay empty.
            // With clothes [1, 0], level 2 and cloth 0, the slots show dress_1_2, dress_2_1 and
            // dress_3_1, and the other five are hidden.
            int choice = i < worn.Count ? worn[i] : i == level ? cloth : None;
            m_dress[i].SetActive(choice != None);
            if (choice != None)
                m_dress[i].SetSprite(ranking.GetSkinImage($"dress_{i + 1}_{choice + 1}"));
        }
        // Pictures count from 1, choices from 0: cloth 0 is the picture ending in _1 on the left,
        // cloth 1 the one ending in _2 on the right.
        m_left.Refresh(ranking.GetSkinImage($"icon_dress_{level + 1}_1"), cloth == 0);
        m_right.Refresh(ranking.GetSkinImage($"icon_dress_{level + 1}_2"), cloth == 1);
        m_claim.Interactable = cloth != None;
        m_left.SetIdleAnim(cloth != None);
        m_right.SetIdleAnim(cloth != None);
    }

    void OnClickSelectCloth(int cloth)
    {
        // While a claim plays, a click must not change m_choice, since the choice is read only
        // when the delay is over.
        if (m_isPlaying || Ranking is not { IsActive: true } ranking)
            return;
        if (ranking.IsUserWin())
            Choose(ranking, cloth);
        else
            Windows.Tip("A2_Tips_Prohibit");
    }

    [Click("BtnClaim")]
    void OnClaim()
    {
        if (m_isPlaying || m_choice == None || Ranking is not { IsActive: true } ranking || !ranking.IsUserWin())
            return;
        // Set before the delay starts, so a second press can't add the same choice twice.
        m_isPlaying = true;
        SceneObject cloth = m_dress[ranking.GetCurrentLevel()].Object;
        AgileManager.Mode2("UIBattlePass_Unlock", cloth).Play();
        EffectManager.Instance!.CreateEffect<ParticleEffect>("UIEffect_ChangeCloth").SetTarget(m_role.Transform, asChild: true).SetScale(UIEffectModule.ITEM_SCALE).Play();
        Timer.AddDelayFunc(WearSeconds, () =>
        {
            m_isPlaying = false;
            // The win is asked for again because the ranking can change during the wait. Choose
            // takes the place in this list for the level, so each level won needs exactly one
            // entry; one too few or too many would move later clothes to the wrong slot.
            if (ranking.IsUserWin())
                ranking.CurrentData.clothes.Add(m_choice);
            DoGetReward(ranking);
        });
    }

    sealed class Level : UIPart<UILocalRankingA2>
    {
        [Child("Now")] readonly SceneObject m_now = null!;
        [Child("Box")] readonly Image m_box = null!;
        [Child("Checked")] readonly SceneObject m_checked = null!;
        int m_index;

        /// <summary>The chest of a level. The later, the more precious.</summary>
        public static string BoxOf(int index) => $"rank-chest-{(index < 3 ? 3 : index < 6 ? 2 : 1)}";

        public void Refresh(int index, int current)
        {
            m_index = index;
            m_now.SetActive(index == current);
            // Levels before the current one are won: they get the check and an open chest.
            m_checked.SetActive(index < current);
            m_box.SetSprite(index < current ? BoxOf(index) + "_open" : BoxOf(index));
        }

        [Click("Box")]
        void ShowReward()
        {
            // A chest that is already open tells nothing more; the current and later ones show
            // what they hold.
            if (Window.Ranking is { } ranking && m_index >= ranking.GetCurrentLevel())
                Window.ShowTips(ranking.GetRewards(m_index, 0), m_box.Transform, new(340, 0));
        }
    }

    sealed class Cloth : UIPart<UILocalRankingA2>
    {
        [Child("Halo")] readonly SceneObject m_halo = null!;
        [Child("ClothBg")] readonly Image m_ground = null!;
        [Child("ClothImg")] readonly Image m_picture = null!;
        [Child("Checked")] readonly SceneObject m_checked = null!;
        [Child("ClothImg")] readonly ClipPlayer m_anim = null!;

        /// <summary>Lets the thing sway as long as the player can choose.</summary>
        public void SetIdleAnim(bool on)
        {
            m_anim.AutoPlay = on;   // from the moment on which the window is seen
            // Play is called just for a clip that is active now; otherwise AutoPlay, set above,
            // starts it later. Switched off, the cloth goes back to the first pose instead of
            // stopping in mid-sway.
            if (on && m_anim.ActiveAndEnabled)
                m_anim.Play();
            else if (!on)
                m_anim.Pose("cloth_waits", 0);
        }

        public void Refresh(string picture, bool isChosen)
        {
            m_picture.SetSprite(picture);
            m_ground.SetSprite(isChosen ? "fair-card-on" : "fair-card");
            m_halo.SetActive(isChosen);
            m_checked.SetActive(isChosen);
        }

        [Click("ClothBg")]
        void Choose() => Window.OnClickSelectCloth(Window.m_left == this ? 0 : 1);
    }
}
