namespace Pebblewick;

partial class AnimationExtensions
{
    /// <summary>One play of a clip.</summary>
    public sealed class AnimationItem(ClipPlayer player, Clip? clip)
    {
        float m_delay, m_startTime, m_targetTime;
        bool m_isPlaying;
        Action? m_onStart, m_onTimeAction, m_onComplete;

        internal SceneObject Target { get; } = player.Object;

        public AnimationItem SetDelay(float delay)
        {
            m_delay = delay;
            return this;
        }

        public AnimationItem OnStart(Action onStart)
        {
            m_onStart = onStart;
            return this;
        }

        /// <param name="targetTime">Seconds into the clip.</param>
        public AnimationItem OnTimeAction(float targetTime, Action onTimeAction)
        {
            if (targetTime > clip?.Length)
                throw new ArgumentOutOfRangeException(nameof(targetTime), "targetTime is out of range!");
            (m_targetTime, m_onTimeAction) = (targetTime, onTimeAction);
            return this;
        }

        public AnimationItem OnComplete(Action onComplete)
        {
            m_onComplete = onComplete;
            return this;
        }

        /// <summary>Whether the clip has begun.</summary>
        public bool IsPlaying() => m_isPlaying;

        /// <summary>When it begins, and when it has run its length, on the clock of the game.</summary>
        public float GetStartTime() => m_startTime;

        /// <inheritdoc cref="GetStartTime"/>
        public float GetCompleteTime() => m_startTime + (clip?.Length ?? 0);

        /// <summary>When the action on the way is due; -1 without one that is still to come.</summary>
        public float GetTimeActionTime() => m_onTimeAction == null ? -1 : m_startTime + m_targetTime;

        public void Start()
        {
            m_startTime = Time.Now + m_delay;
            if (m_delay > 0)
                player.Enabled = false;
            else
                PlayClip();
            s_plays[player.Object] = this;
        }

        /// <summary>Starts the clip when its time has come, and tells when it has run its length or its player is gone.</summary>
        internal bool IsOver()
        {
            if (player.Destroyed)
                return true;
            if (Time.Now < m_startTime)
                return false;
            if (!m_isPlaying)
            {
                PlayClip();
                return false;
            }
            if (Time.Now >= m_startTime + m_targetTime)
                Tell(ref m_onTimeAction);
            return Time.Now >= GetCompleteTime();
        }

        internal void Complete() => Tell(ref m_onComplete);

        void PlayClip()
        {
            m_isPlaying = true;
            player.Enabled = true;
            if (clip != null)
                player.Play(clip.Name);
            Tell(ref m_onStart);
        }

        static void Tell(ref Action? callback)
        {
            Action? told = callback;
            callback = null;
            Listeners.Tell(told, nameof(AnimationExtensions));
        }
    }
}
