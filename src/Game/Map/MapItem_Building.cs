using System.Globalization;
using static Pebblewick.MapBuildingConfig;

namespace Pebblewick;

/// <summary>A building on the map: what it looks like, costs and brings. How it grows stands in a file of its own.</summary>
public sealed partial class MapItem_Building
{
    /// <summary>Shown as long as something besides stars is missing.</summary>
    const float AlmostAll = .99f;

    const int Works = 3;

    readonly BuildingManager m_manager;
    readonly MapItem_Deco m_item;
    readonly BuildingConfig m_config;

    /// <summary>What it looks like at each level.</summary>
    readonly SceneObject?[] m_levels;

    /// <summary>What lies ready for the next look: the more, the more of its steps are paid.</summary>
    readonly SceneObject?[] m_works;

    readonly MapUI_BuildingTip m_ui;
    int m_currentLevel, m_currentIndex;

    public MapItem_Building(BuildingManager manager, MapItem_Deco item, BuildingConfig config)
    {
        (m_manager, m_item, m_config) = (manager, item, config);
        if (manager.GetArchive(config.id) is { } saved)
        {
            m_currentLevel = Math.Min(saved.level, config.levels.Count);
            m_currentIndex = Math.Min(saved.index, Math.Max(0, GetBuildTimes() - 1));   // an update may have joined steps
        }
        m_levels = [.. Enumerable.Range(0, config.levels.Count + 1).Select(level => item.Object!.Find($"level{level}"))];
        m_works = [.. Enumerable.Range(1, Works).Select(number => item.Object!.Find($"work{number}"))];
        if (item.Object!.Get<MapItemEventTrigger>() is { } trigger)
            trigger.OnFingerTap += OnFingerTab;
        m_ui = new(this);
        RefreshView();
    }

    static GameMapLogic Map => GameMapLogic.Instance!;
    static MaterialItemManager Materials => MaterialItemManager.Instance!;

    public void RefreshView()
    {
        for (int level = 0; level < m_levels.Length; level++)
            m_levels[level]?.SetActive(level == m_currentLevel);
        int works = (int)MathF.Ceiling(GetBuildTimeProgress() * Works);
        for (int number = 0; number < Works; number++)
            m_works[number]?.SetActive(number < works);
        m_ui.Refresh();
    }

    /// <summary>Shows the building as it was when the player came, until <see cref="RefreshView"/>.</summary>
    public void ShowFirstLook()
    {
        for (int level = 0; level < m_levels.Length; level++)
            m_levels[level]?.SetActive(level == 0);
    }

    public void Destroy() => m_ui.Destroy();

    void OnFingerTab(Finger finger)
    {
        if (!IsLocked())
            PopBuildingWindow();
        else if (m_manager.GetConfig(Map.GetBuildingBefore(m_config.id)) is { } first)
            Windows.Refuse(string.Format(CultureInfo.InvariantCulture, LocalizationManager.GetLocalizationStr("UI_BuildingLocked"), LocalizationManager.GetLocalizationStr(first.name)));
    }

    public void PopBuildingWindow()
    {
        if (!EventStateManager.HasState(EventStateManager.EventState.LockMapEvent))
            Map.mapView.ShowBuildingInfo(this);
    }

    /// <summary>Keeps the tip out of sight while the way to the building is shown.</summary>
    public void LockUI() => m_ui.LockUI();

    public void UnlockUI() => m_ui.UnlockUI();

    public int GetId() => m_config.id;
    public int GetZoneID() => m_item.config.zoneId;
    public int GetLevel() => m_currentLevel;

    /// <summary>Whether at least one step of the building is built.</summary>
    public bool HasBegun => m_manager.GetArchive(m_config.id) != null;

    public bool IsLocked() => Map.IsBuildingLocked(m_config.id);
    public bool IsFinish() => m_currentLevel >= m_config.levels.Count;

    /// <summary>"Bakery(2/4)".</summary>
    public string GetItemName() => string.Create(CultureInfo.InvariantCulture, $"{LocalizationManager.GetLocalizationStr(m_config.name)}({m_currentLevel + 1}/{m_config.levels.Count + 1})");

