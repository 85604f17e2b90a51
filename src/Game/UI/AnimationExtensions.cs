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

    /// <summary>A play of a clip of the player or of the loaded bundles; it begins with <see cref="AnimationItem.Start"/>.</summary>
    public static AnimationItem CustomPlay(this ClipPlayer animation, string clipName)
    {
        if (animation.FindOrLoad(clipName) is { } clip)
            return new(animation, clipName, clip.Length);
        GameDebug.LogError("Animation", "not found " + clipName);
        return new(animation, clipName, 0);
    }

    /// <summary>Forgets the play without a word; the clip itself goes on.</summary>
    public static void ClearPlayCallback(this ClipPlayer animation) => s_plays.Remove(animation.Object);

    /// <summary>Shows the first moment of a clip and leaves it there.</summary>
    public static void ResetAnimation(this ClipPlayer target, string name)
    {
        if (name.Length > 0 && target.FindOrLoad(name) == null)
            GameDebug.LogError("ResetAnimation", "Can't find <Animation> name " + name);
        target.SetToTime(name, 0);
    }

    /// <summary>Shows a frame of a clip, of 60 a second, and leaves it there.</summary>
    public static void SetToFrame(this ClipPlayer target, string name, int frame)
    {
        float seconds = frame / FramesPerSecond;
        if (target.Find(name)?.Length < seconds)
            GameDebug.LogError("Animation", "Current Clip's length is shorter than frame time!");
        target.SetToTime(name, seconds);
    }

    /// <summary>Lets equal clips on many objects move in step.</summary>
    public static void SyncPlayTime(this ClipPlayer target) => target.Position = Time.Now;

    /// <summary>For every frame. Ends are told one frame after the clip has run its length.</summary>
    public static void Update()
    {
        while (s_ended.TryDequeue(out AnimationItem? item))
            item.Complete();
        foreach ((SceneObject target, AnimationItem item) in s_plays)
        {
            if (item.IsOver())
            {
                s_plays.Remove(target);
                s_ended.Enqueue(item);
            }
        }
    }

    static void SetToTime(this ClipPlayer target, string name, float seconds)
    {
        if (target.Find(name) == null)
            return;
        target.Stop();
        target.Pose(name, seconds);
    }

    static Clip? FindOrLoad(this ClipPlayer player, string name)
    {
        if (player.Find(name) is { } known)
            return known;
        Clip? clip = GameBundleManager.GetAsset<Clip>(name);
        if (clip != null)
            player.Clips.Add(clip);
        return clip;
    }
}
