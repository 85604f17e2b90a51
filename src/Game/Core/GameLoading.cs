namespace Pebblewick;

/// <summary>
/// Base of the loading screens. A screen fills its bar by itself, up to a share that is set, from what the bundles report or
/// over its minimum time; past that share its owner moves it on. It hides itself once it is full and a condition holds.
/// </summary>
public abstract partial class GameLoading
{
    const float LeastDuration = .5f;

    /// <summary>The loading screens, one of each type.</summary>
    static readonly List<GameLoading> s_loadings = [];

    /// <summary>The share of the bar that fills in a second once its owner moves it on.</summary>
    protected virtual float OuterSpeed => .3f;

    /// <summary>Root of the view, set by <see cref="CreateView"/>.</summary>
    protected Transform? loadingTrans;

    Action? m_onShowOver, m_onHideOver;
    Func<bool>? m_autoHideCondition;
    float m_minDuration, m_maxAutoProgressValue = 1, m_mergeProgress, m_outerTargetProgress;
    string m_text = "";

    public static T Get<T>() where T : GameLoading, new()
    {
        if (Known<T>() is { } known)
            return known;
        var loading = new T();
        s_loadings.Add(loading);
        loading.Log("CreateView");
        loading.CreateView();
        return loading;
    }

    /// <summary>Ends when the screen has hidden and is gone; at once when there is none.</summary>
    public static Task TryDestory<T>() where T : GameLoading => Known<T>()?.Destory() ?? Task.CompletedTask;

    static T? Known<T>() where T : GameLoading => s_loadings.Find(static loading => loading is T) as T;

    /// <summary>For every frame.</summary>
    public static void Update()
    {
        for (int i = 0; i < s_loadings.Count; i++)
        {
            if (s_loadings[i].m_loadingState == LoadingState.Show)
                s_loadings[i].Tick();
        }
    }

    void Tick()
    {
        if (HasStopped())
        {
            OnTimeOut();
            return;
        }
        Fill();
        if (!EndShow() || !EndProgress() || m_autoHideCondition?.Invoke() != true)
            return;
        m_autoHideCondition = null;
        HideLoading();
    }

    public GameLoading SetMinDuration(float seconds)
    {
        m_minDuration = Math.Max(seconds, LeastDuration);
        return this;
    }

    /// <summary>The share of the bar that fills by itself.</summary>
    public GameLoading InnerMaxProgress(float share)
    {
        m_maxAutoProgressValue = share is < 0 or > 1 ? 1 : share;
        return this;
    }

    public GameLoading AutoHideCondition(Func<bool> condition)
    {
        m_autoHideCondition = condition;
        return this;
    }

    /// <summary>A screen that still stands from before serves again, and the action runs at once.</summary>
    public GameLoading OnShowOver(Action action)
    {
        if (m_minDuration <= 0 || !EndShow())
        {
            m_onShowOver = action;
            return this;
        }
        action();
        GameDebug.LogError(nameof(GameLoading), $"OnShowOver:{GetType().Name} EndShow");
        (m_mergeProgress, m_bundleProgress, m_totalBundleProgress, m_text) = (0, 0, 0, "");
        m_showTime = Time.Now;
        return this;
    }

    public GameLoading OnHideOver(Action action)
    {
        SafeCall.Call(ref m_onHideOver);
        m_onHideOver = action;
        return this;
    }

    /// <summary>Moves the bar on past its own share.</summary>
    public void SetOuterProgress(float progress, string tip)
    {
        if (m_maxAutoProgressValue >= 1)
            throw new InvalidOperationException("还没有设置 m_maxAutoProgressValue ,请调用 InnerMaxProgress,设置自动管理的进度条的最大值.");
        if (progress < m_maxAutoProgressValue)
            throw new ArgumentOutOfRangeException(nameof(progress), $"至少得比{m_maxAutoProgressValue} 大!");
        m_text = tip;
        m_outerTargetProgress = Math.Max(progress, m_mergeProgress);
    }

    /// <summary>The screen stands, and has stood for its minimum time.</summary>
    public bool EndShow() => m_loadingState == LoadingState.Show && (m_minDuration <= 0 || Time.Now - m_showTime > m_minDuration);

    public bool EndProgress() => m_mergeProgress >= 1;

    void Fill()
    {
        if (m_mergeProgress <= m_maxAutoProgressValue)
        {
            float part = m_totalBundleProgress > 0 ? m_totalBundleProgress : m_minDuration > 0 ? Math.Min((Time.Now - m_showTime) / m_minDuration, 1) : 1;
            if (m_outerTargetProgress > 0)
                part = 1;   // the bundles are behind us, also those that never came
            m_mergeProgress = Math.Max(m_mergeProgress, m_maxAutoProgressValue * part);
            if (m_mergeProgress >= m_maxAutoProgressValue)
                m_mergeProgress = m_maxAutoProgressValue + (m_outerTargetProgress > 0 ? .0001f : 0);
            SetProgress(m_text, m_bundleProgress, m_mergeProgress, m_isDownloading);
        }
        else if (m_outerTargetProgress > 0)
        {
            m_mergeProgress = Math.Min(m_mergeProgress + OuterSpeed * Time.Delta, m_outerTargetProgress);
            SetProgress(m_text, m_bundleProgress, m_mergeProgress, downloading: false);
        }
    }

    /// <summary>A part of the view.</summary>
    protected T? Find<T>(string name) where T : class
    {
        T? found = loadingTrans?.FindComponent<T>(name);
        if (found == null)
            GameDebug.LogError(GetType().Name, $"cloud not found {name}");
        return found;
    }

    void Log(string what) => GameDebug.Log(nameof(GameLoading), $"{what}:{GetType().Name}");

    protected abstract void CreateView();

    /// <param name="onShown">To be called when the screen stands.</param>
    protected abstract void ShowLoadingAnimation(Action onShown);

    /// <param name="onHidden">To be called when the screen is gone.</param>
    protected abstract void HideLoadingAnimation(Action onHidden);

    /// <param name="bundleProgress">Of the bundle that the text names.</param>
    protected abstract void SetProgress(string text, float bundleProgress, float progress, bool downloading);

    /// <summary>Nothing has come for a while, though something is awaited.</summary>
    protected abstract void OnTimeOut();

    protected virtual void OnLoadingPreShow() { }
    protected virtual void OnLoadingShowOver() { }
    protected virtual void OnLoadingPreHide() { }
    protected virtual void OnLoadingHideOver() { }
    protected virtual void OnDestory() { }
}
