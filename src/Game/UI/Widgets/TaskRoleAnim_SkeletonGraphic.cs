namespace Pebblewick;

/// <summary>A person on an order who is made of bones.</summary>
public sealed class TaskRoleAnim_SkeletonGraphic : TaskRoleAnim
{
    public override void PlayAnim(string clip, bool loop = true) => Object.Get<SkeletonGraphic>()?.SetAnimation(clip, loop);
}
