namespace Pebblewick;

/// <summary>What holds for the whole game.</summary>
public static partial class GlobalVars
{
    /// <summary>The roots of the board and of the tile match, far from each other.</summary>
    public static SceneObject? mergeRoot, matchRoot;

    /// <summary>The cameras that see the board, the windows and the tile match.</summary>
    public static Camera? cameraGame, cameraUI, cameraMatch;

    /// <summary>Where windows stand, and below them what belongs to the map.</summary>
    public static SceneObject? uiPopUpRenderNode, uiNormalRenderNode;

    /// <summary>The name under which advertisers know a machine, and whether they may ask for it. A desktop has none.</summary>
    public static string GetIDFA() => "";

    public static bool GetIDFAState() => false;

    /// <summary>The board has renewed its baskets today.</summary>
    public static bool ResetContainerBagPerDay
    {
        get => DB.GetBool("ResetContainerBagPerDay");
        set => DB.SetBool("ResetContainerBagPerDay", value);
    }
}
