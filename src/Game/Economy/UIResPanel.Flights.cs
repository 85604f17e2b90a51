using static Pebblewick.MergeReward;

namespace Pebblewick;

/// <summary>Rewards burst where they were earned and fly to their counter. It jumps with each, and counts up once.</summary>
partial class UIResPanel
{
    const string FlyPreset = "ItemFly", LandPreset = "ItemFly_Icon", LevelIcon = "ImageLevelIcon";
    const int Looks = 4, MostPictures = 10;

    const float PictureSpace = .1f;

    /// <summary>Seconds in which all icons of a queue have left.</summary>
    const float QueueSeconds = .4f;

    /// <summary>Seconds after which the last icon of a burst has landed.</summary>
    const float BurstSeconds = 1.2f;

    float m_landed;

    /// <summary>Whether rewards are on their way to their counters. It ends by the clock, since icons may go with their map.</summary>
    public bool HasFlights => Time.Now < m_landed;

    static State.StateObjectPool Pool => GameApp.Instance!.CurentState!.Pool;

    /// <summary>
    /// Flies a reward that was credited before to where it is kept: an item to its board, others to their counter, and what has none to the
    /// player's level. Coins of the tile game need no flight.
    /// </summary>
    /// <param name="yPos">See <see cref="PlayCollectEffect"/>.</param>
    /// <param name="giver">See <see cref="PlayCollectEffect"/>.</param>
    public void FlyHome(MergeReward reward, Transform from, Action? onComplete = null, int yPos = -1, Transform? giver = null)
    {
        if (reward.type is RewardType.MergeItem or RewardType.LittleGameItem)
            FlyItem(reward, from.Position, onComplete);
        else if (reward.type == RewardType.Skin)
            PlayCollectSkin(from, reward.count, onComplete);
        else if (reward.type is RewardType.Puzzle or RewardType.PetPuzzle && JigsawPuzzleManager.IsActive)
            PlayCollectPuzzle(reward.type, from, reward.count, onComplete);
        else if (reward.type == RewardType.TileCoin)
            onComplete?.Invoke();
        else if (RewardKinds.Of(reward.type).LandsAt != null)
            PlayCollectEffect(from, reward.type, reward.count, onComplete, yPos, giver: giver);
        else
            PlayCollect(reward.GetRewardIcon(), ScreenPoint(from), Child(LevelIcon).Transform, reward.count, onComplete);
    }

    /// <summary>Flies an item into the reward box of the board that is open, or on the map to the button that leads there.</summary>
    static void FlyItem(MergeReward item, Vector3 from, Action? onComplete)
    {
        (string icon, bool isLittle) = (item.GetRewardIcon(), item.type == RewardType.LittleGameItem);
        GameAudioManager.PlaySound("sound_getreward");
        if (!isLittle && MergeLogic.Instance is { IsPlaying: true } && UIMergeTop.Current is { } board)
            board.OnAddReward(icon, from, onComplete);
        else if (isLittle && LittleMergeLogic.Instance is { IsPlaying: true } little)
            little.GameCtrl.OnAddReward(icon, from, onComplete);
        else if (HudManager.Instance is { IsActive: true } hud)
            hud.OnAddReward(icon, from, isLittle, onComplete);
        else
            onComplete?.Invoke();
    }

    /// <summary>Flies a look for the board to the button that leads to it, if the board is open.</summary>
    void PlayCollectSkin(Transform from, int count, Action? onComplete)
    {
        if (UIMergeTop.Current is not { Activite: true } top)
        {
            onComplete?.Invoke();
            return;
        }
        top.RefreshSkin();
        PlayCollect(RewardKinds.Of(RewardType.Skin).Icon(new()), ScreenPoint(from), top.GetSkinTrans(), count, onComplete);
    }

