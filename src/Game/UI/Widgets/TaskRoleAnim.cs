namespace Pebblewick;

/// <summary>The person on an order, who waits for things, is glad when they are there, and takes them.</summary>
public sealed class TaskRoleAnim : Component
{
    [Names("clip")] public string idle = "", canCollect = "", collect = "";

    /// <summary>Plays a clip. One that already plays goes on.</summary>
    public void PlayAnim(string clip) => Object.Get<ClipPlayer>()?.Play(clip);
}
