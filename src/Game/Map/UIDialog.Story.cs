using static Pebblewick.DialogConfigData;

namespace Pebblewick;

/// <summary>The pictures with which a map begins.</summary>
partial class UIDialog
{
    [Child("BeginRoot")] readonly SceneObject m_beginRoot = null!;
    [Child("BeginRoot")] readonly ClipPlayer m_beginAnim = null!;
    [Child("TextButtonBegin")] readonly SceneObject m_textButtonBegin = null!;
    [Child("BeginRoot/Image{1..3}")] readonly Image[] m_beginImages = null!;
    [Child("BeginRoot/Image{1..3}/Text")] readonly Label[] m_beginTexts = null!;

    const string BeginClip = "AniUIDialog_ShowBegin";

    /// <summary>When the photographs land, as in the clip of the beginning.</summary>
    static readonly float[] s_landings = [.22f, 1.97f, 3.72f];

    /// <summary>The pictures have come, and the player may go on.</summary>
    bool m_isWaitHideBegin;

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

    /// <summary>Does something after a time, unless the story is over by then.</summary>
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
}
