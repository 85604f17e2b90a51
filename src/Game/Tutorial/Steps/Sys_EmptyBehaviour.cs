namespace Pebblewick;

/// <summary>Stands for no step.</summary>
public sealed class Sys_EmptyBehaviour : FtueManager.IFtueBehaviour
{
    public static readonly Sys_EmptyBehaviour Empty = new();
}
