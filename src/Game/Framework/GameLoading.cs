/*
 * Sets the contract between callers of a loading screen, who pick it by type and configure it in a
 * chain, and the derived classes, which supply its view, animations, progress display and reaction
 * to a time-out.
 */
namespace Pebblewick;

/// <summary>Base of the loading screens.</summary>
public abstract class GameLoading
{
    /// <summary>
    /// Null until a derived class sets it, since nothing here does.
    /// </summary>
    protected Transform? loadingTrans;

    /// <summary>
    /// T needs a public parameterless constructor, so a screen can't demand arguments there.
    /// </summary>
    public static T Get<T>() where T : GameLoading, new() => throw new NotImplementedException();
    public static Task TryDestory<T>() where T : GameLoading => throw new NotImplementedException();
    public static void Update() => throw new NotImplementedException();

    /// <summary>
    /// The chain is typed as the base class: after the first link, a derived screen's own members
    /// need a cast.
    /// </summary>
    public GameLoading SetMinDuration(float seconds) => throw new NotImplementedException();
    public GameLoading InnerMaxProgress(float share) => throw new NotImplementedException();
    public GameLoading AutoHideCondition(Func<bool> condition) => throw new NotImplementedException();
    public GameLoading OnShowOver(Action action) => throw new NotImplementedException();
    public GameLoading OnHideOver(Action action) => throw new NotImplementedException();
    public void SetOuterProgress(float progress, string tip) => throw new NotImplementedException();
    public void ShowLoading() => throw new NotImplementedException();
    public void HideLoading() => throw new NotImplementedException();
    public Task Destory() => throw new NotImplementedException();
    public bool EndShow() => throw new NotImplementedException();
    public bool EndProgress() => throw new NotImplementedException();

    protected abstract void CreateView();
    /// <summary>
    /// The end is told by callback, not by returning, so an animation may run on over later frames.
    /// </summary>
    protected abstract void ShowLoadingAnimation(Action onShown);
    protected abstract void HideLoadingAnimation(Action onHidden);
    protected abstract void SetProgress(string text, float bundleProgress, float progress, bool downloading);
    protected abstract void OnTimeOut();
}
