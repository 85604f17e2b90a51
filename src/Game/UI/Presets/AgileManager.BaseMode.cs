namespace Pebblewick;

partial class AgileManager
{
    /// <summary>A preset on its way. It plays once, unless it is kept to <see cref="GoOn"/> with another.</summary>
    public abstract class BaseMode(string agileName)
    {
        readonly List<(float Time, Action<SceneObject> Action, Func<bool>? Condition)> m_timeActions = [];
        Action<UIAgileObject>? m_settings, m_startSettings;
        Action<SceneObject>? m_onStart;
        Action<int>? m_onSingle;
        Action<int, SceneObject>? m_onSingle1;
        Action<string>? m_onTrigger;
        Action? m_onAll;
        float m_startTime = Time.Now, m_delay, m_timeScale = 1;
        string m_sound = "";
        bool m_hasPath, m_repeat, m_hangOn, m_goesOn;

        /// <summary>How many presets the group has that was opened last; null before the first.</summary>
        int? m_triggers;

        internal bool IsDue => Time.Now > m_startTime + m_delay;

        /// <summary>Moves from one place in the world to another.</summary>
        public virtual BaseMode MoveFromTo(Vector3 from, Vector3 to) => SetPath(from, to, "FromTo");

        /// <summary>Moves from one point of the screen to another.</summary>
        public BaseMode MoveFromToByScreen(Vector2 from, Vector2 to) =>
            SetPath(agileCamera!.ScreenToWorld(new(from, 0)), agileCamera.ScreenToWorld(new(to, 0)), nameof(MoveFromToByScreen));

        private protected BaseMode SetPath(Vector3 from, Vector3 to, string caller)
        {
            if (m_hasPath)
                throw new InvalidOperationException($"{caller}只能调用一次！");
            m_hasPath = true;
            return Ask(player => player.MoveFromTo(from, to));
        }

        public virtual BaseMode ThenMoveTo(Vector3 to) => GoOnTo(to, "FromTo", "ThenTo");

        private protected BaseMode GoOnTo(Vector3 to, string begin, string caller) =>
            m_hasPath ? Ask(player => player.ThenMoveTo(to)) : throw new InvalidOperationException($"调用{begin}后才能调用{caller}");

        /// <summary>Moves from where it is.</summary>
        public virtual BaseMode MoveTo(Vector2 to) => Ask(player => player.ThenMoveTo(new(to, 0)));

        public BaseMode ThenMoveToByScreen(Vector2 to) =>
            GoOnTo(agileCamera!.ScreenToWorld(new(to, 0)), nameof(MoveFromToByScreen), nameof(ThenMoveToByScreen));

        /// <summary>Grows from nothing.</summary>
        public BaseMode ScaleTo(Vector3 targetScale) => ScaleFromTo(default, targetScale);

        public BaseMode ScaleFromTo(Vector3 from, Vector3 to) => Ask(player => player.ScaleFromTo(from, to));

        /// <param name="targetRotate">In degrees, from 0.</param>
        public BaseMode RotateTo(Vector3 targetRotate) => RotateFromTo(default, targetRotate);

        /// <summary>Turns from one angle to another, in degrees.</summary>
        public BaseMode RotateFromTo(Vector3 from, Vector3 to) => Ask(player => player.RotateFromTo(from, to));

        /// <summary>Turns the top of the object towards a place in the world.</summary>
        public virtual BaseMode RotateToPosition(Vector3 targetPos, Vector3 startRotateOffSet = default) =>
            Ask(player => player.RotateToPos(targetPos, startRotateOffSet));

        /// <summary>The sorting order while it plays.</summary>
        public virtual BaseMode Depth(int depth) => Ask(player => player.PlayingDepth(depth));

        /// <summary>Leaves out some kinds of motion.</summary>
        public BaseMode Ignore(bool pos, bool scale, bool alpha, bool rotation, bool color) =>
            Ask(player => player.Ignore(pos, scale, alpha, rotation, color));

        /// <summary>Puts the object back at the end as it was before.</summary>
        public BaseMode AutoOriginal() => Ask(static player => player.ResetOriginal());

