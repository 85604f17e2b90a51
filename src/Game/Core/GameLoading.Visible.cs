/*
 * Moves a loading screen from None or Hide through Showing, Show and Hiding back to Hide.
 * ShowLoading and HideLoading each start an animation and hand it Shown or Hidden, which finishes
 * the step. In between, Listen stores the bundles' progress for Fill to turn into the bar. Tick
 * runs in Show only, where it asks HasStopped about a standstill.
 */
using static Pebblewick.GameBundleManager;

namespace Pebblewick;

/// <summary>How a loading screen comes and goes, and what it hears of the bundles while it stands.</summary>
partial class GameLoading
{
    enum LoadingState { None, Show, Showing, Hide, Hiding }

    /// <summary>Seconds without any progress after which the player is offered help.</summary>
    const float Patience = 15;

    LoadingState m_loadingState;
    float m_showTime, m_progressChangeTime, m_totalBundleProgress, m_bundleProgress;
    bool m_isDownloading;

    public void ShowLoading()
    {
        if (!loadingTrans.Alive())
            throw new InvalidOperationException("loadingTrans is null 应在CreateView中赋值!");
        Log(nameof(ShowLoading));
        if (m_loadingState is LoadingState.Show or LoadingState.Showing)
            return;
        OnBundleProgressChange -= Listen;
        OnBundleProgressChange += Listen;
        // A show that interrupts the hiding keeps the bar where it was; only a fully hidden screen
        // starts again from zero.
        if (m_loadingState == LoadingState.Hide)
            (m_mergeProgress, m_outerTargetProgress, m_bundleProgress, m_totalBundleProgress, m_text, m_isDownloading) = (0, 0, 0, 0, "", false);
        m_loadingState = LoadingState.Showing;
        OnLoadingPreShow();
        ShowLoadingAnimation(Shown);
    }

    void Shown()
    {
        // An animation that ends after HideLoading was called must not bring the screen back to
        // Show.
        if (m_loadingState != LoadingState.Showing)
            return;
        m_loadingState = LoadingState.Show;
        // Both clocks start here, so the time of the animation counts neither as minimum time nor
        // as standstill.
        m_showTime = m_progressChangeTime = Time.Now;
        SafeCall.Call(ref m_onShowOver);
        OnLoadingShowOver();
    }

    public void HideLoading()
    {
        Log(nameof(HideLoading));
        OnBundleProgressChange -= Listen;
        m_loadingState = LoadingState.Hiding;
        OnLoadingPreHide();
        HideLoadingAnimation(Hidden);
    }

    void Hidden()
    {
        if (m_loadingState != LoadingState.Hiding)
            return;
        Log("HideLoadingComplete");
        m_loadingState = LoadingState.Hide;
        m_minDuration = 0;
        SafeCall.Call(ref m_onHideOver);
        OnLoadingHideOver();
    }

    /// <summary>Waits until the screen has hidden, and removes it.</summary>
    public async Task Destory()
    {
        // This doesn't hide the screen: HideLoading has to be called elsewhere, or the view must
        // be gone.
        await Wait.Until(() => m_loadingState == LoadingState.Hide || !loadingTrans.Alive());
        OnBundleProgressChange -= Listen;
        OnDestory();
        loadingTrans?.Object.Destroy();
        s_loadings.Remove(this);
        Log(nameof(Destory));
    }

    void Listen(IBundleRequestState request, float total)
    {
        BundleRequest.State state = request.GetState();
        // An unchanged total is no progress, so it must not restart the patience clock.
        if (state is BundleRequest.State.HotUpgrade or BundleRequest.State.Download || total == m_totalBundleProgress)
            return;
        m_isDownloading |= state is BundleRequest.State.RemoteLoad or BundleRequest.State.ForceUpgrade;
        (m_text, m_totalBundleProgress, m_bundleProgress) = (request.GetBundleName(), total, request.GetProgress());
        // From a total of 1 on, the difference in HasStopped is minus infinity, which never
        // exceeds the 15 seconds.
        m_progressChangeTime = total < 1 ? Time.Now : float.PositiveInfinity;
    }

    /// <summary>Told once for each standstill.</summary>
    bool HasStopped()
    {
        if (Time.Now - m_progressChangeTime <= Patience)
            return false;
        m_progressChangeTime = float.PositiveInfinity;
        return true;
    }
}
