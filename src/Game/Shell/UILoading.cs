/*
 * Fills in the steps that GameLoading leaves open: building the view, showing and hiding it,
 * telling progress and reacting to a load that takes too long. The buttons for help and for
 * skipping stay hidden until OnTimeOut. Skipping goes through a question in the shared message
 * box, and a yes sends the player to the first map and then quits the game.
 */
using System.Globalization;

namespace Pebblewick;

/// <summary>Covers the screen while a map loads. When that stands still, it offers a way out.</summary>
public sealed class UILoading : GameLoading
{
    const int Photos = 4;
    const float QuitPause = .5f;

    [Child("LoadingText")] Label m_loadingTip = null!;
    [Child("RoomImg")] Image m_photo = null!;
    [Child("HelpBtn")] Button m_helpBtn = null!;
    [Child("SkipDownloadBtn")] Button m_skipDownloadBtn = null!;

    /// <summary>What is still to do takes a moment only, and nobody should wait for a bar.</summary>
    protected override float OuterSpeed => 10;

    protected override void CreateView()
    {
        loadingTrans = SceneObjectPool.Instance
            .CreateTemplate(nameof(UILoading), GlobalVars.uiNormalRenderNode!.Transform, SceneObjectPool.CacheLevel.NoRelease, logError: true)!.Transform;
        // Must come before the two subscriptions, because the button fields are null until they
        // are bound.
        Children.Bind(this, loadingTrans.Object);
        m_skipDownloadBtn.Clicked += AskToSkip;
        m_helpBtn.Clicked += static () => MergeApp.SupportConcierge?.OpenSupport();
    }

    protected override void ShowLoadingAnimation(Action onShown)
    {
        loadingTrans!.Object.SetActive(true);
        loadingTrans.SetAsLast();
        m_photo.SetSprite($"l_base{Dice.Range(1, Photos + 1)}");
        m_loadingTip.Text = LocalizationManager.GetLocalizationStr("UILoading_Loading");
        // Every load starts without the two buttons, even if OnTimeOut showed them in an earlier
        // one.
        m_skipDownloadBtn.SetActive(false);
        m_helpBtn.SetActive(false);
        onShown();
    }

    protected override void HideLoadingAnimation(Action onHidden)
    {
        // Runs while the view is still active, so what the callback does at once happens behind
        // the cover. The search for an open message box comes after it and so finds one that the
        // callback opened.
        onHidden();
        loadingTrans!.Object.SetActive(false);
        if (Windows.Find<UIMessageBox>() is { Activite: true } question)
            UIMask.Show(question);   // it came meanwhile, and keeps fingers from the map
    }

    protected override void SetProgress(string text, float bundleProgress, float progress, bool downloading)
    {
        // Without bundle progress the label keeps its text. While downloading, a progress of .4567
        // reads "DownLoading...45.67%", and the invariant culture keeps the point a point in every
        // language.
        if (bundleProgress > 0)
            m_loadingTip.Text = downloading ? string.Create(CultureInfo.InvariantCulture, $"DownLoading...{progress * 100:0.00}%") : LocalizationManager.GetLocalizationStr("UILoading_Loading");
    }

    protected override void OnTimeOut()
    {
        m_skipDownloadBtn.SetActive(true);
        m_helpBtn.SetActive(MergeApp.SupportConcierge is { HasPage: true });
    }

    /// <summary>
    /// The left button has no action and only closes the box. The right one runs SkipDownload once
    /// the box is hidden.
    /// </summary>
    static void AskToSkip() => Windows.Get<UIMessageBox>()
        .SetTitle(LocalizationManager.GetLocalizationStr("UI_Btn_SkipDownload"))
        .SetTips(LocalizationManager.GetLocalizationStr("SkipDownload_Tip"))
        .SetLeftButton(null, LocalizationManager.GetLocalizationStr("UIBuild_Back"))
        .SetRightButton(SkipDownload, LocalizationManager.GetLocalizationStr("UI_Btn_Confirm"))
        .ShowMessage();

    static void SkipDownload()
    {
        LocalUser.Current.GoToFirstMap();
        // The move to the first map comes first; the game quits half a second after it.
        Timer.AddDelayFunc(QuitPause, Host.Current.Quit);
    }
}
