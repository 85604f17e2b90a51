namespace Pebblewick;

partial class AgileManager
{
    /// <summary>A preset on its way. It plays once.</summary>
    public abstract class BaseMode(string agileName)
    {
        readonly float m_startTime = Time.Now;
        readonly List<(float Time, Action<SceneObject> Action, Func<bool>? Condition)> m_timeActions = [];
        Action<UIAgileObject>? m_settings;
        Action<SceneObject>? m_onStart;
        Action? m_onAll;
        float m_delay, m_timeScale = 1;
        string m_sound = "";
        bool m_hasPath, m_repeat;

        internal bool IsDue => Time.Now > m_startTime + m_delay;

        /// <summary>From one place in the world to another.</summary>
        public virtual BaseMode MoveFromTo(Vector3 from, Vector3 to) => SetPath(from, to);

        /// <summary>The same between two points of the screen.</summary>
        public BaseMode MoveFromToByScreen(Vector2 from, Vector2 to) =>
            SetPath(agileCamera!.ScreenToWorld(new(from, 0)), agileCamera.ScreenToWorld(new(to, 0)));

        BaseMode SetPath(Vector3 from, Vector3 to)
        {
            if (m_hasPath)
                throw new InvalidOperationException("FromTo只能调用一次！");
            m_hasPath = true;
            return Ask(player => player.MoveFromTo(from, to));
        }

        public virtual BaseMode ThenMoveTo(Vector3 to) =>
            m_hasPath ? Ask(player => player.ThenMoveTo(to)) : throw new InvalidOperationException("调用FromTo后才能调用ThenTo");

        public BaseMode ScaleFromTo(Vector3 from, Vector3 to) => Ask(player => player.ScaleFromTo(from, to));

        /// <param name="targetRotate">In degrees.</param>
        public BaseMode RotateTo(Vector3 targetRotate) => Ask(player => player.RotateFromTo(default, targetRotate));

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
        public BaseMode OpenStartTrigger() => Ask(static player => player.OpenStartTrigger());

        /// <summary>Opens a group of presets that begin when this one is over.</summary>
        public BaseMode OpenEndTrigger() => Ask(static player => player.OpenEndTrigger());

        /// <summary>Adds a preset to the group that was opened last.</summary>
        /// <param name="isMain">Its object goes on with the groups that are left.</param>
        public BaseMode SetTriggers(string triggerAgile, SceneObject? triggerObj, bool isMain) =>
            Ask(player => player.SetTrigger(new(triggerAgile, triggerObj, isMain)));

        /// <summary>Told once, when the first step is over.</summary>
        public BaseMode OnSubItemComplete(Action<int> callback) => Ask(player => player.OnSubItemComplete(callback));

        private protected BaseMode Ask(Action<UIAgileObject> setting)
        {
            m_settings += setting;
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

        /// <summary>It may take the place of what still plays on the object.</summary>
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

        /// <summary>Seconds until the end of the preset. Motion without end counts only until it begins.</summary>
        public float GetDuration() => Seconds * m_timeScale + m_delay;

        float Seconds => AgileDB.Instance?.GetAgile(agileName)?.datas.Sum(static step => step.GetMaxTime(skiploop: true)) ?? 0;

        public void Play()
        {
            if (m_delay > 0)
                s_waiting.Add(this);
            else
                PlayNow();
        }

        internal void PlayNow()
        {
            if (string.IsNullOrWhiteSpace(agileName) || GetAgile() is not { } player)
            {
                GameDebug.LogError("Agile", agileName + " UIAgileObject not found!");
                s_over.Enqueue(Complete);
                return;
            }
            if (m_sound.Length > 0)
                GameAudioManager.PlaySound(m_sound);
            Listeners.Tell(m_onStart, player.Object, static (listener, target) => listener(target), nameof(AgileManager));
            if (m_repeat)
                player.EnableRepeat();
            bool ready = player.MakeReady();   // else it goes on with what it plays
            player.OnAllComplete(Complete);
            if (ready)
            {
                player.SetTimeScale(m_timeScale);
                m_settings?.Invoke(player);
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
                s_timeActions.Add(new(Time.Now + Math.Min(time, end) * m_timeScale, action, target, condition));
            }
        }

        void Complete()
        {
            Listeners.Tell(m_onAll, nameof(AgileManager));
            Release();
        }

        /// <summary>What plays the preset; null when it is gone.</summary>
        private protected abstract UIAgileObject? GetAgile();

        /// <summary>Gives back what was taken for the play.</summary>
        private protected virtual void Release() { }
    }
}
