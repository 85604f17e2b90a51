/*
 * Starts the program as a process of its own and judges it by its output, exit code, saves and
 * pictures. Each test has a temporary folder for the saves, which Dispose deletes. Some tests give
 * the program a script to play, others let a shell start it, send it signals or spoil its files.
 * Those that need Linux return at once elsewhere. Where the program refuses to run, the tests
 * expect exit code 2 and a message among the errors.
 */
using SkiaSharp;

namespace Pebblewick.Window.Tests;

/// <summary>Starts the program as a player does and looks at its window.</summary>
public sealed class ProgramTests : IDisposable
{
    const int Width = 540, Height = 1200;

    /// <summary>
    /// The space in the name puts one into every path that the program and the shell scripts are
    /// given.
    /// </summary>
    readonly string m_folder = Directory.CreateTempSubdirectory("pebble wick-").FullName;

    public void Dispose() => Directory.Delete(m_folder, recursive: true);

    [WindowFact]
    public void The_game_opens_a_window_and_gets_to_its_first_state()
    {
        string shot = Path.Combine(m_folder, "window.png"), script = Path.Combine(m_folder, "script.txt");
        File.WriteAllLines(script, ["tap SkipBtn", "until UILogin", "wait 2", $"shot {shot}"]);
        string told = GameProcess.Play("--size", $"{Width}x{Height}", "--data", m_folder, "--play", script);
        Assert.Contains("<StartState>---", told);
        Assert.Contains("ChangeFlow:Complete", told);

        using var picture = SKBitmap.Decode(shot);
        Assert.Equal((Width, Height), (picture.Width, picture.Height));
        var colours = picture.Pixels.CountBy(colour => colour).ToList();
        // Catches a window that opens but shows little: it needs more than 2000 colours, and none
        // may fill a quarter of it, which is 162000 pixels.
        Assert.True(colours.Count > 2000, $"The window shows only {colours.Count} colours.");
        Assert.True(colours.Max(colour => colour.Value) < Width * Height / 4, "Much of the window is empty.");
    }

    /// <summary>Scripts touch the game behind the point where the mouse comes in.</summary>
    [WindowFact]
    public void A_click_of_the_mouse_starts_the_game()
    {
        if (!OperatingSystem.IsLinux())
            return;
        // RealHands finds its window by size alone, so this one must differ from those of the
        // other tests.
        const int width = 450, height = 1000;
        string script = Path.Combine(m_folder, "script.txt");
        // After the first tap the script only waits. The login screen goes away through the real
        // clicks or not at all.
        File.WriteAllLines(script, ["tap SkipBtn", "until UILogin", "until no UILogin"]);
        Task<string> game = Task.Run(() => GameProcess.Play("--size", $"{width}x{height}", "--data", m_folder, "--draw", GameProcess.Unseen, "--play", script));
        using var hands = new RealHands();
        // Clicks every half second until the program ends, as nothing tells when the login screen
        // is ready. Before the window is there, a click does nothing.
        while (!game.Wait(500))
            hands.Click(width, height);
        game.GetAwaiter().GetResult();
    }

    /// <param name="signal">TERM comes from the system, HUP from a terminal that is closed.</param>
    /// <param name="blocked">A file that can't be written. The window closes all the same, since nobody would answer a question.</param>
    [WindowTheory]
    [InlineData("TERM", "other")]
    [InlineData("HUP", "save.new")]
    public void A_system_that_ends_the_program_closes_the_window(string signal, string blocked)
    {
        if (!OperatingSystem.IsLinux())
            return;
        // The script takes the program as $0, the folder as $1, the signal as $2 and the blocked
        // file as $3. The link points into a folder that doesn't exist, so writing through it
        // fails. It is made only after the start, and the last wait passes on the exit code of the
        // game.
        const string script = """dotnet "$0" --size 270x600 --data "$1" > "$1/told" & until grep -q StartState "$1/told"; do sleep .1; done; ln -s /no/folder "$1/$3"; kill -$2 $!; wait $!""";
        // Where the tests were started to outlive their terminal, they and all their programs ignore HUP.
        GameProcess.Run("env", $"--default-signal={signal}", "sh", "-c", script, GameProcess.Program, m_folder, signal, blocked);
        Assert.True(File.Exists(Path.Combine(m_folder, "save")));
    }

