using static Pebblewick.MapBundleSettingData;

namespace Pebblewick;

/// <summary>Fetches the bundles of maps that the player will soon reach.</summary>
public static class PreLoadBundleManager
{
    static readonly List<string> s_needPreLoadBundles = [];
    static bool s_init;

    /// <summary>Looks anew what is needed. From the first call on, so does every rise of the player's level.</summary>
    public static void CheckPreLoadBundles()
    {
        if (!s_init)
        {
            s_init = true;
            MessageCenter.AddListener(MessageName.ON_LEVEL_CHANGE, CheckPreLoadBundles);
            GameBundleManager.RegisterPreDownloadRule(static () => s_needPreLoadBundles);
        }
        s_needPreLoadBundles.Clear();
        foreach (PreLoadBundleItem item in MapBundleSettingData.Instance?.preLoadBundles ?? [])
        {
            if (!string.IsNullOrWhiteSpace(item.bundleName) && !GameBundleManager.ExistInLocal(item.bundleName) && Holds(item))
                s_needPreLoadBundles.Add(item.bundleName);
        }
        if (s_needPreLoadBundles.Count > 0)
            GameBundleManager.StartPreDownload("PreLoad");
    }

    static bool Holds(PreLoadBundleItem item)
    {
        if (!Enum.IsDefined(item.condition))
            GameDebug.LogError(nameof(PreLoadBundleManager), $"PreLoadBundleManager: Unknow condition: {item.condition}");
        return item.condition == PreLoadCondition.None || item.condition == PreLoadCondition.ByLevel && LocalUser.Current.MergeLevel >= item.level;
    }
}
