namespace Pebblewick;

/// <summary>For developers, while a board is open: it merges by itself, all the time or once.</summary>
partial class UIResPanel
{
    [Child("ButtonAuto")] SceneObject m_btAuto = null!;
    [Child("ButtonAuto2")] SceneObject m_btAuto2 = null!;
    [Child("ButtonAuto/text")] Label m_txtAuto = null!;
    [Child("ButtonAuto2/text")] Label m_txtAuto2 = null!;

    /// <summary>Shows or hides the buttons that let the board merge by itself. Whoever leaves the board leaves it in peace.</summary>
    public void ShowAutoButtons(bool on)
    {
        m_btAuto.SetActive(on);
        m_btAuto2.SetActive(on);
        DebugSwitch.Instance.AutoMergeOpen &= on;
        SetAutoButtonText();
    }

    void SetAutoButtonText()
    {
        m_txtAuto.Text = DebugSwitch.Instance.AutoMergeOpen ? "关自动合并" : "开自动合并";
        m_txtAuto2.Text = "自动合一次";
    }

    [Click("ButtonAuto")]
    void OnClickAuto()
    {
        DebugSwitch.Instance.AutoMergeOpen = !DebugSwitch.Instance.AutoMergeOpen;
        SetAutoButtonText();
    }

    [Click("ButtonAuto2")]
    static void OnClickAutoOnce() => GameUtils.Playing?.DoMergeOne();
}
