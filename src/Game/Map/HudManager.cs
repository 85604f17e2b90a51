using static Pebblewick.EventStateManager;

namespace Pebblewick;

/// <summary>
/// What lies over the map: the way to the board, and the buttons of all features in columns at its sides. It comes and goes as a whole, or
/// its sides alone.
/// </summary>
public sealed class HudManager
{
    /// <summary>The name of the button that leads to the little game.</summary>
    public const string LittleGameEntry = "m_buttonLittleGame";

    const float ClickSpace = .3f, EffectScale = 100;

    /// <summary>So many of the groups, the first ones, are columns at the sides.</summary>
    const int Columns = 2;

    /// <summary>A part of the screen that has motions of its own.</summary>
    /// <param name="Preset">The beginning of their names.</param>
    sealed record Group(SceneObject Object, string Preset)
    {
        public bool IsShown { get; set; }
    }

    readonly SceneObject m_object;
    readonly SceneObject lockObj;

    /// <summary>The columns of buttons at the sides, and the row in the corner below.</summary>
    readonly Group m_left, m_right, m_row;

    readonly Group[] m_groups;
    readonly EntryBar m_rowBar;
    readonly EntryBar[] m_bars;
    readonly SceneObject m_buttonMerge;
    bool m_lockEvent;
    float m_clickTime = float.NegativeInfinity;

    /// <summary>Counts the shows and hides, and what still moves in the last one.</summary>
    int m_run, m_playing;

    Action? m_onOver;

