namespace Pebblewick;

/// <summary>
/// Lets producers take more energy for higher items, if the player wants it. It opens with a level of the player; from then on it is
/// on until he switches it off.
/// </summary>
public sealed class EnergyBoosterManager
{
    const string KEY_BOOSTER_OPEN = "EnergyBooster_Open", KEY_BOOSTER_POP = "EnergyBooster_Pop";

    static bool m_isActive, m_isDetected;

    bool m_isBoosterOpen;

    public EnergyBoosterManager()
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：EnergyBoosterManager");
        m_isBoosterOpen = DB.GetBool(KEY_BOOSTER_OPEN, true);
        DetectActive();
    }

    public static EnergyBoosterManager? Instance { get; private set; }

    /// <summary>Whether the player was reminded of it today.</summary>
    public static bool IsBoosterPop { get => DB.GetBool(KEY_BOOSTER_POP, true); set => DB.SetBool(KEY_BOOSTER_POP, value); }

    /// <summary>Whether producers take more energy now.</summary>
    public bool IsBoosterOpen
    {
        get => m_isActive && m_isBoosterOpen;
        set
        {
            m_isBoosterOpen = value;
            DB.SetBool(KEY_BOOSTER_OPEN, value);
            ShowOnBoard();
        }
    }

    /// <summary>Whether the player can switch it on.</summary>
    public static bool IsActive()
    {
        if (!m_isDetected)
            DetectActive();
        return m_isActive;
    }

    /// <summary>Looks whether the player is far enough. The first time it is explained to him.</summary>
    public static void DetectActive()
    {
        m_isDetected = true;
        m_isActive = ModuleSwitch.Instance.EnergyBooster.IsActive() && LocalUser.Current.MergeLevel >= EnergyBoosterSettingData.Instance.openLevel;
        if (!m_isActive || DB.HasKey(KEY_BOOSTER_OPEN))
            return;
        MapPopManager.Add("PopEnergyBoosterInfo")
            .SetCondition(static () => !DB.HasKey(KEY_BOOSTER_OPEN)   // it switches it on, and he may have switched it off meanwhile
                && GameBundleManager.HasLoaded("ui/ui_energybooster"))   // who rises by many levels at once is there first
            .SetPop(UIEnergyBoosterInfo.Open);
        MapPopManager.CheckPopWindow();
    }

    /// <summary>The player has risen. When it begins, the board shows so at once, with the button that switches it off: the window that explains it waits on the map.</summary>
    public static void OnLevelUp()
    {
        bool wasActive = m_isActive;
        DetectActive();
        if (m_isActive != wasActive)
            ShowOnBoard();
    }

    /// <summary>Begins a new day, on which the player may be reminded once more.</summary>
    public static void PerDayLogic() => IsBoosterPop = false;

    /// <summary>Whether to remind the player that he has switched it off.</summary>
    public bool NeedPopWindow() => m_isActive && !IsBoosterPop && !m_isBoosterOpen;

    /// <summary>The factor on the energy.</summary>
    public int GetEnergy() => EnergyBoosterSettingData.Instance.energy;

    /// <summary>The level that a product gets.</summary>
    public int GetMergeLevel(int groupId, int level) =>
        Math.Min(level + EnergyBoosterSettingData.Instance.level, MergeDataManager.Instance!.GetGroupMaxLevel(groupId));

    public void Unload() => Instance = null;

    static void ShowOnBoard()
    {
        MergeLogic.Instance?.RefreshArea();
        UIMergeTop.Current?.RefreshEnergyBooster();
    }
}
