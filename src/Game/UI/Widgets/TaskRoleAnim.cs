namespace Pebblewick;

/// <summary>The person on an order, who waits for things, is glad when they are there, and takes them.</summary>
public class TaskRoleAnim : Component
{
    [Names("clip")] public string idle = "", canCollect = "", collect = "";

    /// <summary>Plays a clip. One that already plays goes on.</summary>
    /// <param name="loop">For figures of bones; other clips say themselves whether they begin anew.</param>
    public virtual void PlayAnim(string clip, bool loop = true) => Object.Get<ClipPlayer>()?.Play(clip);
}
