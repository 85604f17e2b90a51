namespace Pebblewick;

/// <summary>Gives the cells of a grid another size where the screen is wide.</summary>
public sealed class AdaptationWideCells : AdaptationBase
{
    public Vector2 cell;

    Vector2 m_own;

    protected override void DoAwake() => m_own = Object.Get<GridLayout>()!.Cell;
    protected override void WhenScreenChange() => Object.Get<GridLayout>()!.Cell = Screen.IsWide ? cell : m_own;
}
