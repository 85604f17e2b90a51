using static Pebblewick.DialogConfigData;
using static Pebblewick.EventStateManager;
using static Pebblewick.PerformanceManager;

namespace Pebblewick;

/// <summary>
/// Plays the story: people who talk, the pictures with which a map begins, and those with which it ends. Each play waits until the map
/// shows nothing else.
/// </summary>
public sealed partial class UIDialog : UIWindow
{
    /// <summary>What is shown from the opening of the window to its end.</summary>
    sealed record Play(List<DialogItem> Lines, DialogBeginData? Begin, DialogFinishData? Finish, UIWindowManager.WindowMode Mode, Action OnComplete)
    {
        /// <summary>Whether the resources stay in sight. Their buttons rest, since a window of theirs would end the talk.</summary>
        public bool KeepsRes { get; init; }

        /// <summary>What lies behind people who aren't in the village.</summary>
        public string? Backdrop { get; init; }
    }

    [Child("Backdrop")] readonly Image m_backdrop = null!;
    [Child("DialogItem")] readonly UIDialogItem m_dialogItem = null!;
    Play? m_play;

    /// <summary>The next line.</summary>
    int m_dialogIndex;

    bool m_needShowHud, m_needShowRes;

    /// <summary>The end of a map is shown in the village itself.</summary>
    public override bool Darkens => m_play?.Finish == null;

    /// <summary>What covers a talk ends it.</summary>
    public override bool IsOutdated => true;

    /// <summary>For developers nobody talks.</summary>
    static bool IsSilent => GameApp.DevelopMode && DebugSwitch.Instance.skipDialog;

    /// <param name="index">Of the entry in the group.</param>
    /// <param name="showAll">Also all entries before it.</param>
    /// <param name="onComplete">Called once, when it is over.</param>
    public void ShowDialog(DialogGroup group, int index, UIWindowManager.WindowMode mode, bool showAll, Action? onComplete)
    {
        if (IsSilent)
        {
            onComplete?.Invoke();
            return;
        }
        List<DialogItem> lines = [];
        for (int i = showAll ? 0 : index; i <= index; i++)
            lines.AddRange(group.FindDataByIndex(i)?.contents ?? []);
        Charge(new(lines, null, null, mode, onComplete ?? (static () => { })));
    }

    /// <summary>Shows what is said beside the story of the map.</summary>
    /// <param name="backdrop">What lies behind people who aren't in the village then.</param>
    public void ShowLines(List<DialogItem> lines, PerformanceType type, Action? onComplete = null, string? backdrop = null)
    {
        if (IsSilent)
            onComplete?.Invoke();
        else
            Charge(new([.. lines], null, null, UIWindowManager.WindowMode.Pop, onComplete ?? (static () => { })) { KeepsRes = true, Backdrop = backdrop }, type);
    }

    public void ShowBeginStory(DialogBeginData begin, Action onComplete) => Charge(new([], begin, null, UIWindowManager.WindowMode.Pop, onComplete));

    /// <summary>Shows the end of a map, which leads on to the next one.</summary>
    public void ShowFinishImage(DialogFinishData finish, Action onComplete) => Charge(new([], null, finish, UIWindowManager.WindowMode.Pop, onComplete + GoToNewMap));

    void Charge(Play play, PerformanceType type = PerformanceType.UIDialog)
    {
        BeginEvent(EventType.ShowDialog);
        PerformanceItem performance = AddPerformance(type);
        // A question that is still open would lie below the story, where nobody can answer it.
        performance.SetCondition(static () => Windows.Find<UIMessageBox>() is not { Activite: true }).SetAction(() =>
        {
            m_play = play with
            {
                OnComplete = () =>
                {
                    performance.Finish();
                    EndEvent(EventType.ShowDialog);
                    play.OnComplete();
                },
            };
            switch (play.Mode)
            {
                case UIWindowManager.WindowMode.Pop:
                    Windows.Pop(this);
                    break;
                case UIWindowManager.WindowMode.PopSub:
                    Windows.PopSub(this);
                    break;
                default:
                    Windows.Show(this);
                    break;
            }
        });
    }

    /// <summary>Leads to the map that has opened, if there is one.</summary>
    public static void GoToNewMap()
    {
        if (LocalUser.Current.NewMapId is not (not 0 and var map))
            return;
        GameApp.Instance!.ReloadState(new MapState(map, MapState.LoadingType.SwitchMap));
    }

    public override string ShowSound => "";

    protected override void OnCreate() => ResetView();

    protected override void OnPreShow()
    {
        m_dialogIndex = 0;
        m_backdrop.SetSprite(m_play?.Backdrop ?? DialogManager.Instance!.Backdrop);
        m_backdrop.Object.Get<AdaptationFillImage>()?.Refresh();
        m_backdrop.SetActive(m_play?.Finish == null);
        if (m_play?.Finish != null)
            GameMapLogic.Instance?.mapView.ShowWhole();
        if (m_play?.Begin is { } begin)
            PrepareBegin(begin);
        foreach (DialogItem line in m_play?.Lines ?? [])
            UIDialogItem.Picture(line.role).Prepare();
        if (HudManager.Instance is { IsActive: true } hud)
        {
            m_needShowHud = true;
            hud.Hide(null);
        }
        if (m_play is { KeepsRes: true })
        {
            Windows.Get<UIResPanel>().LockEvent();
        }
        else if (Windows.IsActive<UIResPanel>())
        {
            m_needShowRes = true;
            Windows.Hide<UIResPanel>();
        }
    }

    protected override void OnShowOver() => GoToNext();

    [Click("ButtonMask")]
    protected override void OnBackKey() => GoToNext();

    [Click("m_buttonSkip")]
    void Close()
    {
        if (m_play is { Mode: UIWindowManager.WindowMode.Normal })
            Hide();
        else
            Windows.ClosePop();
    }

    void GoToNext()
    {
        if (m_play == null)
            return;
        if (m_play.Begin != null)
            ShowBegin(m_play.Begin);
        else if (m_play.Finish != null)
            ShowNextOfFinish(m_play.Finish);
        else if (m_dialogItem.IsTyping)
            m_dialogItem.ShowAll();
        else if (m_dialogIndex >= m_play.Lines.Count)
            Close();
        else
            m_dialogItem.Show(m_play.Lines[m_dialogIndex++]);
    }

    protected override void OnPreHide() => m_map?.ShowInWindow();

    protected override void OnDestroy() => EndLookBack();

    protected override void OnHideOver()
    {
        ResetView();
        (Play? play, m_play) = (m_play, null);
        if (m_needShowHud)
            HudManager.Instance?.Show(null);
        if (play is { KeepsRes: true })
            Windows.Get<UIResPanel>().UnLockEvent();
        if (m_needShowRes)
            Windows.Show<UIResPanel>();
        m_needShowHud = m_needShowRes = false;
        play?.OnComplete();
    }

    void ResetView()
    {
        EndLookBack();
        m_dialogItem.Reset();
        m_beginRoot.SetActive(false);
        m_finishImageRoot.SetActive(false);
    }
}
