namespace Pebblewick;

/// <summary>Where the player is.</summary>
partial class LocalUser
{
    /// <summary>The map on which the game begins the next time.</summary>
    public int LastViewMapId { get => DB.GetInt("LastViewMapId", FirstMapId); set => DB.SetInt("LastViewMapId", value); }

    /// <summary>A map that has opened and was not seen yet; 0 for none.</summary>
    public int NewMapId { get => DB.GetInt("NewMapId"); set => DB.SetInt("NewMapId", value); }

    /// <summary>The last building of a map is done, but the player hasn't left that map yet: he may not have seen how its story ends.</summary>
    public bool AwaitsEndOfStory { get => DB.GetInt("AwaitsEndOfStory") != 0; set => DB.SetInt("AwaitsEndOfStory", value ? 1 : 0); }

    static int FirstMapId => GameMapSettingData.Instance.activeMaps[0];

    /// <summary>Back to the first map, when another one can't be shown.</summary>
    public void GoToFirstMap() => LastViewMapId = FirstMapId;

    void LoadMaps()
    {
        GameMapLogic.TryUnlockAddedMap();
        if (NewMapId != 0 && !AwaitsEndOfStory)
            LastViewMapId = NewMapId;
        if (!GameMapSettingData.Instance.activeMaps.Contains(LastViewMapId))
            GoToFirstMap();
    }
}
