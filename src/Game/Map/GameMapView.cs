namespace Pebblewick;

/// <summary>The map as it is seen: until there is one, the village of the start.</summary>
public sealed class GameMapView
{
    readonly SceneObject? m_village = SceneObject.FindActive("Scenery");

    /// <summary>The camera looks at one building.</summary>
    public bool m_isFocusBuilding;

    public void ShowMapView() => m_village?.SetActive(true);
    public void HideMapView() => m_village?.SetActive(false);
}
