/*
 * Shows a gain of ranking points either as icons flying to the ranking's button or, when
 * FindInSight gives no button, as a single "+score" mark above the cell. PlayRankingScore chooses
 * between the two. The last icon carries a callback to ShowPlace, which refreshes the entries and
 * shows the place if it differs from the one passed in.
 */
namespace Pebblewick;

/// <summary>Points of a ranking fly to its button. The player has them already.</summary>
partial class UIMergeTop
{
    /// <summary>
    /// The pause is multiplied by the icon's index, so three icons get delays of 0, .2 and .4; the
    /// spread limits the random offset either way on x and y.
    /// </summary>
    const float PointPause = .2f, PointSpread = 100;

    /// <summary>How far above their cell points rise that have no button to fly to.</summary>
    const float PointHeight = 65;

    /// <summary>What was used up at a cell has brought points.</summary>
    /// <param name="place">The player's place before them.</param>
    public void PlayRankingScore(LocalRankingManager ranking, Position cell, int score, int place)
    {
        Vector3 from = MergeLogic.Instance!.GetGridPos(cell.x, cell.y);
        string icon = ranking.GetSkinImage("pionts");
        if (FindInSight(LocalRankingUI.EntryOf(ranking.ActivityType)) is not { } button)
        {
            ShowPoints(from + new Vector3(0, PointHeight, 0), icon, score);
            return;
        }
        SceneObject points = button.Find("IconSub")!;
        // One to three icons, whatever the size of the score: 3 gives one, 4 two and 5 three.
        int count = score % 3 + 1;
        for (int i = 0; i < count; i++)
        {
            AgileManager.BaseMode flight = AgileManager.Mode1("ItemFly").Image(icon)
                .MoveFromTo(from + new Vector3(Dice.Range(-PointSpread, PointSpread), Dice.Range(-PointSpread, PointSpread), 0), points.Transform.Position)
                .Delay(i * PointPause).OpenEndTrigger().SetTriggers("ItemFly_Icon", points, isMain: false);
            // Only the last icon gets the callback, so the place is compared once per call.
            if (i == count - 1)
                FlyToButton(flight, () => ShowPlace(ranking, place));
            else
                flight.Play();
        }
    }

    static void ShowPoints(Vector3 from, string icon, int score)
    {
        if (GameApp.Instance!.CurentState!.Pool.CreateTemplate("UIEffect_RankPoint", null, SceneObjectPool.CacheLevel.NoRelease) is not { } mark)
            return;
        mark.Find<Image>()!.SetSprite(icon);
        mark.Find<Label>()!.Text = $"+{score}";
        AgileManager.Mode1("UI_RankScore").Object(mark).SetStartPos(from).Play();
    }

    void ShowPlace(LocalRankingManager ranking, int before)
    {
        m_entries.Refresh();
        // The button is looked up anew, as the list may have scrolled during the flight. The
        // template comes last, so none is created when the place is unchanged or the button out of
        // sight.
        if (ranking.Place == before || FindInSight(LocalRankingUI.EntryOf(ranking.ActivityType)) is not { } button
            || GameApp.Instance!.CurentState!.Pool.CreateTemplate("UIEffect_RankingText", null, SceneObjectPool.CacheLevel.NoRelease) is not { } mark)
            return;
        mark.Find<Label>()!.Text = $"{ranking.Place}";
        AgileManager.Mode1("RankingNumChange").Object(mark).SetStartPos(button.Find("RankTxt")!.Transform.Position).Play();
    }

    /// <summary>Null while the button is scrolled away.</summary>
    SceneObject? FindInSight(string entry) => m_entries.Find(entry) is { } button && GlobalVars.cameraUI!.WorldToViewport(button.Transform.Position).X is >= 0 and <= 1 ? button : null;
}
