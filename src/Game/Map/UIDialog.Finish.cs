using static Pebblewick.DialogConfigData;

namespace Pebblewick;

/// <summary>
/// The end of a map. Iris brings a painting of the village as it was, and paints it anew until it is the village of today. Then the evening falls, and a
/// picture tells how the story ends.
/// </summary>
partial class UIDialog
{
    /// <summary>In seconds, as in the clip: the camera rests, the brush begins, all is new, the evening falls, and a light goes on far away.</summary>
    const float PastAt = .42f, PaintsAt = 2.15f, AliveAt = 3.8f, EveningAt = 5.4f, LightAt = 6.9f;

    const float PaintSeconds = 1.6f, LookSeconds = 1.3f;

    /// <summary>How far the brush begins and ends outside the window.</summary>
    const float Margin = 250;

    /// <summary>The last picture is larger in a wide window, as far as its height allows.</summary>
    const float LargestPainting = 1.45f;

    [Child("FinishImageRoot")] readonly SceneObject m_finishImageRoot = null!;
    [Child("FinishImageRoot")] readonly ClipPlayer m_finishImageAnim = null!;
    [Child("FinishImage")] readonly Image m_finishImage = null!;
    [Child("Village")] readonly Image m_village = null!;
    [Child("Past")] readonly Image m_past = null!;
    [Child("Windows")] readonly MapLights m_windows = null!;
    [Child("Lighthouse")] readonly MapLights m_lighthouse = null!;
    [Child("Sweep")] readonly RectTransform m_sweep = null!;
    [Child("Alive/Text")] readonly Label m_textAlive = null!;
    [Child("Feast")] readonly SceneObject m_feast = null!;
    [Child("PaintingPlace")] readonly Transform m_paintingPlace = null!;
    [Child("TextFinishRoot")] readonly ClipPlayer m_finishTextAnim = null!;
    [Child("TextFinishBg")] readonly SceneObject m_textFinishBg = null!;
    [Child("TextFinish")] readonly Label m_textFinish = null!;
    [Child("TextButtonContinue")] readonly SceneObject m_textButtonContinue = null!;
    [Child("EffectRoot")] readonly Transform m_effectRoot = null!;

    /// <summary>The player may go on.</summary>
    bool m_canGoOn;

    /// <summary>The village that is shown in a picture.</summary>
    GameMapView? m_map;

    /// <summary>First the look back, then a text for each tap, then the picture alone, and at last the way to the next map.</summary>
    void ShowNextOfFinish(DialogFinishData finish)
    {
        if (!m_finishImageRoot.ActiveSelf)
            LookBack(finish);
        else if (!m_canGoOn)
            return;
        else if (m_dialogIndex < finish.finishTexts.Count)
            ShowFinishText(finish.finishTexts[m_dialogIndex++]);
        else if (m_textFinishBg.ActiveSelf)
            m_textFinishBg.SetActive(false);
        else if (LocalUser.Current.NewMapId == 0)
            Close();
        else
            SetOut();
    }

    /// <summary>Sets out to the next map. The loading screen covers this window, and it goes with the map. What lies below it would only flash.</summary>
    void SetOut()
    {
        (Play? play, m_play) = (m_play, null);
        play!.OnComplete();
        if (GameApp.Instance!.Flow != GameApp.AppFlow.StateReload)
            Windows.ClosePop();
    }

    void LookBack(DialogFinishData finish)
    {
        m_canGoOn = false;
        m_textFinishBg.SetActive(false);
        m_textButtonContinue.SetActive(false);
        m_feast.SetActive(false);
        m_sweep.Object.SetActive(false);
        m_past.FillAmount = 1;
        m_finishImage.SetSprite(finish.finishImg);
        m_textAlive.Text = LocalizationManager.GetLocalizationStr($"MapAlive_{GameMapLogic.Instance?.MapId}");
        m_finishImageRoot.SetActive(true);
        m_map = GameMapLogic.Instance?.mapView;
        ShowVillage();
        ScreenAdaption.Instance.AddListener(FitVillage);
        DoAt(PastAt, PaintPast);
        DoAt(PaintsAt, Paint);
        DoAt(AliveAt, () => m_feast.SetActive(true));
        DoAt(EveningAt, LookOut);
        m_finishImageAnim.Play("AniUIDialog_ShowFinishImg", () =>
        {
            EffectManager.Instance!.CreateEffect<ParticleEffect>("Effect_RoomComDialog").SetTarget(m_effectRoot, asChild: true).SetScale(new(100, 100, 0)).OnComplete(() =>
            {
                (m_canGoOn, m_dialogIndex) = (true, 0);
                GoToNext();
            }).Play();
        });
    }

    /// <summary>The village of now goes on in a picture, which has the size of the window.</summary>
    void ShowVillage()
    {
        Free(m_village);
        m_village.Sprite = m_map?.ShowInPicture();
        m_paintingPlace.LocalScale = new(Math.Clamp(ScreenAdaption.Instance.Aspect / ScreenAdaption.Instance.DefaultAspect, 1, LargestPainting));
    }

    void PaintPast()
    {
        Free(m_past);
        m_past.Sprite = m_map?.PaintPast();
    }

    /// <summary>The window has another size, so it shows more of the village, or less.</summary>
    void FitVillage()
    {
        ShowVillage();
        if (m_past.FillAmount <= 0)
            return;
        m_map?.ShowWhole();
        if (m_past.Sprite != null)
            DoAt(PastAt, PaintPast);
    }

    /// <summary>The brush takes the past away, from the left to the right.</summary>
    void Paint()
    {
        GameAudioManager.PlaySound("sound_painting");
        float width = ((RectTransform)m_sweep.Parent!).Width, far = width / 2 + Margin;
        m_sweep.AnchoredPosition = new(-far, 0);
        m_sweep.Object.SetActive(true);
        Tween.Anchored(m_sweep, new(far, 0), PaintSeconds).Ease(Ease.InOutSine)
            .OnUpdate(() => m_past.FillAmount = .5f - m_sweep.AnchoredPosition.X / width)
            .OnComplete(() => m_sweep.Object.SetActive(false)).Play();
    }

    /// <summary>Lamps and windows are lit, and one looks to where a light should not be.</summary>
    void LookOut()
    {
        m_windows.Light(m_map);
        m_lighthouse.Light(m_map);
        if (m_lighthouse.Place is not { } place)
            return;
        m_map!.LookAt(new(place.X, place.Y), LookSeconds);
        PlaySoundAt(LightAt - EveningAt, "sound_light");
    }

    /// <summary>Brings the map back to the window.</summary>
    void EndLookBack()
    {
        ScreenAdaption.Instance.RemoveListener(FitVillage);
        m_map?.ShowInWindow();
        m_map = null;
        Free(m_village);
        Free(m_past);
        m_windows.Light(null);
        m_lighthouse.Light(null);
    }

    static void Free(Image picture)
    {
        picture.Sprite?.Texture?.Free();
        picture.Sprite = null;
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