    /// <summary>What the next step costs.</summary>
    public List<CostItem> GetCostItems() => IsFinish() ? [] : m_config.levels[m_currentLevel].costs.ElementAtOrDefault(m_currentIndex)?.items ?? [];

    public CostItem? GetCostItem(int index)
    {
        List<CostItem> costs = GetCostItems();
        return index < costs.Count ? costs[index] : null;
    }

    /// <summary>The stars that the next step costs.</summary>
    public int GetCoin() => GetCostItem(0)?.count ?? 0;

    static int Owned(CostItem cost) => cost.type == CostType.Coin ? LocalUser.Current.Star : Math.Max(0, Materials.GetMaterialCount(cost.itemId));

    public bool IsEnoughCost(int index) => GetCostItem(index) is { } cost && Owned(cost) >= cost.count;

    public bool IsEnoughCost()
    {
        foreach (CostItem cost in GetCostItems())
        {
            if (Owned(cost) < cost.count)
                return false;
        }
        return true;
    }

    /// <summary>Whether the player has the stars for the next step, but not the materials.</summary>
    public bool OnlyNeedMaterial() => !IsEnoughCost() && IsEnoughCost(0);

    /// <summary>How much of the next step the player can pay, from 0 to 1.</summary>
    public float GetCoinProgress()
    {
        int price = GetCoin(), stars = LocalUser.Current.Star;
        return stars < price ? (float)stars / price : IsEnoughCost() ? 1 : AlmostAll;
    }

    public string GetCoinProgressStr() => string.Create(CultureInfo.InvariantCulture, $"{MathF.Round(GetCoinProgress() * 100)}%");

    public string GetCostIcon(int index) => GetCostItem(index) is { itemId: > 0 and var item } ? MergeDataManager.Instance!.GetItemIcon(item) : "";

    public string GetCostStr(int index) => GetCostItem(index) switch
    {
        null => "",
        { type: CostType.Coin, count: var count } => count.ToString(CultureInfo.InvariantCulture),
        { } cost => string.Create(CultureInfo.InvariantCulture, $"<color={(Owned(cost) < cost.count ? "red" : "green")}>{Owned(cost)}</color>/{cost.count}"),
    };

    public float GetCostProgress(int index) => GetCostItem(index) is { } cost ? Math.Min(1, (float)Owned(cost) / cost.count) : 0;

    /// <summary>Steps of the current level.</summary>
    public int GetBuildTimes() => IsFinish() ? 0 : m_config.levels[m_currentLevel].costs.Count;

    public float GetBuildTimeProgress() => GetBuildTimes() is > 0 and var steps ? (float)m_currentIndex / steps : 0;
    public string GetBuildTimeProgressStr() => StepText(m_currentIndex, GetBuildTimes());

    static string StepText(int step, int steps) => string.Create(CultureInfo.InvariantCulture, $"{step} /{steps}");

    /// <summary>The rewards for the current level.</summary>
    public List<MergeReward> GetRewardItems() => IsFinish() ? [] : m_config.levels[m_currentLevel].rewards;

    public bool HasDialog() => DialogManager.Instance?.HasBuildingDialog(m_config.id) == true;

    /// <summary>Where the building's tip and panel stand.</summary>
    public Vector2 GetUIPosition() => PlaceOf(m_item, m_levels[m_currentLevel]);

    public Vector2 GetFoot() => m_item.GetMapPosition();

    /// <summary>The child "UIPosition" of a look, on the map.</summary>
    internal static Vector2 PlaceOf(MapItem_Deco item, SceneObject? look)
    {
        if (look?.Find("UIPosition") is not { } anchor || item.Object!.Transform.Parent is not { } layer)
            return item.GetMapPosition();
        Vector3 place = layer.ToLocal(anchor.Transform.Position);
        return new(place.X, place.Y);
    }

    public float GetZoom() => Map.mapView.FitZoom(m_config.zoom);
}
