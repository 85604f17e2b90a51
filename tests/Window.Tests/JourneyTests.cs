using Pebblewick.Engine;

namespace Pebblewick.Window.Tests;

/// <summary>
/// Plays the game in its window as a player would, from the first start on. Each step waits for what a player would see, and fails when
/// it doesn't come. The pictures lie in artifacts/journey.
/// </summary>
public sealed class JourneyTests : IDisposable
{
    const int Milk = 501;

    static readonly string s_pictures = Directory.CreateDirectory(Path.Combine(Checkout(), "artifacts", "journey")).FullName;

    readonly string m_folder = Directory.CreateTempSubdirectory("pebblewick-").FullName;

    public void Dispose() => Directory.Delete(m_folder, recursive: true);

    [WindowFact]
    public void A_player_gets_on_and_finds_everything_again()
    {
        Play("""
            tap SkipBtn
            tap UILogin/BtnLogin
            until UIResPanel/TextHeartCount 100
            drag fruit_0 fruit_0
            until UIMergeBottom/TextItemName Strawberry
            shot 1-merged.png

            tap UIMergeTop/ButtonCollect
            until no fruit_1
            until UIResPanel/TextStarCount 5
            shot 2-served.png

            drag dairy_0 dairy_0
            tap basket_3
            tap basket_3
            until UIResPanel/TextHeartCount 99
            shot 3-produced.png
            """);
        Assert.Equal((99, 5, 3), (Stored("HeartCount"), Stored("UserStar"), Stored("MergeExp")));
        List<int?> board = Board();
        Assert.Contains(Milk, board);

        Play("""
            tap UILogin/BtnLogin
            until dairy_1
            until UIResPanel/TextStarCount 5
            shot 4-again.png
            """);
        Assert.Equal(board, Board());
    }

    void Play(string script)
    {
        string file = Path.Combine(m_folder, "script.txt");
        File.WriteAllText(file, script.Replace("shot ", $"shot {s_pictures}/"));
        GameProcess.Play("--size", "540x1200", "--data", m_folder, "--play", file);
    }

    int Stored(string key) => (int)Stored<object>(key, 0);

    /// <summary>What lies in each cell.</summary>
    List<int?> Board()
    {
        UserMergeData stored = GameSerialization.FromEngineJson<UserMergeData>(Stored(UserMergeData.TAG, ""))!;
        return [.. MergeLogic.Cells.Select(cell => stored[cell]?.Id)];
    }

    T Stored<T>(string key, T fallback) where T : class => SafeFile.Read(new FolderFiles(m_folder), "save", bytes => DB.ReadFromRaw(bytes, key, fallback))!;

    static string Checkout()
    {
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Pebblewick.slnx")))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("The tests don't run in a checkout.");
        return folder;
    }
}
