namespace Pebblewick.Engine;

/// <summary>Recorded motion: tracks of keys for the properties of an object and those below it.</summary>
public sealed class Clip : Asset
{
    public float Length { get; init; }
    public bool Loop { get; init; }
}

/// <summary>Plays named clips on its object and those below.</summary>
public sealed class ClipPlayer : Component
{
    public List<Clip> Clips = [];

    /// <summary>Played on its own when the object is switched on, if <see cref="AutoPlay"/> says so.</summary>
    public Clip? Default;

    public bool AutoPlay = true;

    /// <summary>Speed of all clips.</summary>
    public float Speed = 1;

    [NotCopied] public string Playing => throw new NotImplementedException();

    /// <summary>Seconds into the playing clip.</summary>
    [NotCopied] public float Position { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public Clip? Find(string name) => throw new NotImplementedException();

    public bool IsPlaying(string? name = null) => throw new NotImplementedException();

    /// <summary>Starts a clip from its beginning; the one that already plays goes on. False when there is none of that name.</summary>
    public bool Play(string? name = null) => throw new NotImplementedException();

    public void Stop() => throw new NotImplementedException();

    /// <summary>Shows a moment of a clip without playing it.</summary>
    public void Pose(string name, float seconds) => throw new NotImplementedException();
}

sealed class ClipRunner
{
    internal void Update() { }
}