        /// <summary>Leaves the object at the end as it is then.</summary>
        public BaseMode BanOriginal() => Ask(static player => player.ResetOriginal(false));

        /// <summary>Opens a group of presets that begin with this one.</summary>
        public BaseMode OpenStartTrigger() => OpenTriggers(static player => player.OpenStartTrigger(), nameof(OpenStartTrigger));

        /// <summary>Opens a group of presets that begin when this one is over.</summary>
        public BaseMode OpenEndTrigger() => OpenTriggers(static player => player.OpenEndTrigger(), nameof(OpenEndTrigger));

        BaseMode OpenTriggers(Action<UIAgileObject> open, string caller)
        {
            if (m_triggers == 0)
                throw new InvalidOperationException($"请检查逻辑代码,不要连续调用2次{caller},请至少调用一次SetTriggers后再调用{caller}");
            m_triggers = 0;
            return Ask(open);
        }

        /// <summary>Adds a preset to the group that was opened last.</summary>
        /// <param name="isMain">Its object goes on with the groups that are left.</param>
        public BaseMode SetTriggers(string triggerAgile, SceneObject? triggerObj, bool isMain)
        {
            m_triggers = m_triggers + 1 ?? throw new InvalidOperationException("调用SetTriggers前必须先调用OpenStartTrigger() 或 OpenEndTrigger()");
            return Ask(player => player.SetTrigger(new(triggerAgile, triggerObj, isMain)));
        }

        /// <summary>Told once, when the first step is over.</summary>
        public BaseMode OnSubItemComplete(Action<int> callback)
        {
            m_onSingle = callback;
            return AskForSteps();
        }

        /// <summary>Told once, with the object that plays, when the first step is over.</summary>
        public BaseMode OnSubItemComplete(Action<int, SceneObject> callback)
        {
            m_onSingle1 = callback;
            return AskForSteps();
        }

        BaseMode AskForSteps() => Ask(player => player.OnSubItemComplete(step =>
        {
            m_onSingle?.Invoke(step);
            m_onSingle1?.Invoke(step, player.Object);
        }));

        /// <inheritdoc cref="UIAgileObject.OnTweenComplete"/>
        public BaseMode OnTweenComplete(Action<int, int, UITweenType> callback) => Ask(player => player.OnTweenComplete(callback));

        /// <summary>Told once, with its name, when the first preset is over that this one began elsewhere.</summary>
        public BaseMode OnTriggerComplete(Action<string> callback)
        {
            m_onTrigger = callback;
            return Ask(player => player.OnTriggerComplete(agile => SafeCall.Call(ref m_onTrigger, agile)));
        }

        private protected BaseMode Ask(Action<UIAgileObject> setting)
        {
            m_settings += setting;
            return this;
        }

        /// <summary>Asks something of what plays, after all that was asked for otherwise.</summary>
        private protected BaseMode AskLast(Action<UIAgileObject> setting)
        {
            m_startSettings += setting;
            return this;
        }

        /// <summary>Counts from when the mode was asked for.</summary>
        public virtual BaseMode Delay(float dely)
        {
            m_delay = dely;
            return this;
        }

        /// <summary>A sound with which it begins.</summary>
        public BaseMode Sound(string sound)
        {
            m_sound = sound;
            return this;
        }

        /// <summary>Makes it this many times as long.</summary>
        public BaseMode SetTimeScale(float timeScale)
        {
            m_timeScale = timeScale;
            return this;
        }

        /// <summary>Lets the play take the place of what still plays on the object.</summary>
        public BaseMode EnableRepeat()
        {
            m_repeat = true;
            return this;
        }

        /// <summary>Does something with the animated object on the way.</summary>
        /// <param name="time">Seconds into the preset.</param>
        /// <param name="execCondition">As long as it says no, the action waits.</param>
        public BaseMode TimeAction(float time, Action<SceneObject> action, Func<bool>? execCondition = null)
        {
            m_timeActions.Add((time, action, execCondition));
            return this;
        }

        public BaseMode OnStart(Action<SceneObject> callback)
        {
            m_onStart = callback;
            return this;
        }

