namespace Pebblewick;

/// <summary>The ways from a cell to those around it.</summary>
public enum TDirection
{
    None = -2, EDir_InSitu,
    EDir_Up, EDir_Right, EDir_Down, EDir_Left,
    EDir_RightUp, EDir_RightDown, EDir_LeftDown, EDir_LeftUp,
}
