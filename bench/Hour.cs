using System.Globalization;
using Pebblewick.Engine;
using Pebblewick.Engine.Desktop;

namespace Pebblewick.Bench;

/// <summary>Plays the whole game in its window, round after round in real time, and tells each minute how much memory it holds and held at most.</summary>
static class Hour
{
    const int Level = 60, Merges = 12, Tiles = 30;

    /// <summary>Between two rounds the calendar goes on, so that each little game and each ranking has its turn.</summary>
    const int DaysInRound = 4;

    /// <summary>Seconds for which a window is looked at.</summary>
    const float Look = 1;

    /// <summary>Seconds between two looks at the memory. Pictures on their way to the GPU take much of it for a moment.</summary>
    const float LookAtMemory = .5f;

    /// <summary>Some windows have nothing to show, and don't hear the back key.</summary>
    const int Tries = 6;

    /// <summary>Seconds after which something that doesn't come is told and left.</summary>
    const float Patience = 20;

    static string s_doing = "";

    public static void Play(int minutes, (int, int) size)
    {
        string data = Directory.CreateTempSubdirectory("pebblewick").FullName;
        using (var window = new GameWindow(new WindowSetup(size, data, Meanwhile: MergeLoader.Prepare)))
        {
            var host = new Host(window);
            host.Scene.Load("Start");
            double start = Time.Real;
            Task end = Wait.Until(() => Time.Real - start > minutes * 60);
            Watch(end).Forget(nameof(Hour));
            Play(end).Forget(nameof(Hour));
            window.Run(host, end);
        }
        Directory.Delete(data, recursive: true);
    }

    static async Task Watch(Task end)
    {
        Console.WriteLine("min   MB  of it managed  objects  doing, and the most that it held meanwhile");
        double start = Time.Real;
        (long Memory, string Doing) most = default;
        for (int minute = 0; !end.IsCompleted; await Wait.Seconds(LookAtMemory))
        {
            long now = Memory();
            if (now > most.Memory)
                most = (now, s_doing);
            if (Time.Real - start < minute * 60)
                continue;
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{minute++,3} {now >> 20,4} {GC.GetTotalMemory(false) >> 20,11} {Host.Current.Scene.Roots.Sum(Count),8}  {s_doing}; {most.Memory >> 20} {most.Doing}"));
            most = default;
        }
    }

    /// <summary>This process's share of the machine's memory, in bytes.</summary>
    static long Memory() => File.Exists("/proc/self/smaps_rollup")
        ? long.Parse(File.ReadLines("/proc/self/smaps_rollup").First(static line => line.StartsWith("Pss:", StringComparison.Ordinal)).Split(' ', StringSplitOptions.RemoveEmptyEntries)[1], CultureInfo.InvariantCulture) << 10
        : Environment.WorkingSet;

    static int Count(SceneObject item)
    {
        int count = 1;
        for (int i = 0; i < item.Transform.Count; i++)
            count += Count(item.Transform[i].Object);
        return count;
    }

    static async Task Play(Task end)
    {
        await Until(static () => UIWindowManager.Instance?.IsActive<UILogin>() == true);
        (LocalUser.Current.MergeLevel, LocalUser.Current.CloseFTUE, GameApp.DevelopMode) = (Level, true, true);
        GameDebug.CloseLog = true;
        Aim.At("UILogin/BtnLogin")[0].Get<Button>()!.Click();
        await Until(IsOnMap);
        for (int round = 1; !end.IsCompleted; round++)
        {
            foreach (int map in GameMapSettingData.Instance.activeMaps)
            {
                await Do($"round {round}, map {map}", () => Develop("Map: go to", $"{map}"));
                await Until(IsOnMap);
                await CloseWindows();
                await Visit(Entry.Place.MapLeft, Entry.Place.MapRight, Entry.Place.MapBottom);
                await PlayBoard();
            }
            await PlayLittleGame();
            await PlayTiles();
            foreach (DevelopCommand window in DevelopTable.All.Where(static command => command.Name.StartsWith("Open UI", StringComparison.Ordinal)))
                await Open($"round {round}, {window.Name}", window);
            await Do("the next days", () => Develop("Time: skip days", $"{DaysInRound}"));
        }
    }

    static bool IsOnMap() => GameApp.Instance!.CurentState is MapState { IsComplete: true } && SceneObject.FindActive("UILoading(Clone)") == null;

    public static void Develop(string command, string value = "") => DevelopTable.All.First(known => known.Name.StartsWith(command, StringComparison.Ordinal)).Run(value);

