namespace Pebblewick.Engine;

/// <summary>Moves all clips on.</summary>
sealed class ClipRunner
{
    readonly List<ClipPlayer> m_playing = [];
    List<Action> m_ended = [], m_telling = [];

    internal void Add(ClipPlayer player)
    {
        if (player.InRunner)
            return;
        player.InRunner = true;
        m_playing.Add(player);
    }

    /// <summary>Calls this in the next frame, for a clip that came to no end of its own.</summary>
    internal void Tell(Action? done)
    {
        if (done != null)
            m_ended.Add(done);
    }

    internal void Update()
    {
        (m_ended, m_telling) = (m_telling, m_ended);
        foreach (Action done in m_telling)
            End(done);
        m_telling.Clear();

        int count = m_playing.Count, left = 0;   // what starts meanwhile goes on from the next frame
        for (int i = 0; i < count; i++)
        {
            ClipPlayer player = m_playing[i];
            HookRunner.Guard(player, static player => ((ClipPlayer)player).Advance());
            player.InRunner = player.IsPlaying();
            if (player.InRunner)
                m_playing[left++] = player;
        }
        m_playing.RemoveRange(left, count - left);
    }

    internal static void End(Action? done) => Listeners.Tell(done, "The end of a clip");
}
