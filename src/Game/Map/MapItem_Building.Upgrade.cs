/*
 * Takes one building step from payment to the suggestion of what to build next. Upgrade pays,
 * grants the exp, moves the step or level on and hands it to the manager, all before anything is
 * shown. The visible part is a performance that runs later: it flies the rewards, hides the focus
 * window and the tip, and changes the look with or without an effect. Its End then calls OnShown,
 * which ends the event begun in Upgrade. Code inside that performance therefore already sees the
 * raised m_currentLevel.
 */
using static Pebblewick.EventStateManager;
using static Pebblewick.MapBuildingConfig;
using static Pebblewick.PerformanceManager;

namespace Pebblewick;

/// <summary>How a building grows: paid and saved at once, and shown as soon as nothing else is.</summary>
partial class MapItem_Building
{
    const string Source = "BuildingUpgrade", BigEffect = "321_BuildingUpgrading_Big";
    const float SmallSeconds = 1.5f, BigSeconds = 2, AfterwardsSeconds = .2f, RestDamping = 10;

    /// <param name="panel">Where the player has paid.</param>
    public void Upgrade(MapUI_BuildingInfo panel)
    {
        // IsFinish must be asked too: a finished building has an empty cost list, which counts as
        // affordable, and levels[m_currentLevel] would then be out of range.
        if (IsFinish() || !IsEnoughCost())
            return;
        // The price is looked up through m_currentLevel and m_currentIndex, so paying comes before
        // either moves.
        UseCost();
        LevelConfig level = m_config.levels[m_currentLevel];
        List<MergeReward> rewards = [GiveExp(level.costs[m_currentIndex].exp)];
        m_currentIndex++;
        int steps = level.costs.Count;
        if (steps > 1)
            panel.PlayProgressRise((float)m_currentIndex / steps, StepText(m_currentIndex, steps));
        // With 3 steps, going from index 1 to 2 only stores the index; going from 2 to 3 raises
        // the level.
        bool levelUp = m_currentIndex >= steps;
        if (levelUp)
            RaiseLevel(level, rewards);
        else
            m_manager.SetLevel(m_config.id, m_currentLevel, m_currentIndex);
        GameApp.Instance?.SaveSoon();
        // Stays open until OnShown, so every way through the performance has to reach End.
        BeginEvent(EventType.UpgradeBuilding);
        PlayUpgradeEffect(levelUp, rewards, OnShown);
        // Without an FtueManager the pattern fails as well, and no suggestion follows.
        if (FtueManager.Instance is { IsRunning: false })
            Map.After(AfterwardsSeconds, ProcessUpgradeEnd);
    }

    void UseCost()
    {
        foreach (CostItem cost in GetCostItems())
        {
            if (cost.type == CostType.Coin)
                LocalUser.Current.UseStar(cost.count, "UpgradeBuilding");
            else
                Materials.UseMaterial(cost.itemId, cost.count);
        }
    }

    static MergeReward GiveExp(int count)
    {
        var exp = new MergeReward { type = MergeReward.RewardType.Exp, count = count };
        exp.Accept(Source);
        GameRewardManager.Instance!.Finished();
        return exp;
    }

    void RaiseLevel(LevelConfig level, List<MergeReward> rewards)
    {
        foreach (MergeReward reward in level.rewards)
            reward.Accept(Source);
        if (level.rewards.Count > 0)
            GameRewardManager.Instance!.Finished();
        // Adds to the caller's list, so the exp and the level's rewards fly together later.
        rewards.AddRange(level.rewards);
        (m_currentLevel, m_currentIndex) = (m_currentLevel + 1, 0);
        m_manager.SetLevel(m_config.id, m_currentLevel, 0);
        ShuShuSDK.Track_construct_building(m_config.id, m_currentLevel);
        if (!IsFinish())
            return;
        // Reached only with the last level, after the manager has been given it.
        Map.OnBuildingFinish();
        Map.TryUnlockNextBuilding(m_config.id);
        Map.NeedTryUnlockNextZone();
        Map.TryUnlockNewMap();
    }

    void OnShown()
    {
        if (IsFinish())
            Map.mapView.RefreshDeco(showAll: false);
        EndEvent(EventType.UpgradeBuilding);
        Map.mapView.ZoomLoad(RestDamping);
        DialogManager.Instance?.TriggerOnBuildingUpgrade(m_config.id, m_currentLevel);
    }

    void PlayUpgradeEffect(bool levelUp, List<MergeReward> rewards, Action onComplete)
    {
        PerformanceItem performance = AddPerformance(PerformanceType.BuildingUpgrade);
        performance.SetAction(() =>
        {
            PlaySendRewards(rewards);
            Map.mapView.HideFocusWindow(withAnim: true, force: true);
            m_ui.Hide();
            // A step inside a level, or a level without a named effect, goes straight to
            // RefreshView.
            bool isShown = levelUp && m_config.upgradeEffect.Length > 0 && !(GameApp.DevelopMode && DebugSwitch.Instance.skipBuildingAnim);
            if (isShown && CreateEffect(m_config.upgradeEffect) is { } effect)
            {
                Grow(effect, End);
                return;
            }
            RefreshView();
            End();
        });

        void End()
        {
            performance.Finish();
            onComplete();
        }
    }

