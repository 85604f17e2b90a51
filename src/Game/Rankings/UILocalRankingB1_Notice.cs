/*
 * Runs the draw in steps: Refresh puts the window back to an unknown rival, the first confirm
 * starts the roll of faces, its end reveals the name, and a second later the confirm of the base
 * class follows. The rival is settled before the roll, which only leads up to him. The visible OK
 * button doubles as the sign that no draw has begun.
 */
namespace Pebblewick;

/// <summary>Draws before the player's eyes against whom he sails.</summary>
public sealed class UILocalRankingB1_Notice : LocalRankingNotice
{
    /// <summary>Faces that roll by, with the one who comes.</summary>
    const int Faces = 5;

    /// <summary>Seconds from the end of the draw to the race.</summary>
    const float LookSeconds = 1;

    [Child("SelfPortrait")] readonly Image m_self = null!;
    [Child("SelfFrame")] readonly Image m_selfFrame = null!;
    [Child("SelfName")] readonly Label m_selfName = null!;
    [Child("EnemyName")] readonly Label m_enemyName = null!;
    [Child("Versus")] readonly SceneObject m_versus = null!;
    [Child("PortraitUnknow")] readonly SceneObject m_unknown = null!;
    [Child("ScrollRoot")] readonly VerticalAvatarScroller m_roll = null!;
    [Child("Burst")] readonly SceneObject m_burst = null!;
    [Child("BtnOK")] readonly SceneObject m_ok = null!;

    protected override void Refresh(LocalRankingManager ranking)
    {
        base.Refresh(ranking);
        m_self.SetSprite(ranking.GetUserHead(ranking.Users[0]));
        m_selfFrame.SetSprite(ranking.GetUserHeadFrame(ranking.Users[0]));
        m_selfName.Text = ranking.GetUserName(ranking.Users[0]);
        m_enemyName.Text = "?";
        m_unknown.SetActive(true);
        m_versus.SetActive(false);
        // OnConfirm does nothing while this button is hidden, so it must be shown again before
        // another draw.
        m_ok.SetActive(true);
        m_roll.Object.SetActive(false);
        m_burst.SetActive(false);
    }

    static string RandomFrame() => SkinManager.Instance!.GetFrameIcon(SkinManager.Instance.GetRandomFrameId());

    protected override void OnConfirm()
    {
        if (!m_ok.ActiveSelf || Ranking is not { IsActive: true } ranking)
            return;   // faces roll by already
        // Taken now and held by the callbacks, because the end of a ranking replaces its list of
        // users.
        LocalRankingUserData.RankingUser rival = ranking.Users[1];   // the ranking may end while faces roll by
        m_ok.SetActive(false);
        m_versus.SetActive(true);
        m_unknown.SetActive(false);
        m_roll.Object.SetActive(true);
        // Heads like the rival's are left out, so his face comes by once. Four others and he make
        // five.
        List<VerticalAvatarScroller.Look> looks = [.. SkinConfig.Instance.heads.Where(head => head.id != rival.head).Shuffle().Take(Faces - 1).Select(static head => new VerticalAvatarScroller.Look(head.head, RandomFrame()))];
        // From 0 to 4. With four others found, a 2 puts the rival third, and the roll gets the
        // same number to stop at.
        int target = Dice.Range(0, Faces);
        looks.Insert(Math.Min(target, looks.Count), new(ranking.GetUserHead(rival), ranking.GetUserHeadFrame(rival)));
        m_roll.InitializeAvatars(looks, target);
        m_roll.StartScroll(() =>
        {
            m_burst.SetActive(true);
            m_enemyName.Text = ranking.GetUserName(rival);
            Timer.AddDelayFunc(LookSeconds, () =>
            {
                // The player may have closed the window, or another may have come, during that
                // second; then nothing more is opened from here.
                if (Windows.CurrentPop == this)
                    base.OnConfirm();
            });
        });
    }
}