    /// <summary>
    /// The variable makes Mesa report OpenGL 2.1, less than the 3.3 that the message has to name.
    /// </summary>
    [WindowFact]
    public void A_machine_without_the_graphics_that_it_takes_is_told_so()
    {
        if (!OperatingSystem.IsLinux())
            return;
        (int code, _, string errors) = GameProcess.Start("env", "MESA_GL_VERSION_OVERRIDE=2.1", "dotnet", GameProcess.Program, "--data", m_folder, "--shot", Path.Combine(m_folder, "window.png"));
        Assert.Equal(2, code);
        Assert.Contains("OpenGL 3.3", errors);
    }

    [WindowFact]
    public void A_game_whose_content_is_damaged_is_told_so()
    {
        if (!OperatingSystem.IsLinux())
            return;
        // Builds a second game folder out of links. The content folder must be made before them:
        // ln can't put a link in its place, so the zeros go into a file of this test and not into
        // the real content. With exec the program's exit code becomes that of the shell.
        const string script = """
            mkdir -p "$1/game/content"; ln -s "$(dirname "$0")"/* "$1/game" 2> /dev/null; rm "$1/game/Pebblewick.dll"; cp "$0" "$1/game"
            head -c 1000 /dev/zero > "$1/game/content/resources"; exec dotnet "$1/game/Pebblewick.dll" --data "$1" --shot "$1/window.png"
            """;
        (int code, _, string errors) = GameProcess.Start("sh", "-c", script, GameProcess.Program, m_folder);
        Assert.Equal(2, code);
        Assert.Contains("install it again", errors);
    }

    /// <summary>
    /// The first game runs in the background and writes to a file, while the two later starts must
    /// each end with success. The loop gives the link up to ten seconds to arrive before the game
    /// is ended and its output printed.
    /// </summary>
    [WindowFact]
    public void A_second_start_and_a_link_reach_the_game_that_is_open()
    {
        if (!OperatingSystem.IsLinux())
            return;
        // The saves lie where the system says, as they do when a page starts the game.
        const string script = """
            export XDG_DATA_HOME="$1"; dotnet "$0" > "$1/told" & until grep -q StartState "$1/told"; do sleep .1; done
            dotnet "$0" || exit 1
            dotnet "$0" "qvgamesupport-default://back?token=secret" || exit 1
            for i in $(seq 100); do grep -q "Deep Link" "$1/told" && break; sleep .1; done; kill -TERM $!; wait $!; cat "$1/told"
            """;
        string told = GameProcess.Run("sh", "-c", script, GameProcess.Program, m_folder);
        // The link is logged without its query, so the token stays out of the output.
        Assert.Contains("qvgamesupport-default://back\n", told);
        // Two pieces mean that the words occur once.
        Assert.Equal(2, told.Split("Deep Link").Length);   // a mere start brings none
        Assert.DoesNotContain("secret", told);
    }

    [WindowFact]
    public void A_second_game_with_the_same_saves_does_not_open()
    {
        // An open game holds this file, so holding it without sharing is enough to pass for one.
        using var first = new FileStream(Path.Combine(m_folder, "open"), FileMode.Create, FileAccess.ReadWrite, FileShare.None);
        (int code, _, string errors) = GameProcess.Start("dotnet", GameProcess.Program, "--data", m_folder, "--shot", Path.Combine(m_folder, "window.png"));
        Assert.Equal(2, code);
        Assert.Contains("open already", errors);
    }
}
