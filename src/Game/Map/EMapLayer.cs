namespace Pebblewick;

/// <summary>What lies over what on a map. Tables hold the numbers.</summary>
public enum EMapLayer
{
    DecoTerrain = 5,
    DecoBottom = 10,
    Ground = 20,
    GroundHighlight = 30,

    /// <summary>Stays where it was made.</summary>
    LockElement = 31,
    JungleCloud = 32,
    Cloud = 33,
    Building = 34,
    Element = 40,
    DecoCenter = 50,
    JungleCloudSub2 = 51,
    DecoTop = 60,
    MapUI = 70,
    FlyItem = 80,
}
