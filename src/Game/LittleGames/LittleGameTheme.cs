namespace Pebblewick;

/// <summary>How a little game looks.</summary>
public sealed class LittleGameTheme
{
    public string GetLockIcon(int lockLevel) => "grid_lock_" + lockLevel;
}