    /// <summary>Flies icons from an object of any screen to the counter of a reward that was credited before.</summary>
    /// <param name="onComplete">Called once, when the icon that was made last has landed; at once when there is none.</param>
    /// <param name="yPos">The row of the board from which they come: the way from further below takes longer.</param>
    /// <param name="simpleMode">They don't burst, but fly one after another.</param>
    /// <param name="giver">A person behind whom the light of the burst lies, instead of over everything.</param>
    public void PlayCollectEffect(Transform from, RewardType type, int count, Action? onComplete = null, int yPos = -1, bool simpleMode = false, Transform? giver = null)
    {
        RewardKind kind = RewardKinds.Of(type);
        if (count < 1)
        {
            onComplete?.Invoke();
            return;
        }
        if (kind.LandsAt is not { } counter)
        {
            FlyHome(new() { type = type, count = count }, from, onComplete);
            return;
        }
        Transform target = type == RewardType.LittleGameHeart && LittleMergeLogic.Instance is not { IsPlaying: true } ? LittleHeartPlace : Child(counter.Target).Transform;
        Vector3 start = ToWindow(ScreenPoint(from), target);
        if (simpleMode)
        {
            FlyIcons(counter, type, target, count, "UIEffect_DiamondFlyToPanel", _ => start, onComplete);
            return;
        }
        GameAudioManager.PlaySound("sound_sourcespread");
        giver = giver.Alive() ? giver : null;   // whose card has gone meanwhile
        EffectBase burst = EffectManager.Instance!.CreateEffect<ParticleEffect>("Effect_CollectingExplosion").SetTarget(giver ?? transform, asChild: true).SetScale(new(100, 100, 1));
        if (giver == null)
            burst.SetPosition(start);
        else if (burst.EffectObj != null)
            burst.EffectObj.Transform.Index = 0;
        burst.Play();
        var swarm = new Swarm(counter, IconsOf(count), onComplete);
        m_landed = Time.Now + BurstSeconds;
        AwaitHearts(type, swarm.Icons);
        float timeScale = yPos * .0625f + .5f;
        for (int i = 0; i < swarm.Icons; i++)
            FlyIcon(swarm, i, start, start + RandomOffset(swarm.Icons), target, timeScale);
    }

    /// <summary>The icons of one reward. The first of them tells its counter, the last one whoever waits; others may overtake them.</summary>
    readonly record struct Swarm(RewardKind.Counter Counter, int Icons, Action? OnComplete);

    /// <summary>How many icons stand for so much. Up to 30 all are there.</summary>
    static int IconsOf(int count) => count switch
    {
        > 120 => 50,
        > 50 => 30,
        > 30 => 25,
        _ => count,
    };

    /// <summary>Where hearts of the little game are kept while it isn't played.</summary>
    Transform LittleHeartPlace => HudManager.Instance is { IsActive: true } hud ? hud.LittleGameButton.Transform : Child(LevelIcon).Transform;

    /// <summary>Energy that lands while a little game shows its hearts has its counter for so long.</summary>
    void AwaitHearts(RewardType type, int icons)
    {
        if (type != RewardType.Heart || m_flyingHearts == 0 && LittleHeart == null)
            return;
        m_flyingHearts += icons;
        ShowHearts();
    }

    /// <param name="spread">Where it waits before it leaves.</param>
    void FlyIcon(Swarm swarm, int index, Vector3 start, Vector3 spread, Transform target, float timeScale)
    {
        float burstScale = Dice.Range(1f, 3f);
        if (TakeIcon(swarm.Counter) is not { } icon)
        {
            Land(swarm, index, null);
            return;
        }
        Vector3 size = icon.Transform.LocalScale;
        AgileManager.Mode2("UIEffect_DiamondFlyToPanel1", icon)
            .MoveFromTo(start, spread).BanOriginal().SetTimeScale(burstScale)
            .OnAllComplete(FlyHome)
            .Play();

        void FlyHome()
        {
            if (!icon.Alive())   // it went with its map
                return;
            icon.Transform.LocalScale = size;
            AgileManager.Mode2("UIEffect_DiamondFlyToPanel", icon)
                .MoveFromTo(spread, target.Position).SetTimeScale(timeScale)
                .OpenEndTrigger().SetTriggers(LandPreset, target.Object, isMain: false)
                .OnAllComplete(() => Land(swarm, index, icon))
                .Play();
        }
    }

