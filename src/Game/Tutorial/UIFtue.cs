namespace Pebblewick;

/// <summary>
/// What a tutorial lays over the game: darkness with what matters lifted above it, a finger, and somebody who says a sentence. What was
/// shown stays until a step takes it away.
/// </summary>
public sealed partial class UIFtue : UIWindow, FtueManager.IFtueView
{
    /// <summary>A place on the screen from which the speaker's own place is counted.</summary>
    public enum DialogAnchor { Center, Top, TopLeft, TopRight, Bottom, BottomLeft, BottomRight, Left, Right }

    const float TypeDelay = .1f;

    static readonly DialogAnchor[] s_anchors = Enum.GetValues<DialogAnchor>();

    [Child("Content")] readonly Label content = null!;
    [Child("Content")] readonly Typewriter m_typewriter = null!;
    [Child("FtueDialog")] readonly RectTransform ftueDialog = null!;
    [Child("Speaker")] readonly Image m_speaker = null!;
    [Child("TextSpeaker")] readonly Label m_speakerName = null!;
    [Child("Cover")] readonly SceneObject m_cover = null!;
    [Child("GoOn")] readonly SceneObject m_goOn = null!;
    Transform[] m_anchors = null!;
    bool m_isSpeaking;

    /// <summary>The screen has changed, and what follows its things must look for them anew.</summary>
    bool m_needsFit;

    /// <summary>The frame from which all stands in its new place.</summary>
    int m_fits;

    public override bool IsHud => true;
    public override bool OutlivesState => true;

    protected override void OnCreate()
    {
        m_anchors = [.. s_anchors.Select(anchor => Child(anchor.ToString()).Transform)];
        m_maskArea.SetActive(false);
        m_maskAll.SetActive(false);
        ftueDialog.Object.SetActive(false);
        HideFinger();
        ((FtueManager.IFtueView)this).CreateView();
        ScreenAdaption.Instance.AddListener(OnScreenChange);
    }

    protected override void OnDestroy()
    {
        FtueManager.Instance?.RemoveView(this);
        ScreenAdaption.Instance.RemoveListener(OnScreenChange);
    }

    /// <summary>Cameras and layouts take their new places after this.</summary>
    void OnScreenChange()
    {
        m_fits = Time.Frame + FramesToFit;
        if (!Activite || m_needsFit)
            return;
        m_needsFit = true;
        PutBackUIItems();
        foreach (Transform item in uiHighLightItems)
        {
            if (item.Alive())
                item.Object.Get<AdaptationBase>()?.OnScreenChange();   // it may have looked for its place while it was lifted
        }
        Timer.AddDelayFunc(() => Time.Frame >= m_fits, () =>
        {
            m_needsFit = false;
            if (!Activite)
                return;
            LiftUIItems();
            if (m_maskAreaShown)
                RefreshAreaMask();
        });
    }

    protected override void OnUpdate()
    {
        // Some windows show themselves again while a tutorial runs, and would lie over it.
        if (transform.Parent is { } parent && transform.Index < parent.Count - 1)
            transform.SetAsLast();
        m_cover.SetActive(!LetsFingersThrough);
        m_goOn.SetActive(FtueManager.GetCurrentBehaviour() is WaitingTap { m_tmpClick: WaitingTap.ClickType.ClickAny });   // there is no finger then
        KeepUIItemsLifted();
        UpdateFingers();
    }

    /// <summary>
    /// Whether the player can touch the game now. Between the steps at which he acts on the board, or hears a story, he could spoil what comes
    /// next.
    /// </summary>
    static bool LetsFingersThrough =>
        FtueManager.GetCurrentBehaviour() is WaitingMerge or WaittingGenerate or WaitingDoubleClickItem or WaitingSelectMergeItem or DragItemToBag or WaitingPressContainer
        || EventStateManager.HasEvent(EventStateManager.EventType.WaitingClick);

    /// <summary>Takes everything away at once, for a tutorial that has no end of its own.</summary>
    public void Clear()
    {
        HideFinger();
        HideFtueMask();
        HideDialog();
    }

    /// <param name="localizationKey">Names the speaker, too: "Ftue_nell_merge".</param>
    public void ShowDialog(string localizationKey, DialogAnchor anchorType, Vector2 offset)
    {
        ftueDialog.Object.Get<UIAgileObject>()?.Stop();
        ftueDialog.SetParent(m_anchors[(int)anchorType], keepWorld: false);
        (ftueDialog.LocalPosition, ftueDialog.LocalScale, ftueDialog.LocalAngles) = (new(offset, 0), Vector3.One, default);
        if (localizationKey.Split('_') is [_, var speaker, ..])
        {
            m_speaker.SetSprite($"dialog_{speaker}");
            m_speakerName.Text = LocalizationManager.GetLocalizationStr($"{speaker}_name");
        }
        content.Text = LocalizationManager.GetLocalizationStr(localizationKey);
        content.SetAlpha(0);
        if (!m_isSpeaking)
            AgileManager.Mode2("ShowFTUE", ftueDialog.Object).EnableRepeat().Play();
        m_isSpeaking = true;
        Timer.AddDelayFunc(TypeDelay, () =>
        {
            if (!content.Alive())
                return;
            content.SetAlpha(1);
            m_typewriter.OutputText();
        });
    }

    public void HideDialog()
    {
        if (!m_isSpeaking)
            return;
        m_isSpeaking = false;
        AgileManager.Mode2("HideFTUE", ftueDialog.Object).EnableRepeat().OnAllComplete(() =>
        {
            if (!m_isSpeaking)
                ftueDialog.SetActive(false);
        }).Play();
    }

    // As a view of the tutorials it needs no settings, and never keeps a step waiting.

    void FtueManager.IFtueView.CreateView() => FtueManager.Instance?.AppendView(this);
    void FtueManager.IFtueView.ShowView() => Windows.Show(this);
    void FtueManager.IFtueView.HideView() => Windows.Hide<UIFtue>();
    FtueManager.IFtueViewSetting? FtueManager.IFtueView.GetViewData() => null;
    void FtueManager.IFtueView.SetViewData(FtueManager.IFtueViewSetting? data) { }
    void FtueManager.IFtueView.Execute(Action goOn) => goOn();
}
