namespace Pebblewick;

partial class AnimationExtensions
{
    /// <summary>One play of a clip.</summary>
    public sealed class AnimationItem(ClipPlayer player, Clip? clip)
    {
        float m_delay, m_startTime;
        bool m_isPlaying;
        Action? m_onComplete;

        public AnimationItem SetDelay(float delay)
        {
            m_delay = delay;
            return this;
        }

        public AnimationItem OnComplete(Action onComplete)
        {
            m_onComplete = onComplete;
            return this;
        }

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
            if (m_isPlaying)
                return Time.Now >= m_startTime + (clip?.Length ?? 0);
            PlayClip();
            return false;
        }

        internal void Complete() => Listeners.Tell(m_onComplete, nameof(AnimationExtensions));

        void PlayClip()
        {
            m_isPlaying = true;
            player.Enabled = true;
            if (clip != null)
                player.Play(clip.Name);
        }
    }
}