    /// <summary>Flies icons one after another straight to their counter.</summary>
    /// <param name="place">Where each begins.</param>
    void FlyIcons(RewardKind.Counter counter, RewardType type, Transform target, int count, string preset, Func<int, Vector3> place, Action? onComplete)
    {
        var swarm = new Swarm(counter, IconsOf(count), onComplete);
        AwaitHearts(type, swarm.Icons);
        for (int i = 0; i < swarm.Icons; i++)
        {
            int index = i;
            if (TakeIcon(counter) is { } icon)
            {
                AgileManager.Mode2(preset, icon)
                    .MoveFromTo(place(i), target.Position).BanOriginal().Delay(QueueSeconds / swarm.Icons * i)
                    .OpenEndTrigger().SetTriggers(LandPreset, target.Object, isMain: false)
                    .OnAllComplete(() => Land(swarm, index, icon))
                    .Play();
            }
            else
                Land(swarm, index, null);
        }
    }

    /// <summary>An icon in one of the looks and sizes that a counter has. Nobody sees it before it flies.</summary>
    SceneObject? TakeIcon(RewardKind.Counter counter)
    {
        SceneObject? icon = Pool.CreateTemplate(counter.Icon + Dice.Range(1, Looks + 1), effectParent, SceneObjectPool.CacheLevel.NoRelease);
        int size = Dice.Range(7, 10) * 10;
        if (icon == null)
            return null;
        icon.Transform.LocalScale = new(size, size, 1);
        icon.SetActive(false);
        return icon;
    }

    /// <param name="icon">Null if there was none to fly.</param>
    void Land(Swarm swarm, int index, SceneObject? icon)
    {
        if (icon is { Destroyed: true })   // it went with its map
            return;
        if (icon != null)
            Pool.BackToPool(icon, SceneObjectPool.BackPoolMode.Hide);
        Vibration.Play(Haptic.Light);
        RewardKind.Counter counter = swarm.Counter;
        if (index == 0)
            MessageCenter.SendMessage(counter.Message);
        if (index == swarm.Icons - 1)
            swarm.OnComplete?.Invoke();
        if (counter.Sound.Length > 0)
            GameAudioManager.PlaySound(counter.Sound);
        if (counter.Message == MessageName.ON_HEART_CHANGE && m_flyingHearts > 0 && --m_flyingHearts == 0)
            ShowHearts();
    }

    /// <summary>Flies a picture, up to ten times, from a point of the screen to an object of a window.</summary>
    /// <param name="onComplete">Called when the one that was made last has landed; at once when there is none.</param>
    public void PlayCollect(string icon, Vector2 from, Transform to, int count, Action? onComplete)
    {
        if (count < 1 || icon.Length == 0)
        {
            onComplete?.Invoke();
            return;
        }
        count = Math.Min(count, MostPictures);
        Vector3 start = ToWindow(from, to);
        for (int i = 0; i < count; i++)
        {
            AgileManager.BaseMode flight = AgileManager.Mode1(FlyPreset).Image(icon)
                .MoveFromTo(start + RandomOffset(count), to.Position).Delay(i * PictureSpace)
                .OpenEndTrigger().SetTriggers(LandPreset, to.Object, isMain: false);
            if (i == count - 1 && onComplete != null)
                flight.OnAllComplete(onComplete);
            flight.Play();
        }
    }

    /// <summary>How far from the middle an icon bursts or begins, in one of six directions. The more there are, the further they scatter.</summary>
    static Vector3 RandomOffset(int count)
    {
        (float y, float x) = MathF.SinCos(Dice.Range(0, 6));
        int distance = Dice.Range(0, Math.Clamp(10 * count, 50, 200));
        return new(x * distance * 1.1f, y * distance * 1.3f + 1, 0);
    }

    static Vector2 ScreenPoint(Transform at)
    {
        Vector3 point = WorkingCamera(at).WorldToScreen(at.Position);
        return new(point.X, point.Y);
    }

    static Vector3 ToWindow(Vector2 screenPoint, Transform target) =>
        GlobalVars.cameraUI!.ScreenToWorld(new(screenPoint, 0)) with { Z = target.Position.Z };

    /// <summary>The first camera that shows the object inside the screen, else the first of all.</summary>
    static Camera WorkingCamera(Transform at)
    {
        foreach (Camera camera in Camera.All)
        {
            Vector3 point = camera.WorldToViewport(at.Position);
            if ((camera.Mask >> at.Object.Layer & 1) != 0 && point.X is >= 0 and <= 1 && point.Y is >= 0 and <= 1)
                return camera;
        }
        return Camera.All[0];
    }
}
