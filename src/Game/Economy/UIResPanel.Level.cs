namespace Pebblewick;

/// <summary>The bar of experience, which runs through all levels that were gained.</summary>
partial class UIResPanel
{
    /// <summary>From one share of the bar to another.</summary>
    /// <param name="endLevel">The level that is shown when it is over.</param>
    sealed class LevelChangeFillAnim(float duration, float startFill, float endFill, int endLevel)
    {
        float? m_startTime;

        public int EndLevel => endLevel;
        public float EndFill => endFill;

        /// <summary>How full the bar is now; null when the change is over.</summary>
        public float? FillNow()
        {
            m_startTime ??= Time.Now - Time.Delta;
            float elapsed = Time.Now - m_startTime.Value;
            return elapsed > duration ? null : float.Lerp(startFill, endFill, duration > 0 ? elapsed / duration : 1);
        }
    }

    readonly Queue<LevelChangeFillAnim> m_animQueue = [];
    LevelChangeFillAnim? m_curAnim;

    /// <summary>The level to which the bar goes, or went.</summary>
    int m_lastLevel;

    static float LevelShare() => Player.MergeExp / (float)(MergeLevelManager.Instance?.GetLevelExp(Player.MergeLevel) ?? 1);

    /// <summary>Lets the bar run to where the player is now. A full bar takes a second.</summary>
    void OnExpChange(object[] _)
    {
        float start = levelProgress.FillAmount;
        for (int level = m_lastLevel + 1; level <= Player.MergeLevel; level++, start = 0)
            m_animQueue.Enqueue(new(1 - start, start, 1, level));
        float share = LevelShare();
        m_animQueue.Enqueue(new(share - start, start, share, Player.MergeLevel));
        m_lastLevel = Player.MergeLevel;
    }

    void ProcessProgress()
    {
        if (m_curAnim == null)
        {
            m_animQueue.TryDequeue(out m_curAnim);
            return;
        }
        if (m_curAnim.FillNow() is { } fill)
        {
            levelProgress.FillAmount = fill;
            return;
        }
        levelText.Text = $"{m_curAnim.EndLevel}";
        levelProgress.FillAmount = m_curAnim.EndFill;
        m_curAnim = null;
    }
}