    public HudManager()
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：HudManager");
        m_object = SceneObjectPool.Instance.CreateTemplate("UIHud", GlobalVars.uiNormalRenderNode!.Transform, SceneObjectPool.CacheLevel.NoCache, logError: true)
            ?? throw new InvalidOperationException("There is no template \"UIHud\".");
        lockObj = m_object.Find("LockObj")!;
        (m_left, m_right, m_row) = (new(Find("Left"), "HUD_Left"), new(Find("Right"), "HUD_Right"), new(Find("Mid"), "HUD_BottomLeft"));
        m_groups = [m_left, m_right, new(Find("Top"), "HUD_TopLeft"), m_row, new(Find("Bottom"), "HUD_BottomLeft")];
        m_rowBar = Bar(Entry.Place.MapBottom, "Mid");
        m_bars = [Bar(Entry.Place.MapLeft, "Left"), Bar(Entry.Place.MapRight, "Right"), m_rowBar];
        m_buttonMerge = Find("m_buttonMerge");
        AddClickEvent(m_buttonMerge.Get<Button>()!, static () => MergeLogic.Instance!.GoThere());
        foreach (Group group in m_groups)
            group.Object.Transform.LocalScale = Vector3.Zero;
        lockObj.SetActive(false);
        m_object.SetActive(false);
    }

    /// <summary>Null away from the map.</summary>
    public static HudManager? Instance { get; private set; }

    /// <summary>A lesson keeps fingers from the buttons.</summary>
    public bool m_lockFtueEvent { get; set; }

    /// <summary>The buttons are shown, or on their way.</summary>
    public bool IsActive { get; private set; }

    /// <summary>The buttons come or go.</summary>
    public bool IsPlaying => m_playing > 0;

    /// <summary>The buttons stand there and can be used.</summary>
    public bool IsShowOver => IsActive && !IsPlaying && !m_lockEvent && GameRewardManager.Instance is not { Flow: GameRewardManager.RewardFlow.PlayAnimation };

    public void Drop()
    {
        Instance = null;
        m_object.Destroy();
    }

    SceneObject Find(string name) => m_object.Find(name) ?? throw new InvalidOperationException($"UIHud has no \"{name}\".");

    EntryBar Bar(Entry.Place place, string parent) => new(Features.Entries(place), Find(parent).Transform, AddClickEvent);

    public void Show(Action? onComplete)
    {
        m_object.SetActive(true);
        RefreshData();
        if (IsActive)
        {
            onComplete?.Invoke();
            return;
        }
        IsActive = true;
        Windows.Find<UIGameTips>()?.PopOnMap();
        // The columns come back when the open panel goes, which they would cover.
        Play(HasEvent(EventType.FocusMapItem) ? m_groups.AsSpan(Columns) : m_groups, isShown: true, onComplete);
    }

    public void Hide(Action? onComplete)
    {
        if (!IsActive)
        {
            onComplete?.Invoke();
            return;
        }
        IsActive = false;
        Play(m_groups, isShown: false, () =>
        {
            onComplete?.Invoke();
            if (!IsActive)
                m_object.SetActive(false);
        });
    }

    /// <summary>Design pixels from the top of the screen down to the end of a column of buttons; 0 for none.</summary>
    public static float ReachOf(bool left) => Instance is { IsActive: true } hud && LastOf(left ? hud.m_left : hud.m_right) is { } last
        ? -last.Transform.Parent!.Object.Rect.AnchoredPosition.Y - last.Transform.LocalPosition.Y - last.Rect.Rect.Min.Y
        : 0;

    /// <summary>Design pixels from the left edge to the end of the row of buttons in the corner below; 0 for none.</summary>
    public static float RowReach => Instance is { IsActive: true } hud && LastOf(hud.m_row) is { } last
        ? last.Transform.Parent!.Object.Rect.AnchoredPosition.X + last.Transform.LocalPosition.X + last.Rect.Rect.Max.X
        : 0;

    static SceneObject? LastOf(Group group)
    {
        Transform buttons = group.Object.Transform;
        for (int i = buttons.Count - 1; i >= 0; i--)
        {
            if (buttons[i].Object is { ActiveSelf: true } shown)
                return shown;
        }
        return null;
    }

    /// <summary>Shows both columns, which make room when the camera looks at something.</summary>
    public void ShowSide()
    {
        if (IsActive)
            Move(m_groups.AsSpan(0, Columns), isShown: true, null);
    }

    public void HideSide()
    {
        if (IsActive)
            Move(m_groups.AsSpan(0, Columns), isShown: false, null);
    }

    /// <summary>Lets parts of the screen come or go. What waits for an earlier run hears that it is over when the next one begins.</summary>
    void Play(ReadOnlySpan<Group> groups, bool isShown, Action? onComplete)
    {
        SafeCall.Call(ref m_onOver);
        int run = ++m_run;
        (m_playing, m_onOver) = (0, onComplete);
        SetLock(true);
        m_playing = Move(groups, isShown, () =>
        {
            if (run == m_run && --m_playing == 0)
                End();
        });
        if (m_playing == 0)
            End();
    }

    void End()
    {
        SetLock(false);
        SafeCall.Call(ref m_onOver);
    }

    /// <returns>How many groups it moves; each tells its end, in a later frame.</returns>
    static int Move(ReadOnlySpan<Group> groups, bool isShown, Action? onEnd)
    {
        int moved = 0;
        foreach (Group group in groups)
        {
            if (group.IsShown == isShown)
                continue;
            group.IsShown = isShown;
            moved++;
            if (isShown)
                group.Object.Transform.LocalScale = Vector3.One;
            AgileManager.Mode2($"{group.Preset}_{(isShown ? "Show" : "Hide")}", group.Object).EnableRepeat().AutoOriginal().OnAllComplete(() =>
            {
                if (!isShown && !group.IsShown)
                    group.Object.Transform.LocalScale = Vector3.Zero;
                onEnd?.Invoke();
            }).Play();
        }
        return moved;
    }

    void SetLock(bool on)
    {
        m_lockEvent = on;
        lockObj.SetActive(on);
        if (!on && IsActive)
            MergeApp.ExecUpExceptFlow();
    }

    public void Update()
    {
        if (!IsActive)
            return;
        foreach (EntryBar bar in m_bars)
            bar.Update();
    }

    /// <summary>Looks what there is to show.</summary>
    public void RefreshData()
    {
        GlobalVars.TryLogPlayTimeEvent();
        GameDebug.Log(GlobalVars.PlayTimeTag, "Set play time success! MapState");
        UISetting.LookForReply();
        Windows.Find<UIResPanel>()?.RefreshAll();
        foreach (EntryBar bar in m_bars)
            bar.Refresh();
    }

    /// <summary>Listens to a button as long as the map may be left. Two quick clicks count as one, also on two buttons.</summary>
    public void AddClickEvent(Button button, Action handler) => button.Clicked += () =>
    {
        if (HasState(EventState.LockUIEvent) || IsPlaying || m_lockEvent || m_lockFtueEvent || Time.Now - m_clickTime < ClickSpace
            || GameRewardManager.Instance is { Flow: GameRewardManager.RewardFlow.PlayAnimation })
            return;
        m_clickTime = Time.Now;
        GameAudioManager.PlaySound(MergeAudioController.DefaultClickSound);
        handler();
    };

    /// <summary>Listens to a switch, which turns back while nothing may be changed.</summary>
    public void AddToggleEvent(Toggle toggle, Action<bool> handler) => toggle.Changed += on =>
    {
        if (HasState(EventState.LockUIEvent) || m_lockEvent)
        {
            toggle.SetOn(!on);
            return;
        }
        GameAudioManager.PlaySound(MergeAudioController.DefaultClickSound);
        handler(on);
    };

    /// <summary>The button that leads to the little game; without one that to the board.</summary>
    public SceneObject LittleGameButton => m_rowBar.Find(LittleGameEntry) ?? m_buttonMerge;

    /// <summary>Flies the picture of an item to the button that leads to its board, which has it already.</summary>
    /// <param name="isLittle">It belongs to the little game.</param>
    public void OnAddReward(string icon, Vector3 from, bool isLittle, Action? onArrive)
    {
        SceneObject button = isLittle ? LittleGameButton : m_buttonMerge;
        AgileManager.Mode1("ItemFly").Image(icon).MoveFromTo(from, button.Transform.Position)
            .OpenEndTrigger().SetTriggers("ItemFly_Icon", button, isMain: false)
            .OnAllComplete(() =>
            {
                GameAudioManager.PlaySound("sound_collect");
                if (button.Alive())
                    EffectManager.Instance!.CreateEffect<ParticleEffect>("UIEffect_HUDButton_Hit").SetTarget(button.Transform, asChild: true).SetScale(new(EffectScale)).Play();
                onArrive?.Invoke();
            }).Play();
    }
}
