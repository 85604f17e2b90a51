namespace Pebblewick;

/// <summary>Where the player is.</summary>
partial class LocalUser
{
    /// <summary>The map on which the game begins the next time.</summary>
    public int LastViewMapId { get => DB.GetInt("LastViewMapId", FirstMapId); set => DB.SetInt("LastViewMapId", value); }

    /// <summary>A map that has opened and was not seen yet; 0 for none.</summary>
    public int NewMapId { get => DB.GetInt("NewMapId"); set => DB.SetInt("NewMapId", value); }

    static int FirstMapId => GameMapSettingData.Instance.activeMaps[0];

    /// <summary>Back to the first map, when another one can't be shown.</summary>
    public void GoToFirstMap() => LastViewMapId = FirstMapId;

    void LoadMaps()
    {
        GameMapLogic.TryUnlockAddedMap();
        if (NewMapId != 0)
            LastViewMapId = NewMapId;
        if (!GameMapSettingData.Instance.activeMaps.Contains(LastViewMapId))
            GoToFirstMap();
    }
}
