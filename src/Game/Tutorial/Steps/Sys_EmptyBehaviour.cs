namespace Pebblewick;

/// <summary>Stands for no step.</summary>
public sealed class Sys_EmptyBehaviour : FtueStep
{
    public static readonly Sys_EmptyBehaviour Empty = new();

    public override void Execute(Action goOn) => throw new NotSupportedException("This step only stands for no step.");
}
