/*
 * Draws one row for each user, plus a second row for the player that OnUpdate pins to an edge of
 * the list while the real one is scrolled out. Refresh decides whether the board or the result of
 * the finished round is shown and keeps that in m_isTimeOut. OnBackKey reads the flag later to
 * choose between plain closing and collecting the reward. Refresh must have filled m_rows before
 * OnUpdate looks up the player's row in it.
 */
using static Pebblewick.LocalRankingUserData;

namespace Pebblewick;

/// <summary>A board of ten, on which points count until the time of the round is over. Then the best three open a chest.</summary>
public sealed class UILocalRankingB3() : LocalRankingPage(AllLocalRankingManager.EActivityType.B3)
{
    [Child("RankingRoot")] readonly RectTransform m_board = null!;
    [Child("ListView")] readonly ScrollView m_list = null!;
    [Child("Content")] readonly RectTransform m_content = null!;
    [Child("Row")] readonly Row m_first = null!;
    [Child("TaskCellSelf")] readonly Row m_own = null!;
    [Child("TaskCellSelf_PosTop")] readonly Transform m_above = null!;
    [Child("TaskCellSelf_PosBottom")] readonly Transform m_below = null!;
    [Child("FinishRoot")] readonly SceneObject m_result = null!;
    [Child("FinishRoot/ResultTxt")] readonly Label m_resultText = null!;
    [Child("FinishRoot/ScoreTxt")] readonly Label m_resultScore = null!;
    [Child("FinishTip")] readonly Label m_resultTip = null!;
    [Child("FinishWithRewardRoot")] readonly Image m_chest = null!;
    [Child("HintRoot")] readonly SceneObject m_hint = null!;
    /// <summary>
    /// Grows as users need rows and is reused by later refreshes; index i belongs to
    /// ranking.Users[i].
    /// </summary>
    readonly List<Row> m_rows = [];

    /// <summary>How far the result lies over the board.</summary>
    const float OverBoard = 40;

    /// <summary>The result is shown, and closing the window collects it.</summary>
    bool m_isTimeOut;

    /// <summary>
    /// Two clocks: the round's own once the player has confirmed the start, before that the time
    /// left for the ranking.
    /// </summary>
    protected override TimeSpan GetTime(LocalRankingManager ranking) => ranking.HasConfirmStart ? ranking.GetRoundLeftTime() : ranking.GetLeftTime();

    protected override void Refresh(LocalRankingManager ranking)
    {
        m_isTimeOut = ranking.IsRoundTimeout;
        // The height has to be set anew first, because the next step subtracts from it; otherwise
        // each refresh of a finished round would make the board shorter again.
        m_board.Object.Get<AdaptationWide>()!.OnScreenChange();   // as high as it is in this window
        // Makes room for the result but lets it overlap by 40: a result 300 high takes 260 from
        // the board.
        if (m_isTimeOut)
            m_board.Height -= m_result.Rect.Height - OverBoard;
        for (int i = 0; i < ranking.Users.Count; i++)
        {
            // The row of the scene serves as the first one and as the pattern for the copies. One
            // is added whenever i reaches the count, so m_rows[i] exists below.
            if (i == m_rows.Count)
                m_rows.Add(i == 0 ? m_first : MakePart<Row>(m_first.Object.Copy(m_content)));
            m_rows[i].Refresh(ranking, ranking.Users[i]);
        }
        m_list.Position = Vector2.UnitY;   // the first are seen first, wherever the player looked the last time
        m_own.Refresh(ranking, ranking.GetSelf()!);
        m_result.SetActive(m_isTimeOut);
        m_hint.SetActive(!m_isTimeOut);
        if (m_isTimeOut)
            ShowResult(ranking);
    }

    void ShowResult(LocalRankingManager ranking)
    {
        // Counted from 1, so with three rewarded users place 3 still wins and place 4 does not.
        int place = ranking.Place;
        bool wins = place <= ranking.GetCurrentRewardUserCount();
        m_resultText.Text = string.Format(LocalizationManager.GetLocalizationStr("B3_UI_Place"), place);
        m_resultScore.Text = $"{ranking.GetSelf()!.score}";
        m_resultTip.Text = LocalizationManager.GetLocalizationStr(wins ? "B3_UI_Won" : "B3_UI_Lost");
        m_chest.SetActive(wins);
        m_chest.SetSprite(ChestOf(place));
    }

