using static Pebblewick.MergeReward;

namespace Pebblewick;

/// <summary>
/// Gives rewards to the player: at once, whatever is shown of them. Those that belong together end with <see cref="Show(UIWindowManager.WindowMode)"/>, or
/// silently with <see cref="Finished"/>.
/// </summary>
public sealed class GameRewardManager
{
    public enum RewardFlow { None, HasSavedToLocal, PlayAnimation, Success }

    const string TAG = "GameRewardManager";

    readonly List<MergeReward> m_rewards = [];
    RewardReveal m_reveal = new();

    /// <summary>The last rewards that were shown; others may be on their way already.</summary>
    RewardReveal? m_shown;

    public GameRewardManager() => Instance ??= this;

    public static GameRewardManager? Instance { get; private set; }

    public RewardFlow Flow { get; private set; }

    /// <summary>Whether some rewards wait to be shown.</summary>
    public bool HasReward => m_rewards.Count > 0;

    public GameRewardManager Append(MergeReward reward, string source)
    {
        if (!Credit(reward, string.IsNullOrWhiteSpace(source) ? "NoSet" : source))
            return this;
        m_rewards.Add(reward.Copy());
        Flow = RewardFlow.HasSavedToLocal;
        return this;
    }

    /// <summary>Adds a reward that is only a number.</summary>
    public GameRewardManager Append(RewardType type, int count, string source)
    {
        if (type != RewardType.MergeItem)
            return Append(new MergeReward { type = type, count = count }, source);
        GameDebug.LogError(TAG, "该方法仅支持值类型的奖励,请检查调用.");
        return this;
    }

    // How they are shown; see RewardReveal. It holds until these rewards have ended.

    /// <summary>Sets the gift box in which the rewards come. Below 1 it changes nothing.</summary>
    public GameRewardManager BoxId(int id)
    {
        if (id > 0)
            m_reveal.boxId = id;
        return this;
    }

    public GameRewardManager FlyBox(Transform box)
    {
        m_reveal.flyBox = box;
        return this;
    }

    public GameRewardManager BoxType(int type)
    {
        m_reveal.boxType = type;
        return this;
    }

    public GameRewardManager NeedPlayFlyEffect(bool need)
    {
        m_reveal.needFlyEffect = need;
        return this;
    }

    public GameRewardManager SetTitle(UINewItem.ETitle title)
    {
        m_reveal.title = title;
        return this;
    }

    public GameRewardManager RefreshResources(bool refresh)
    {
        m_reveal.refreshResources = refresh;
        return this;
    }

    /// <summary>Called once when all was shown.</summary>
    /// <exception cref="InvalidOperationException">Somebody waits for that already.</exception>
    public GameRewardManager OnAllComplete(Action onComplete)
    {
        if (m_reveal.onComplete != null)
            throw new InvalidOperationException("不要在OnAllComplete中继续调用OnAllComplete!");
        m_reveal.onComplete = onComplete;
        return this;
    }

    /// <summary>Shows what came.</summary>
    /// <param name="mode">As a pop it takes the place of the current one.</param>
    public void Show(UIWindowManager.WindowMode mode)
    {
        RewardReveal reveal = m_reveal;
        if (!HasReward)
        {
            UIWindow? pop = Windows.CurrentPop;
            GameDebug.LogError(TAG, $"Empty reward! CurrentPop {pop?.Name ?? "Empty"} PopFrom {pop?.PopFrom?.Name ?? "Empty"}");
            if (pop != null && mode == UIWindowManager.WindowMode.Pop)
                Windows.ClosePop();
            Finished();   // first, since who waited may bring the next rewards
            End(reveal);
            return;
        }
        Show(KeepForLater(), mode);
    }

    /// <summary>Ends the rewards that belong together, and keeps them to be shown when their moment has come. The player has them already.</summary>
    public RewardReveal KeepForLater()
    {
        RewardReveal reveal = m_reveal;
        reveal.rewards = UINewItem.Arrange(m_rewards);
        Finished();
        return reveal;
    }

    /// <summary>Shows rewards that were kept.</summary>
    public void Show(RewardReveal reveal, UIWindowManager.WindowMode mode)
    {
        (m_shown, Flow) = (reveal, RewardFlow.PlayAnimation);
        if (reveal.rewards.Count > 0 && GetRewardWindow() is { } window)
            window.Reveal(reveal, mode);
        else
            End(reveal);
    }

    /// <summary>Null where nobody looks on, as when a board is played without a screen.</summary>
    public static UINewItem? GetRewardWindow() => Windows.CanOpen ? Windows.Get<UINewItem>() : null;

    /// <summary>Shows that something came, without the window: a copy of an object stands for all of it.</summary>
    public void ShowByIdleAnim(SceneObject template)
    {
        (RewardReveal reveal, bool isEmpty) = (m_reveal, !HasReward);
        Finished();
        if (isEmpty)
        {
            GameDebug.LogError(TAG, "Empty reward!");
            End(reveal);
            return;
        }
        (m_shown, Flow) = (reveal, RewardFlow.PlayAnimation);
        SceneObjectPool pool = SceneObjectPool.Current;
        SceneObject copy = pool.CreateObject(template, SceneObjectPool.CacheLevel.NoRelease);
        AgileManager.Mode2("RewardIdleAnim", copy).OnAllComplete(() =>
        {
            pool.BackToPool(copy, SceneObjectPool.BackPoolMode.Hide);
            End(reveal);
        }).Play();
    }

    /// <summary>The rewards have arrived. Newer ones may be on their way already.</summary>
    internal void End(RewardReveal reveal)
    {
        if (m_shown == reveal && Flow == RewardFlow.PlayAnimation)
            Flow = RewardFlow.Success;
        SafeCall.Call(ref reveal.onComplete);
    }

    /// <summary>
    /// Ends rewards that will not be shown, since another window took the place of theirs. Counters are told, and whoever waits for the end goes
    /// on.
    /// </summary>
    public void Skip(RewardReveal reveal)
    {
        RefreshCounters();
        End(reveal);
    }

    /// <summary>Tells the bars what has changed. Without flights nobody else does.</summary>
    internal static void RefreshCounters()
    {
        LocalUser.Current.RefreshAddDiamond(0);
        LocalUser.Current.RefreshAddStar(0);
        MessageCenter.SendMessage(MessageName.ON_HEART_CHANGE);
        if (GameScreens.Current == GameScreen.Board)
            UIMergeTop.Current?.RefreshGiftBtn(hideImg: false);
    }

    /// <summary>Ends the rewards that belong together.</summary>
    public void Finished()
    {
        m_rewards.Clear();
        m_reveal = new();
        Flow = RewardFlow.Success;
    }

    /// <summary>Gives a reward of which another window tells. False for what is never shown.</summary>
    public static bool Credit(MergeReward reward, string source)
    {
        RewardKind kind = RewardKinds.Of(reward.type);
        kind.Credit?.Invoke(reward, source);
        return kind.IsShown;
    }
}
