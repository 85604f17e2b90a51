using Newtonsoft.Json;
using Pebblewick.Engine;

namespace Pebblewick.Window.Tests;

/// <summary>
/// Plays the game in its window as a player would. Each step waits for what a player would see, and fails when it doesn't come. The
/// pictures lie in artifacts/journey.
/// </summary>
public abstract class Journey : IDisposable
{
    static readonly string s_pictures = Directory.CreateDirectory(Path.Combine(Checkout(), "artifacts", "journey")).FullName;

    /// <summary>The save store is one for all tests of the process.</summary>
    static readonly Lock s_store = new();

    readonly string m_folder = Directory.CreateTempSubdirectory("pebblewick-").FullName;

    readonly FolderFiles m_files;

    protected Journey() => m_files = new(m_folder);

    public void Dispose()
    {
        Directory.Delete(m_folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    /// <summary>Starts the game for the first time, looks at the village, and closes it. All tutorials are over at the next start.</summary>
    protected void Begin(int level)
    {
        Play("""
            tap SkipBtn
            tap UILogin/BtnLogin
            until UIDialog/TextButtonBegin
            tap UIDialog/TextButtonBegin
            until UIDialog/m_textNameLeft Nell
            tap UIDialog/m_buttonSkip
            until no UIDialog
            wait 1
            """);
        SkipAhead();
        Change(() => DB.SetInt("MergeLevel", level));
    }

    /// <summary>To where others get in a day: shortly before the fifth level, and with almost no energy left.</summary>
    /// <returns>The energy that the fifth level brings.</returns>
    protected int SkipAhead()
    {
        Change(() =>
        {
            DB.SetIntArray("FtueFinishedList", [.. Enumerable.Range(1, 30)]);   // all tutorials are behind him
            DB.SetInt("MergeLevel", 4);
            DB.SetInt("MergeExp", Level(4).exp - 1);
            DB.SetInt("HeartCount", 1);
            DateTime full = DateTime.Now.AddSeconds((Energy - 1) * new HeartConfig().interval - 10);
            ArchiveLoader.Save("CountDownString", new JsonTemplate<CountDownManager.CountDownItem> { values = [new() { key = "HeartFullCountdown", endTime = full.Ticks }] });
        });
        return Level(4).rewards.Where(static reward => reward.type == MergeReward.RewardType.Heart).Sum(static reward => reward.count);
    }

    /// <summary>With which a player begins.</summary>
    protected static int Energy => Table<HeartConfig>("heartconfig").maxCount;

    protected static MergeLevel.LevelConfig Level(int level) => Table<MergeLevel>("mergelevel").levelConfigs[level - 1];

    static T Table<T>(string name) => JsonConvert.DeserializeObject<T>(File.ReadAllText(Path.Combine(Checkout(), "content", "datas", "gamedatas", name + ".json")))!;

    /// <summary>Changes the save between two starts.</summary>
    protected void Change(Action change)
    {
        lock (s_store)
        {
            DB.AppendRaw(SafeFile.Read(m_files, "save", static bytes => bytes)!);
            change();
            SafeFile.Write(m_files, "save", DB.LoadRawBytes());
        }
    }

    protected void Play(string script)
    {
        string file = Path.Combine(m_folder, "script.txt");
        File.WriteAllText(file, script.Replace("shot ", $"shot {s_pictures}/"));
        GameProcess.Play("--size", "540x1200", "--data", m_folder, "--play", file);
    }

    protected int Stored(string key) => (int)Stored<object>(key, 0);

    /// <summary>The item in each cell, and how it is locked.</summary>
    protected List<(int, int)> Board()
    {
        UserMergeData stored = GameSerialization.FromEngineJson<UserMergeData>(Stored(UserMergeData.TAG, ""))!;
        return [.. BoardGrid.Cells.Select(cell => stored[cell] is { } item ? (item.Id, item.lockLevel) : default)];
    }

    protected T Stored<T>(string key, T fallback) where T : class => SafeFile.Read(m_files, "save", bytes => DB.ReadFromRaw(bytes, key, fallback))!;

    static string Checkout()
    {
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Pebblewick.slnx")))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("The tests don't run in a checkout.");
        return folder;
    }
}