    /// <summary>Points aren't counted up here, so that the player can leave at once.</summary>
    protected override void OnShowOver()
    {
        // The base method is not called here; only the heads are brought in.
        if (Ranking is { IsActive: true } ranking)
            ShowHeads(ranking.CurrentData);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (Ranking is not { IsActive: true } ranking)
            return;
        // The player's row stays in sight: it stops at the edge over which it would go.
        float row = m_rows[ranking.Place - 1].Object.Transform.Position.Y;
        // A row above the upper mark takes that mark, one below the lower mark takes the lower.
        // With marks at 5 and -5, a row at 7 is pinned at 5, and a row at 2 gives null.
        Transform? edge = row > m_above.Position.Y ? m_above : row < m_below.Position.Y ? m_below : null;
        // Hidden while the real row is in sight, so that the player doesn't appear twice.
        m_own.SetActive(edge != null);
        if (edge != null)
            m_own.Object.Transform.Position = edge.Position;
    }

    /// <summary>
    /// The finish button and the back key share this path, so both collect the reward in the same
    /// way.
    /// </summary>
    [Click("BtnFinish")]
    protected override void OnBackKey()
    {
        // Both must hold: the result has been drawn by Refresh, and the ranking still reports the
        // round as timed out. If time runs out while the board is open, closing stays a plain
        // closing until the next Refresh.
        if (!m_isTimeOut || Ranking is not { IsRoundTimeout: true } ranking)
            base.OnBackKey();
        else if (!HideTips())
            DoGetReward(ranking);
    }

    protected override IEnumerable<SceneObject> Heads => m_rows.Select(static row => row.Head);

    /// <summary>
    /// Rows ask for a sprite at any place, even where the chest is hidden, so place 7 has to yield
    /// an existing name, here rank-chest-3.
    /// </summary>
    protected override string ChestOf(int place) => $"rank-chest-{Math.Clamp(place, 1, 3)}";

    sealed class Row : UIPart<UILocalRankingB3>
    {
        [Child("Bg")] readonly Image m_ground = null!;
        [Child("RankBg")] readonly Image m_medal = null!;
        [Child("RankTxt")] readonly Label m_place = null!;
        [Child("HeadFrame")] readonly Image m_headFrame = null!;
        [Child("HeadImg")] readonly Image m_head = null!;
        [Child("UserNameTxt")] readonly Label m_name = null!;
        [Child("BoxImg")] readonly Image m_chest = null!;
        [Child("ScoreBg")] readonly Image m_scoreGround = null!;
        [Child("ScoreTxt")] readonly Label m_score = null!;
        [Child("DebugBg")] readonly RankingDebug m_debug = null!;
        /// <summary>
        /// Kept from the last Refresh for the tap on the chest; it counts from 1, while GetRewards
        /// is asked with one less.
        /// </summary>
        int m_rank;

        public SceneObject Head => m_headFrame.Object;

        public void Refresh(LocalRankingManager ranking, RankingUser user)
        {
            SetActive(true);
            m_rank = user.ranking;
            // The player's own look comes first, so even at place 1 his row is lantern-row-you.
            m_ground.SetSprite(user.isSelf ? "lantern-row-you" : m_rank <= 3 ? $"lantern-row-{m_rank}" : "lantern-row");
            m_medal.SetActive(m_rank <= 3);
            m_place.SetActive(m_rank > 3);
            m_place.Text = $"{m_rank}";
            if (m_rank <= 3)
                m_medal.SetSprite($"rank-medal-{m_rank}");
            m_headFrame.SetSprite(ranking.GetUserHeadFrame(user));
            m_head.SetSprite(ranking.GetUserHead(user));
            m_name.Text = ranking.GetUserName(user);
            // Chests follow the number of rewarded users, while medals above follow the fixed
            // bound of three.
            m_chest.SetActive(m_rank <= ranking.GetCurrentRewardUserCount());
            m_chest.SetSprite(Window.ChestOf(m_rank));
            m_scoreGround.SetSprite(user.isSelf ? "lantern-points-you" : "lantern-points");
            m_debug.Refresh(ranking, user);
            m_score.Text = $"{user.score}";
        }

        [Click("BoxImg")]
        void ShowReward() => Window.ShowTips(Window.Ranking?.GetRewards(m_rank - 1), m_chest.Transform, new(0, -170));
    }
}
