using static Pebblewick.DialogConfigData;

namespace Pebblewick;

/// <summary>The pictures with which a map begins and ends.</summary>
partial class UIDialog
{
    [Child("BeginRoot")] readonly SceneObject m_beginRoot = null!;
    [Child("BeginRoot")] readonly ClipPlayer m_beginAnim = null!;
    [Child("TextButtonBegin")] readonly SceneObject m_textButtonBegin = null!;
    [Child("BeginRoot/Image{1..3}")] readonly Image[] m_beginImages = null!;
    [Child("FinishImageRoot")] readonly SceneObject m_finishImageRoot = null!;
    [Child("FinishImageRoot")] readonly ClipPlayer m_finishImageAnim = null!;
    [Child("FinishImage")] readonly Image m_finishImage = null!;
    [Child("TextFinishRoot")] readonly ClipPlayer m_finishTextAnim = null!;
    [Child("TextFinishBg")] readonly SceneObject m_textFinishBg = null!;
    [Child("TextFinish")] readonly Label m_textFinish = null!;
    [Child("TextButtonContinue")] readonly SceneObject m_textButtonContinue = null!;
    [Child("EffectRoot")] readonly Transform m_effectRoot = null!;

    /// <summary>The pictures have come, and the player may go on.</summary>
    bool m_isWaitHideBegin, m_canGoOn;

    void ShowBegin(DialogBeginData begin)
    {
        m_isWaitHideBegin = false;
        m_beginRoot.SetActive(true);
        m_textButtonBegin.SetActive(false);
        m_beginImages[0].SetSprite(begin.image1);
        m_beginImages[1].SetSprite(begin.image2);
        m_beginImages[2].SetSprite(begin.image3);
        m_beginAnim.Stop();
        m_beginAnim.CustomPlay("AniUIDialog_ShowBegin").OnComplete(() =>
        {
            m_isWaitHideBegin = true;
            m_textButtonBegin.SetActive(true);
        }).Start();
    }

    [Click("ButtonBegin")]
    void OnClickBegin()
    {
        if (m_isWaitHideBegin)
            Close();
    }

    /// <summary>First the picture with a feast, and then a text for each tap.</summary>
    void ShowNextOfFinish(DialogFinishData finish)
    {
        if (!m_finishImageRoot.ActiveSelf)
        {
            m_canGoOn = false;
            m_finishImageRoot.SetActive(true);
            m_textFinishBg.SetActive(false);
            m_textButtonContinue.SetActive(false);
            m_finishImage.SetSprite(finish.finishImg);
            m_finishImage.Object.Get<AdaptationFillImage>()?.Refresh();
            m_finishImageAnim.Play("AniUIDialog_ShowFinishImg", () =>
            {
                EffectManager.Instance!.CreateEffect<ParticleEffect>("Effect_RoomComDialog").SetTarget(m_effectRoot, asChild: true).SetScale(new(100, 100, 0)).Play();
                (m_canGoOn, m_dialogIndex) = (true, 0);
                GoToNext();
            });
        }
        else if (!m_canGoOn)
            return;
        else if (m_dialogIndex >= finish.finishTexts.Count)
            Close();
        else
            ShowFinishText(finish.finishTexts[m_dialogIndex++]);
    }

    void ShowFinishText(string key)
    {
        m_canGoOn = false;
        m_textFinishBg.SetActive(true);
        m_textButtonContinue.SetActive(false);
        m_textFinish.Text = LocalizationManager.GetLocalizationStr(key);
        m_finishTextAnim.Stop();
        m_finishTextAnim.Play("AniUIDialog_ShowFinishText", () =>
        {
            m_canGoOn = true;
            m_textButtonContinue.SetActive(true);
        });
    }

    [Click("ButtonContinue")]
    void OnClickFinishImage() => GoToNext();
}
