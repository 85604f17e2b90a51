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
    [Child("Evening")] readonly SceneObject m_evening = null!;
    [Child("Sweep")] readonly RectTransform m_sweep = null!;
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

    /// <summary>
    /// Of the end, in seconds, as in its clip: the painting of the place as it was hides the village, a brush begins to paint, and the painting of today
    /// hides the village.
    /// </summary>
    const float PastAt = 1.27f, PaintsAt = 1.6f, EveningAt = 4.52f;

    const float PaintSeconds = 1.6f;

    /// <summary>How far the brush begins and ends outside the window.</summary>
    const float Margin = 250;

    /// <summary>When the photographs land, as in the clip of the beginning.</summary>
    static readonly float[] s_landings = [.22f, 1.97f, 3.72f];

    /// <summary>Houses that look as they did at first, for the look back.</summary>
    readonly List<MapItem_Building> m_past = [];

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

    void PlaySoundAt(float seconds, string sound) => DoAt(seconds, () => GameAudioManager.PlaySound(sound));

    /// <summary>Unless the story is over by then.</summary>
    void DoAt(float seconds, Action action)
    {
        Play? play = m_play;
        Timer.AddDelayFunc(seconds, () =>
        {
            if (play != null && m_play == play && transform.Alive())
                action();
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
            m_sweep.Object.SetActive(false);
            DoAt(PastAt, ShowPast);
            PlaySoundAt(PaintsAt, "sound_painting");
            DoAt(EveningAt, ShowEvening);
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

    /// <summary>The whole village as it was. The brush makes it new, house by house.</summary>
    void ShowPast()
    {
        if (GameMapLogic.Instance?.mapView is not { } map)
            return;
        m_past.AddRange(map.GetBuildingItems());
        m_past.ForEach(static house => house.ShowFirstLook());
        float far = ((RectTransform)m_sweep.Parent!).Width / 2 + Margin;
        m_sweep.AnchoredPosition = new(-far, 0);
        m_sweep.Object.SetActive(true);
        Tween.Anchored(m_sweep, new(far, 0), PaintSeconds).Ease(Ease.InOutSine).Delay(PaintsAt - PastAt).OnUpdate(() =>
        {
            float edge = GlobalVars.cameraUI!.WorldToViewport(m_sweep.Position).X;
            for (int i = m_past.Count - 1; i >= 0; i--)
            {
                if (map.GameCamera.WorldToViewport(m_past[i].Place).X > edge)
                    continue;
                m_past[i].ShowNewLook();
                m_past.RemoveAt(i);
            }
        }).Play();
    }

    void ShowEvening()
    {
        m_sweep.Object.SetActive(false);
        m_evening.SetActive(true);
        ShowToday();
    }

    /// <summary>Leaves no house in the past.</summary>
    void ShowToday()
    {
        if (GameMapLogic.Instance != null)
            m_past.ForEach(static house => house.RefreshView());
        m_past.Clear();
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
