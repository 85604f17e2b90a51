namespace Pebblewick;

/// <summary>
/// Plays recorded motion with a delay and a word at the end. An object has one such play: a new one takes the place of the old,
/// which then never reports. A clip that is nowhere to be found ends at once.
/// </summary>
public static partial class AnimationExtensions
{
    const float FramesPerSecond = 60;

    static readonly Dictionary<SceneObject, AnimationItem> s_plays = [];
    static readonly Queue<AnimationItem> s_ended = [];

    /// <summary>The plays of this frame, since they may start others.</summary>
    static readonly List<AnimationItem> s_now = [];

    /// <summary>A play of a clip of the player or of the loaded bundles; it begins with <see cref="AnimationItem.Start"/>.</summary>
    public static AnimationItem CustomPlay(this ClipPlayer animation, string clipName)
    {
        Clip? clip = animation.Find(clipName);
        if (clip == null)
            GameDebug.LogError("Animation", "not found " + clipName);
        return new(animation, clip);
    }

    /// <summary>Forgets the play without a word; the clip itself goes on.</summary>
    public static void ClearPlayCallback(this ClipPlayer animation) => s_plays.Remove(animation.Object);

    /// <summary>Shows the first moment of a clip and leaves it there.</summary>
    public static void ResetAnimation(this ClipPlayer target, string name)
    {
        if (name.Length == 0)
            return;
        if (target.Find(name) == null)
            GameDebug.LogError("ResetAnimation", "Can't find <Animation> name " + name);
        else
            target.Pose(name, 0);
    }

    /// <summary>Shows a frame of a clip, of 60 a second, and leaves it there.</summary>
    public static void SetToFrame(this ClipPlayer target, string name, int frame)
    {
        float seconds = frame / FramesPerSecond;
        if (name.Length > 0 && target.Find(name)?.Length < seconds)
            GameDebug.LogError("Animation", "Current Clip's length is shorter than frame time!");
        target.SetToTime(name, seconds);
    }

    public static void SetToEnd(this ClipPlayer target, string name) => target.SetToTime(name, float.PositiveInfinity);

    /// <summary>Shows a moment of a clip and leaves it there. One that the player lacks changes nothing.</summary>
    public static void SetToTime(this ClipPlayer target, string name, float time)
    {
        if (name.Length > 0 && target.Find(name) != null)
            target.Pose(name, time);
    }

    /// <summary>Seconds into a clip; 0 when it doesn't play.</summary>
    public static float GetTime(this ClipPlayer target, string name) => target.IsPlaying(name) ? target.Position : 0;

    /// <summary>Makes its clips this many times as long.</summary>
    public static void SetTimeScale(this ClipPlayer target, float timeScale) => target.Speed = 1 / timeScale;

    /// <summary>Lets equal clips on many objects move in step.</summary>
    public static void SyncPlayTime(this ClipPlayer target) => target.Position = Time.Now;

    /// <summary>For every frame. Ends are told one frame after the clip has run its length.</summary>
    public static void Update()
    {
        while (s_ended.TryDequeue(out AnimationItem? item))
            item.Complete();
        s_now.Clear();
        s_now.AddRange(s_plays.Values);
        foreach (AnimationItem item in s_now)
        {
            if (s_plays.GetValueOrDefault(item.Target) == item && item.IsOver() && s_plays.GetValueOrDefault(item.Target) == item)
            {
                s_plays.Remove(item.Target);
                s_ended.Enqueue(item);
            }
        }
    }
}
