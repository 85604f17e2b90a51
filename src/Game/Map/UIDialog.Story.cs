using static Pebblewick.DialogConfigData;

namespace Pebblewick;

/// <summary>The pictures with which a map begins and ends.</summary>
partial class UIDialog
{
    [Child("BeginRoot")] readonly SceneObject m_beginRoot = null!;
    [Child("BeginRoot")] readonly ClipPlayer m_beginAnim = null!;
    [Child("TextButtonBegin")] readonly SceneObject m_textButtonBegin = null!;
    [Child("BeginRoot/Image{1..3}")] readonly Image[] m_beginImages = null!;
    [Child("BeginRoot/Image{1..3}/Text")] readonly Label[] m_beginTexts = null!;
    [Child("FinishImageRoot")] readonly SceneObject m_finishImageRoot = null!;
    [Child("FinishImageRoot")] readonly ClipPlayer m_finishImageAnim = null!;
    [Child("FinishImage")] readonly Image m_finishImage = null!;
    [Child("ImageWas")] readonly Image m_imageWas = null!;
    [Child("ImageIs")] readonly Image m_imageIs = null!;
    [Child("TextFinishRoot")] readonly ClipPlayer m_finishTextAnim = null!;
    [Child("TextFinishBg")] readonly SceneObject m_textFinishBg = null!;
    [Child("TextFinish")] readonly Label m_textFinish = null!;
    [Child("TextButtonContinue")] readonly SceneObject m_textButtonContinue = null!;
    [Child("NextMap")] readonly SceneObject m_nextMap = null!;
    [Child("TextNextMap")] readonly Label m_textNextMap = null!;
    [Child("EffectRoot")] readonly Transform m_effectRoot = null!;

    const string BeginClip = "AniUIDialog_ShowBegin";

    /// <summary>When the brush begins to paint, in seconds, as in the clip of the end.</summary>
    const float PaintsAt = 1.05f;

    /// <summary>When the photographs land, as in the clip of the beginning.</summary>
    static readonly float[] s_landings = [.22f, 1.97f, 3.72f];

    /// <summary>The pictures have come, and the player may go on.</summary>
    bool m_isWaitHideBegin, m_canGoOn;

    /// <summary>The empty table, on which the pictures will be laid.</summary>
    void PrepareBegin(DialogBeginData begin)
    {
        string[] pictures = [begin.image1, begin.image2, begin.image3];
        for (int i = 0; i < pictures.Length; i++)
        {
            m_beginImages[i].SetSprite(pictures[i]);
            m_beginTexts[i].Text = LocalizationManager.GetLocalizationStr("Story_" + pictures[i]);
        }
        m_beginRoot.SetActive(true);
        m_textButtonBegin.SetActive(false);
        m_beginAnim.ResetAnimation(BeginClip);
    }

    void ShowBegin(DialogBeginData begin)
    {
        m_isWaitHideBegin = false;
        PrepareBegin(begin);
        for (int i = 0; i < s_landings.Length; i++)
        {
            PlaySoundAt(s_landings[i], "sound_photo");
            PlaySoundAt(s_landings[i], "sound_" + m_beginImages[i].Sprite!.Name);
        }
        m_beginAnim.CustomPlay(BeginClip).OnComplete(() =>
        {
            m_isWaitHideBegin = true;
            m_textButtonBegin.SetActive(true);
        }).Start();
    }

    /// <summary>Unless the story is over by then.</summary>
    void PlaySoundAt(float seconds, string sound)
    {
        Play? play = m_play;
        Timer.AddDelayFunc(seconds, () =>
        {
            if (play != null && m_play == play)
                GameAudioManager.PlaySound(sound);
        });
    }

    [Click("ButtonBegin")]
    void OnClickBegin()
    {
        if (m_isWaitHideBegin)
            Close();
    }

    /// <summary>First the picture with a feast, then a text for each tap, and at last the way to the next map.</summary>
    void ShowNextOfFinish(DialogFinishData finish)
    {
        if (!m_finishImageRoot.ActiveSelf)
        {
            m_canGoOn = false;
            m_finishImageRoot.SetActive(true);
            m_textFinishBg.SetActive(false);
            m_textButtonContinue.SetActive(false);
            m_nextMap.SetActive(false);
            m_imageWas.SetSprite(finish.was);
            m_imageIs.SetSprite(finish.now);
            m_finishImage.SetSprite(finish.finishImg);
            m_finishImage.Object.Get<AdaptationFillImage>()?.Refresh();
            PlaySoundAt(PaintsAt, "sound_painting");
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
            ShowFinishText(finish.finishTexts[m_dialogIndex++], isLast: m_dialogIndex == finish.finishTexts.Count);
    }

    void ShowFinishText(string key, bool isLast)
    {
        m_canGoOn = false;
        m_textFinishBg.SetActive(true);
        m_textButtonContinue.SetActive(false);
        m_textFinish.Text = LocalizationManager.GetLocalizationStr(key);
        m_finishTextAnim.Stop();
        m_finishTextAnim.Play("AniUIDialog_ShowFinishText", () =>
        {
            m_canGoOn = true;
            int next = LocalUser.Current.NewMapId;
            bool leadsOn = isLast && next != 0;
            m_textButtonContinue.SetActive(!leadsOn);
            m_nextMap.SetActive(leadsOn);
            if (leadsOn)
                m_textNextMap.Text = LocalizationManager.GetLocalizationStr($"MapName_{next}");
        });
    }

    [Click("ButtonContinue")]
    void OnClickFinishImage() => GoToNext();
}