        /// <summary>Told when the whole preset is over.</summary>
        public BaseMode OnAllComplete(Action callback)
        {
            m_onAll = callback;
            return this;
        }

        /// <summary>For the callback at the end: keeps what played, so that it can <see cref="GoOn"/>.</summary>
        public BaseMode HangOn()
        {
            m_hangOn = true;
            return this;
        }

        /// <summary>Plays another preset on what was kept, with settings of its own.</summary>
        public BaseMode GoOn(string agile)
        {
            if (!m_hangOn)
                throw new InvalidOperationException("调用过HangOn后才能调用GoOn!");
            (agileName, m_goesOn, m_startTime, m_delay, m_timeScale, m_sound) = (agile, true, Time.Now, 0, 1, "");
            (m_settings, m_startSettings, m_onStart, m_onTrigger, m_onAll, m_triggers, m_hasPath, m_repeat) = (null, null, null, null, null, null, false, false);
            (m_onSingle, m_onSingle1) = (null, null);
            m_timeActions.Clear();
            return this;
        }

        /// <summary>Plays, and ends when that is over.</summary>
        public Task WaitComplete()
        {
            var over = new TaskCompletionSource();
            m_onAll += over.SetResult;
            Play();
            return over.Task;
        }

        /// <summary>Seconds until the end of the preset. Motion without end counts only until it begins.</summary>
        public float GetDuration() => Seconds * m_timeScale + m_delay;

        private protected void SetPreset(string agile) => agileName = agile;

        float Seconds => AgileDB.Instance?.GetAgile(agileName)?.datas.Sum(static step => step.GetMaxTime(skiploop: true)) ?? 0;

        public void Play()
        {
            if (m_hangOn && !m_goesOn)
                throw new InvalidOperationException($"Agile:{agileName}已经被挂起!必须通过GoOn方法驱动调用!");
            if (m_delay > 0)
                s_waiting.Add(this);
            else
                PlayNow();
        }

        internal void PlayNow()
        {
            if (string.IsNullOrWhiteSpace(agileName) || GetAgile() is not { } player)
            {
                if (m_delay <= 0)   // a window may close while its parts still wait for their turn
                    GameDebug.LogError("Agile", agileName + " UIAgileObject not found!");
                s_over.Enqueue(Complete);
                return;
            }
            if (m_sound.Length > 0)
                GameAudioManager.PlaySound(m_sound);
            if (m_onStart != null)
            {
                Listeners.Tell(m_onStart, player.Object, static (listener, target) => listener(target), nameof(AgileManager));
                m_onStart = null;
                player = GetAgile() ?? player;   // it may have another target now
            }
            if (m_repeat)
                player.EnableRepeat();
            bool ready = player.MakeReady();   // else it goes on with what it plays
            player.OnAllComplete(Complete);
            if (ready)
            {
                player.SetTimeScale(m_timeScale);
                m_settings?.Invoke(player);
                m_startSettings?.Invoke(player);
                player.Object.SetActive(true);
                player.Play(agileName);
            }
            AddTimeActions(player.Object);
        }

        void AddTimeActions(SceneObject target)
        {
            float end = Seconds;
            foreach ((float time, Action<SceneObject> action, Func<bool>? condition) in m_timeActions)
            {
                if (time > end)
                    GameDebug.LogError("Agile", $"TimeAction设置错误,总播放时长:{end}s, 设置时长:{time}s");
                AddTimeAction(Math.Min(time, end) * m_timeScale, action, target, condition);
            }
        }

        internal void Complete()
        {
            m_hangOn = m_goesOn = false;
            Listeners.Tell(m_onAll, nameof(AgileManager));
            if (!m_hangOn)
                Release();
        }

        /// <summary>Whether the callback of the start runs, or is still to come.</summary>
        private protected bool IsBeforeStart => m_onStart != null;

        /// <summary>What plays the preset, the same each time; null when it is gone.</summary>
        private protected abstract UIAgileObject? GetAgile();

        /// <summary>Gives back what was taken for the play.</summary>
        private protected virtual void Release() { }
    }
}
