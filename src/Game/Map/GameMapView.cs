namespace Pebblewick;

/// <summary>The map as it is seen.</summary>
public sealed class GameMapView
{
    /// <summary>The camera looks at one building.</summary>
    public bool m_isFocusBuilding;

    public void ShowMapView() { }
    public void HideMapView() { }
}