    /// <summary>Without what they are about, some windows can't be closed. No player has them behind all that he opens later.</summary>
    static async Task Open(string what, DevelopCommand command)
    {
        UIWindowManager.UIWindow[] before = [.. OpenWindows()];
        await Do(what, () => command.Run(""));
        foreach (UIWindowManager.UIWindow left in OpenWindows().Except(before).ToArray())
            Neighbours.Run(what, left.DestoryWindow);
    }

    /// <summary>The bar of a little game counts, too: nobody has it open outside of the game.</summary>
    static IEnumerable<UIWindowManager.UIWindow> OpenWindows() => UIWindowManager.Instance!.GetUIWindows().Where(static window => window.Activite && (!window.IsHud || window is LittleGameMenu));

    /// <summary>Looks for a while at what comes of it, and closes it. Windows that are about something special may have nothing to show.</summary>
    static async Task Do(string what, Action act)
    {
        s_doing = what;
        Neighbours.Run(what, act);
        await Wait.Seconds(Look);
        await CloseWindows();
    }

    static async Task CloseWindows()
    {
        bool wasOpen = true;
        for (int tries = 0; wasOpen && tries < Tries; tries++, await Wait.Seconds(.4f))
        {
            if (!Neighbours.Run(s_doing, () => wasOpen = Village.CloseWindow()))
                break;
        }
        Windows.ClosePop();
        if (UIWindowManager.Instance!.IsActive<UIJigsawPuzzle>())
            Windows.Hide<UIJigsawPuzzle>();   // no pop-up, and nobody has it open behind all that he opens later
    }

    static async Task Visit(params Entry.Place[] places)
    {
        foreach (Entry entry in places.SelectMany(Features.Entries).Where(static entry => entry.IsShown()).ToArray())
        {
            // Those of little games lead away from here.
            if (entry.Template != "LittleItem" && entry.Template != "BuildItem")
                await Do($"entry {entry.Name} {entry.Icon?.Invoke()}", entry.Open);
        }
    }

    static async Task PlayBoard()
    {
        s_doing = "the board";
        MergeLogic board = MergeLogic.Instance!;
        board.ShowMergeArea();
        if (!await Until(static () => MergeLogic.Instance is { IsPlaying: true, IsMoving: false }))
            return;
        FullBoard.Fill(board);
        DebugSwitch.Instance.AutoMergeOpen = true;
        await Wait.Seconds(Merges);
        DebugSwitch.Instance.AutoMergeOpen = false;
        await Do("an order", static () => Develop("Order: complete", "1"));
        await Visit(Entry.Place.Board);
        await Do("the bag", static () => Windows.Pop<UIItemBag>());
        board.HideMergeArea(showHud: true, null);
        await Until(static () => HudManager.Instance is { IsShowOver: true });
    }

    static async Task PlayLittleGame()
    {
        if (LittleGameManager.Instance?.GameCtrl is not { } game)
            return;
        s_doing = $"the little game {game.Name}";
        game.EnterGame();
        await Until(static () => LittleMergeLogic.Instance is { IsPlaying: true });
        await CloseWindows();
        DebugSwitch.Instance.AutoMergeOpen = true;
        await Wait.Seconds(Merges);
        DebugSwitch.Instance.AutoMergeOpen = false;
        LittleGameCtrl.ExitGame();
        await Until(static () => HudManager.Instance is { IsShowOver: true });
    }

    static async Task PlayTiles()
    {
        s_doing = "the tiles";
        Develop("Tile coins: add", "100");
        if (!TileMatchManager.Instance!.EnterGame())
            return;
        await Until(static () => TavroLogic.Instance is { IsPlaying: true });
        for (int i = 0; i < Tiles && TavroLogic.Instance is { IsPlaying: true } stage; i++)
        {
            RunningStage part = stage.RunningData.CurrentData;
            stage.Take(part.Places().First(part.IsClickAbleBlock));
            await Wait.Seconds(.3f);
        }
        await CloseWindows();
        if (TileMatchManager.Instance.IsPlaying)
            TileMatchManager.Instance.ExitGame();
        await Until(static () => MergeLogic.Instance is { IsPlaying: true, IsMoving: false });
        MergeLogic.Instance!.HideMergeArea(showHud: true, null);
        await Until(static () => HudManager.Instance is { IsShowOver: true });
    }

    /// <returns>Whether it came.</returns>
    static async Task<bool> Until(Func<bool> isThere)
    {
        for (float start = Time.Now; !isThere(); await Wait.Frame())
        {
            if (Time.Now - start < Patience)
                continue;
            Console.WriteLine($"Waited in vain after {s_doing}.");
            return false;
        }
        return true;
    }
}
