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

    /// <summary>What the first start leaves behind: the game looks at the village, and is closed. Played once for all tests that begin later.</summary>
    static readonly Lazy<(string Name, byte[] Bytes)[]> s_begun = new(static () =>
    {
        string folder = Directory.CreateTempSubdirectory("pebblewick-").FullName;
        Play(folder, """
            tap SkipBtn
            tap UILogin/BtnLogin
            until UIDialog/TextButtonBegin
            tap UIDialog/TextButtonBegin
            until UIDialog/m_textNameLeft Nell
            tap UIDialog/m_buttonSkip
            until no UIDialog
            wait 1
            """);
        var files = new FolderFiles(folder);
        (string, byte[])[] left = [.. files.List("").Select(name => (name, files.Read(name)))];
        Directory.Delete(folder, recursive: true);
        return left;
    });

    /// <summary>The save store is one for all tests of the process.</summary>
    static readonly Lock s_store = new();

    /// <summary>Journeys go by the clock of the machine. One over midnight would meet another calendar, and windows of the new day.</summary>
    static readonly TimeSpan s_longest = TimeSpan.FromMinutes(5);

    readonly string m_folder = Directory.CreateTempSubdirectory("pebblewick-").FullName;

    readonly FolderFiles m_files;

    protected Journey()
    {
        m_files = new(m_folder);
        TimeSpan dayLeft = DateTime.Today.AddDays(1) - DateTime.Now;
        if (dayLeft < s_longest)
            Thread.Sleep(dayLeft + TimeSpan.FromSeconds(1));
    }

    public void Dispose()
    {
        Directory.Delete(m_folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    /// <summary>Goes on after the first start, with all tutorials over.</summary>
    protected void Begin(int level)
    {
        foreach ((string name, byte[] bytes) in s_begun.Value)
            m_files.Write(name, bytes);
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
            DateTime full = DateTime.Now.AddSeconds((Energy - 1) * new HeartConfig().interval - 1);
            DateTime next = DateTime.Now.AddHours(1);   // none comes back while a slow machine plays
            ArchiveLoader.Save("CountDownString", new JsonTemplate<CountDownManager.CountDownItem>
            {
                values = [new() { key = "HeartFullCountdown", endTime = full.Ticks }, new() { key = "HeartCountdown", endTime = next.Ticks }],
            });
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

    protected void Play(string script) => Play(m_folder, script);

    static void Play(string folder, string script)
    {
        string file = Path.Combine(folder, "script.txt");
        File.WriteAllText(file, script.Replace("shot ", $"shot {s_pictures}/"));
        GameProcess.Play("--size", "540x1200", "--data", folder, "--draw", GameProcess.Unseen, "--play", file);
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
