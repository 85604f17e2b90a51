namespace Pebblewick;

/// <summary>A bubble beside a button that shows a picture for a moment, and again after a pause, while there is something to show.</summary>
/// <param name="pause">Seconds from one to the next.</param>
/// <param name="find">The picture; blank when there is none now.</param>
public sealed class PassingTip(SceneObject panel, Image picture, Func<float> pause, Func<string> find)
{
    const float Duration = 3;

    double m_turnTime;
    bool m_isShown;

    /// <summary>For every frame.</summary>
    public void Update()
    {
        if (FtueManager.Instance is { IsRunning: true })
        {
            if (m_isShown)
                Hide(withAnim: false);   // the tutorial says something else
            return;
        }
        if (Time.Real - m_turnTime < (m_isShown ? Duration : pause()))
            return;
        m_turnTime = Time.Real;
        if (m_isShown)
            Hide(withAnim: true);
        else
            Show();
    }

    void Show()
    {
        string icon = find();
        if (icon.Length == 0)
            return;
        m_isShown = true;
        picture.SetSprite(icon);
        panel.SetActive(true);
        AgileManager.Mode2("UIMergeMenu_ShowTips", panel).EnableRepeat().Play();
    }

    public void Hide(bool withAnim)
    {
        m_isShown = false;
        if (withAnim && panel.ActiveSelf)
            AgileManager.Mode2("UIMergeMenu_HideTips", panel).EnableRepeat().OnAllComplete(() => panel.SetActive(false)).Play();
        else
            panel.SetActive(false);
    }
}
