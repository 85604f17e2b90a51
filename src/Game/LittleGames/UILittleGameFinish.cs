namespace Pebblewick;

/// <summary>The player has collected all that there is in a little game.</summary>
public sealed class UILittleGameFinish : LittleGameFeast
{
    protected override string ContentOf(LittleGameTheme theme) => theme.GetFinishWindow();
}
