/*
 * Asks each registered rule, in order of registration, which bundles to fetch, and starts a
 * request for each under the caller's group.
 */
namespace Pebblewick;

/// <summary>Fetches bundles before they are needed.</summary>
partial class GameBundleManager
{
    static readonly List<Func<IReadOnlyList<string>>> s_downloadRules = [];

    /// <param name="rule">Answers the bundles that should be fetched now.</param>
    public static void RegisterPreDownloadRule(Func<IReadOnlyList<string>> rule) => s_downloadRules.Add(rule);

    public static void StartPreDownload(string group)
    {
        // Counting by index lets a rule register another while it runs; the new one is asked in
        // the same pass.
        for (int i = 0; i < s_downloadRules.Count; i++)
        {
            IReadOnlyList<string> bundles = s_downloadRules[i]();
            if (bundles.Count > 0)
                GameDebug.Log(Tag, $"<color=red>PreDownload rule{i + 1} {bundles.Count} bundle to download</color>");
            foreach (string bundle in bundles)
                DownloadBundle(bundle).SetGroup(group).Start();
        }
    }
}
