using System.Globalization;
using static Pebblewick.MergeReward;

namespace Pebblewick;

/// <summary>Stars on their way to the counter and from it, and what comes from a point of the screen.</summary>
partial class UIResPanel
{
    /// <summary>How far apart icons begin that come from one point, in pixels of the design.</summary>
    const int Wander = 100;

    const float StepSeconds = .2f;

    /// <summary>The icon of a counter; null for rewards without one of their own.</summary>
    public SceneObject? GetRewardObj(RewardType type) => type is RewardType.Star or RewardType.Diamond or RewardType.Heart or RewardType.Exp
        ? Child(RewardKinds.Of(type).LandsAt!.Target)
        : null;

    /// <summary>Where that icon lies, in the world of the windows.</summary>
    public Vector3 GetRewardPos(RewardType type) => GetRewardObj(type)?.Transform.Position ?? default;

    /// <summary>Flies stars that were credited before to their counter, one after another. The first one tells it.</summary>
    /// <param name="onComplete">Called when the first one has landed; at once when there is none.</param>
    public void PlayCollectStar(Transform from, int count, Action? onComplete) => PlayCollectStarByScreen(ScreenPoint(from), count, onComplete);

    public void PlayCollectStarByScreen(Vector2 from, int count, Action? onComplete)
    {
        if (count < 1)
            onComplete?.Invoke();
        SceneObject counter = GetRewardObj(RewardType.Star)!;
        Vector3 start = ToWindow(from, counter.Transform);
        for (int i = 0; i < count; i++)
        {
            AgileManager.BaseMode flight = AgileManager.Mode1(FlyPreset).Image(RewardKinds.Of(RewardType.Star).Icon(new()))
                .MoveFromTo(start, counter.Transform.Position).Delay(i * PictureSpace);
            if (i == 0)
            {
                flight.OpenEndTrigger().SetTriggers(LandPreset, counter, isMain: false).OnAllComplete(() =>
                {
                    Player.RefreshAddStar(0);
                    onComplete?.Invoke();
                });
            }
            flight.Play();
        }
    }

    /// <summary>Flies stars that were spent before from their counter to a place of any screen. The counter falls with each.</summary>
    /// <param name="onAllComplete">Called when the first one has arrived; at once when there is none.</param>
    public void PlayUseStar(Vector3 to, int count, Action? onLastStart = null, Action? onAllComplete = null)
    {
        if (count < 1)
        {
            onLastStart?.Invoke();
            onAllComplete?.Invoke();
        }
        for (int i = 0; i < count; i++)
        {
            (bool isFirst, int left) = (i == 0, count - i - 1);
            AgileManager.BaseMode flight = AgileManager.Mode1("UIEffect_UseCoinFly");
            if (Pool.CreateTemplate("Effect_StarFly", effectParent, SceneObjectPool.CacheLevel.NoRelease) is { } star)
                ((AgileManager.Mode1Agile)flight).Object(star);
            flight.MoveFromTo(GetRewardPos(RewardType.Star), to).Delay(QueueSeconds / count * i).Sound("sound_coin_use")
                .OpenStartTrigger().SetTriggers("UI_ItemToButton", m_buttonStar, isMain: false)
                .OnStart(_ =>
                {
                    CountDownTo(Player.Star + left);
                    if (left == 0)
                        onLastStart?.Invoke();
                })
                .OnAllComplete(() =>
                {
                    Vibration.Play(Haptic.Light);
                    if (!isFirst)
                        return;
                    Player.RefreshUseStar(0);
                    onAllComplete?.Invoke();
                })
                .Play();
        }
    }

    /// <summary>Lets the counter of stars fall to a number. It never rises, even if it has heard of the spent stars already.</summary>
    void CountDownTo(int stars)
    {
        if (int.Parse(starText.Text, CultureInfo.InvariantCulture) > stars)
            starText.DONumber(stars, StepSeconds);
    }

    /// <summary>Flies energy, diamonds or experience from about a point of the screen to their counter, one after another.</summary>
    /// <param name="onComplete">Called when the last one has landed; at once when nothing flies.</param>
    public void PlayCollectEffectByScreen(Vector2 from, RewardType type, int count, Action? onComplete)
    {
        if (count < 1 || type is not (RewardType.Exp or RewardType.Heart or RewardType.Diamond))
        {
            onComplete?.Invoke();
            return;
        }
        RewardKind.Counter counter = RewardKinds.Of(type).LandsAt!;
        Transform target = Child(counter.Target).Transform;
        Vector3 place = ToWindow(from, target);
        FlyIcons(counter, type, target, count, FlyPreset, _ => place += new Vector3(Dice.Range(-Wander, Wander), Dice.Range(-Wander, Wander), 0), onComplete);
    }
}