    /// <summary>Puts an effect before the building. Null when there is none, or none that ends.</summary>
    SceneObject? CreateEffect(string name)
    {
        Transform building = m_item.Object!.Transform;
        // The level is already raised here: growing from 1 to 2 looks for "effect2", then
        // "effect", then takes the building itself.
        Transform anchor = (m_item.Object.Find($"effect{m_currentLevel}") ?? m_item.Object.Find("effect"))?.Transform ?? building;
        SceneObject? effect = SceneObjectPool.Current.CreateTemplate(name, building.Parent, SceneObjectPool.CacheLevel.NoRelease, logError: true);
        // Grow completes through the default clip of "Ani", so an effect lacking it goes back to
        // the pool and the caller refreshes the look directly.
        if (effect?.Find("Ani")?.Get<ClipPlayer>() is not { Default: not null })
        {
            if (effect != null)
                SceneObjectPool.Current.BackToPool(effect, SceneObjectPool.BackPoolMode.Hide);
            return null;
        }
        effect.Transform.Position = anchor.Position with { Z = building.Position.Z - .5f };
        effect.Transform.LocalScale = anchor == building ? GameMapUtils.ITEM_SCALE : anchor.LocalScale * GameMapUtils.ITEM_SCALE;
        return effect;
    }

    /// <summary>Shows the new look. With a small effect the old look goes and the new one comes at the end; a big one has the new look in its middle.</summary>
    void Grow(SceneObject effect, Action onComplete)
    {
        // The big effect swaps the look after 2 seconds and completes with its clip. The small one
        // completes after 1.5 seconds, while its clip's end separately brings the new look.
        if (m_config.upgradeEffect == BigEffect)
        {
            GameAudioManager.PlaySound("sound_building");
            Map.After(BigSeconds, ShowNewLook);
            PlayClip(effect, onComplete);
            return;
        }
        GameAudioManager.PlaySound("sound_building_small");
        foreach (SceneObject? look in m_levels)
            look?.SetActive(false);
        Map.After(SmallSeconds, onComplete);
        PlayClip(effect, RefreshView);
    }

    static void PlayClip(SceneObject effect, Action onComplete)
    {
        // Kept for the callback, so the effect returns to the pool that was current when the clip
        // started.
        SceneObjectPool pool = SceneObjectPool.Current;
        ClipPlayer clips = effect.Find("Ani")!.Get<ClipPlayer>()!;
        clips.CustomPlay(clips.Default!.Name).OnComplete(() =>
        {
            if (!effect.Alive())
                return;   // it went with its map
            pool.BackToPool(effect, SceneObjectPool.BackPoolMode.Hide);
            onComplete();
        }).Start();
    }

    /// <summary>The building as it is, which lands in its place.</summary>
    public void ShowNewLook()
    {
        // Comes first because it activates the look on which the clip is then played.
        RefreshView();
        m_levels[m_currentLevel]?.Find<ClipPlayer>()?.Play("building_lands");
    }

    /// <summary>Flies rewards home. They are the player's already; this is only their way.</summary>
    static void PlaySendRewards(List<MergeReward> rewards)
    {
        foreach (MergeReward reward in rewards)
        {
            // Without a starting place only the flight is skipped; the reward was accepted
            // earlier.
            if ((reward.type == MergeReward.RewardType.MergeItem ? Map.mapView.GetBuildingRewardTrans() : Map.mapView.GetBuildingExpTrans()) is { } from)
                Windows.Get<UIResPanel>().FlyHome(reward, from);
        }
    }

    /// <summary>Leads the player on to what he can build next.</summary>
    void ProcessUpgradeEnd()
    {
        if (MapPopManager.NeedPopWindow())
            return;
        // Read before waiting, since the condition below lets the action run only once no
        // MoveToZone is left, when the answer would always be true.
        bool mayComeBack = !HasPerformance(PerformanceType.MoveToZone);
        PerformanceItem performance = AddPerformance(PerformanceType.BuildingUpgradeEnd);
        // A new level or zone may still wait for an open window, and comes first.
        performance.SetCondition(static () => !HasPerformance(PerformanceType.MoveToZone) && !HasPerformance(PerformanceType.UILevelUp)).SetAction(() =>
        {
            performance.Finish();
            // If the next step is affordable, this stays null and the same building is shown
            // again, unless a zone move was pending. If it is finished, another upgradable
            // building is tried, then the next one.
            MapItem_Building? next = IsFinish() || !IsEnoughCost() ? Map.GetCanUpgradeBuilding() : null;
            next ??= IsFinish() ? Map.GetNextBuilding() : mayComeBack ? this : null;
            if (next != null)
                Map.mapView.ShowBuildingInfo(next);
        });
    }
}
