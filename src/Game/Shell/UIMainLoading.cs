namespace Pebblewick;

/// <summary>The bar of the start. It lies in the first scene, since nothing can be loaded before it.</summary>
public sealed class UIMainLoading : GameLoading
{
    Image m_progress = null!;

    /// <summary>What is still to do takes a moment only, and nobody should wait for a bar.</summary>
    protected override float OuterSpeed => 10;

    protected override void CreateView()
    {
        SceneObject view = SceneObject.FindActive("UI")!.Find("UIMainLoading")!;
        loadingTrans = view.Transform;
        m_progress = view.Find("Progress")!.Get<Image>()!;
        m_progress.FillAmount = 0;
        view.SetActive(true);
    }

    protected override void ShowLoadingAnimation(Action onShown) => onShown();
    protected override void HideLoadingAnimation(Action onHidden) => onHidden();
    protected override void SetProgress(string text, float bundleProgress, float progress, bool downloading) => m_progress.FillAmount = progress;
    protected override void OnTimeOut() { }
}
