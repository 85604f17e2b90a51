namespace Pebblewick.Engine;

/// <summary>Plays named clips on its object and those below, one at a time.</summary>
public sealed class ClipPlayer : Component
{
    readonly List<ClipTarget> m_targets = [];
    readonly List<(ClipTrack Track, ClipTarget Target)> m_tracks = [];
    Clip? m_playing, m_bound;
    Action? m_done;
    float m_position;
    int m_playedIn;

    /// <summary>Whether the runner moves it on.</summary>
    internal bool InRunner;

    public List<Clip> Clips = [];

    /// <summary>Played on its own when the object is switched on, if <see cref="AutoPlay"/> says so.</summary>
    public Clip? Default;

    public bool AutoPlay = true;

    /// <summary>Speed of all clips; below 0 they run backwards.</summary>
    public float Speed = 1;

    /// <summary>The name of the clip that plays now, or nothing.</summary>
    public string Playing => m_playing?.Name ?? "";

    /// <summary>Seconds into the playing clip. Past its end, one that loops has begun again.</summary>
    [NotCopied]
    public float Position
    {
        get => m_position;
        set
        {
            if (m_playing != null)
                Show(value);
        }
    }

    /// <summary>A clip of this player, or one of the open bundles, which it then keeps. No name means the default.</summary>
    public Clip? Find(string? name)
    {
        if (string.IsNullOrEmpty(name))
            return Default;
        foreach (Clip clip in Clips)
        {
            if (clip.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
                return clip;
        }
        if (Default != null && Default.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
            return Default;
        Clip? found = Assets.Find<Clip>(name);
        if (found != null)
            Clips.Add(found);
        return found;
    }

    Clip? FindOrTell(string? name)
    {
        Clip? clip = Find(name);
        if (clip == null)
            Log.WarnOnce($"\"{Object.Name}\" has no clip \"{name}\".");
        return clip;
    }

    public bool IsPlaying(string? name = null) => m_playing != null && (name == null || m_playing.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Starts a clip from its beginning; the one that already plays goes on. False when there is none of that name.</summary>
    /// <param name="done">
    /// Called once: at the end of the clip, or in the next frame when it was stopped, gave way to another, is missing, or can't
    /// be seen.
    /// </param>
    public bool Play(string? name = null, Action? done = null)
    {
        Clip? clip = FindOrTell(name);
        if (clip == null || !ActiveAndEnabled)
        {
            if (clip != null)
                ShowEnd(clip);
            Host.Current.Clips.Tell(done);
            return clip != null;
        }
        if (m_playing == clip)
        {
            m_done += done;
            return true;
        }
        Stop();
        Bind(clip);
        (m_playing, m_done, m_playedIn) = (clip, done, Time.Frame);
        Host.Current.Clips.Add(this);
        Show(Speed < 0 ? clip.Length : 0);
        return true;
    }

    /// <summary>Leaves everything as it is now.</summary>
    public void Stop()
    {
        Host.Current.Clips.Tell(m_done);
        (m_playing, m_done, m_position) = (null, null, 0);
    }

    /// <summary>Shows a moment of a clip without playing it.</summary>
    public void Pose(string name, float seconds)
    {
        if (FindOrTell(name) is not { } clip)
            return;
        Stop();
        Pose(clip, Math.Clamp(seconds, 0, clip.Length));
    }

    protected internal override void OnEnable()
    {
        if (AutoPlay && Default != null)
            Play();
    }

    protected internal override void OnDisable()
    {
        Clip? hidden = m_playing;
        Stop();
        if (hidden != null)
            ShowEnd(hidden);
    }

    /// <summary>Shows the end of a clip. What nobody can watch is over at once.</summary>
    void ShowEnd(Clip clip)
    {
        if (!clip.Loop)
            Pose(clip, Speed < 0 ? 0 : clip.Length);
    }

    internal void Advance()
    {
        if (m_playing is not { } clip || m_playedIn == Time.Frame)
            return;
        Show(m_position + Time.Delta * Speed);
        bool ended = !clip.Loop && (Speed < 0 ? m_position <= 0 : m_position >= clip.Length);
        if (!ended || m_playing != clip)
            return;
        Action? done = m_done;
        (m_playing, m_done, m_position) = (null, null, 0);
        ClipRunner.End(done);
    }

    void Show(float position)
    {
        Clip clip = m_playing!;
        if (clip.Loop && clip.Length > 0)
            position -= MathF.Floor(position / clip.Length) * clip.Length;
        m_position = Math.Clamp(position, 0, clip.Length);
        Pose(clip, m_position);
    }

    void Pose(Clip clip, float position)
    {
        if (m_bound != clip)
            Bind(clip);
        // What a clip switches on may play another one.
        for (int i = 0; i < m_tracks.Count && m_bound == clip; i++)
        {
            if (!m_tracks[i].Target.Object.Destroyed)
                m_tracks[i].Track.Show(m_tracks[i].Target, position);
        }
    }

    void Bind(Clip clip)
    {
        m_bound = clip;
        m_tracks.Clear();
        foreach (ClipTrack track in clip.Tracks)
        {
            if ((track.Path == "." ? Object : Object.At(track.Path)) is { } item)
                m_tracks.Add((track, TargetOf(item)));
            else
                Log.WarnOnce($"\"{Object.Name}\" has no \"{track.Path}\" for the clip \"{clip.Name}\".");
        }
    }

    ClipTarget TargetOf(SceneObject item)
    {
        foreach (ClipTarget known in m_targets)
        {
            if (known.Object == item)
                return known;
        }
        m_targets.RemoveAll(static target => target.Object.Destroyed);
        var target = new ClipTarget(item);
        m_targets.Add(target);
        return target;
    }
}
