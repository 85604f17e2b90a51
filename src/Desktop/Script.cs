using System.Globalization;
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.Engine.Desktop;

namespace Pebblewick.Desktop;

/// <summary>Plays the game by lines of text, through the same door as a player's hand.</summary>
sealed class Script(GameWindow window)
{
    const float Patience = 30;

    /// <summary>Seconds for which an object stands still before it is touched. Windows take two quicker clicks for one.</summary>
    const float Rest = .35f;

    /// <summary>Seconds without a new window after which no more is expected.</summary>
    const float Quiet = 3;

    const int DragSteps = 12;

    /// <summary>More windows than ever open by themselves. One that asks again and again takes a choice.</summary>
    const int MostAnswers = 60;

    static readonly Vector2 s_design = new(1080, 2400);

    /// <exception cref="UsageException">A line is not understood, or waits for what never comes.</exception>
    public async Task Play(string[] lines)
    {
        foreach (string line in lines)
        {
            string[] words = line.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            switch (words)
            {
                case []:
                    break;
                case ["tap", .. var place] when await Points(place) is [var at]:
                    await Drag(at, at, steps: 1);
                    break;
                case ["drag", .. var places] when await Points(places) is [var from, var to]:
                    await Drag(from, to, DragSteps);
                    break;
                case ["back"]:
                    await Back();
                    break;
                case ["answer", "all"]:
                    await AnswerAll();
                    break;
                case ["develop", .. var command]:
                    Develop(string.Join(' ', command).Split(" = ", 2));
                    break;
                case ["wait", var seconds]:
                    await Wait.Seconds(Number(seconds));
                    break;
                case ["until", "no", var name]:
                    await Until(line, () => Aim.At(name).Count == 0);
                    break;
                case ["until", var name, .. var text]:
                    string shown = string.Join(' ', text);
                    await Until(line, () => Aim.At(name).Exists(item => shown.Length == 0 || item.Find<Label>(inactive: false)?.Text == shown));
                    break;
                case ["shot", _, ..]:
                    await window.SavePicture(line["shot".Length..].Trim());   // the path may have blanks
                    break;
                default:
                    throw new UsageException($"The script line \"{line}\" is not understood.");
            }
        }
    }

    /// <param name="command">The beginning of its name, and what is typed.</param>
    static void Develop(string[] command)
    {
        if (!GameApp.DevelopMode)
            throw new UsageException("\"develop\" needs a game in develop mode; README.md tells how to build one.");
        if (Array.Find(DevelopTable.All, known => known.Name.StartsWith(command[0], StringComparison.OrdinalIgnoreCase)) is not { } found)
            throw new UsageException($"The developers' panel can't do \"{command[0]}\".");
        found.Run(command is [_, var typed] ? typed : found.Input ?? "");
    }

    static async Task Until(string what, Func<bool> isSo)
    {
        float start = Time.Now;
        while (!isSo())
        {
            if (Time.Now - start > Patience)
                throw new UsageException($"\"{what}\" did not come true in {Patience} s. Open: {string.Join(", ", Open())}.");
            await Wait.Frame();
        }
    }

    static IEnumerable<string> Open() =>
        UIWindowManager.Instance?.GetUIWindows().Where(static window => window is { Activite: true }).Select(static window => window.Name) ?? [];

    async Task Back()
    {
        window.Touch(new(InputKind.KeyDown, Key: Key.Back));
        window.Touch(new(InputKind.KeyUp, Key: Key.Back));
        await Wait.Frame();
    }

    /// <summary>Closes whatever opens by itself, by the back key and by taps beside it, until nothing more comes.</summary>
    async Task AnswerAll()
    {
        Vector2 beside = Point(new(s_design.X / 2, 40));
        int answers = 0;
        for (float free = Time.Now; Time.Now - free < Quiet; await Wait.Frame())
        {
            if (!MapPopManager.IsAnythingOpen())
                continue;
            if (++answers > MostAnswers)
                throw new UsageException($"\"answer all\" can't close what is open: {string.Join(", ", Open())}.");
            await Back();
            await Wait.Seconds(Rest);
            if (MapPopManager.IsAnythingOpen())
                await Drag(beside, beside, steps: 1);
            await Wait.Seconds(Rest);
            free = Time.Now;
        }
    }

    /// <summary>Reads places: two numbers, or the name of an object. When a name comes again, it means another object.</summary>
    async Task<List<Vector2>> Points(string[] words)
    {
        List<Vector2> points = [];
        List<SceneObject> taken = [];
        for (int i = 0; i < words.Length; i++)
        {
            if (i + 1 < words.Length && float.TryParse(words[i], CultureInfo.InvariantCulture, out float x))
            {
                points.Add(Point(new(x, Number(words[++i]))));
                continue;
            }
            taken.Add(await AtRest(words[i], taken));
            points.Add(Aim.PointOf(taken[^1]));
        }
        return points;
    }

    /// <summary>Waits for an object to come and to stand still, since a tap would miss one that moves.</summary>
    static async Task<SceneObject> AtRest(string name, List<SceneObject> except)
    {
        SceneObject? item = null;
        Vector2 place = default;
        float since = 0;
        await Until(name, () =>
        {
            SceneObject? found = Aim.At(name).Find(found => !except.Contains(found));
            Vector2 point = found == null ? default : Aim.PointOf(found);
            if (found != item || point != place)
                (item, place, since) = (found, point, Time.Now);
            return item != null && Time.Now - since >= Rest;
        });
        return item!;
    }

    async Task Drag(Vector2 from, Vector2 to, int steps)
    {
        window.Touch(new(InputKind.FingerMove, Position: from));
        window.Touch(new(InputKind.FingerDown, Position: from));
        for (int i = 1; i <= steps; i++)
        {
            await Wait.Frame();
            window.Touch(new(InputKind.FingerMove, Position: Vector2.Lerp(from, to, i / (float)steps)));
        }
        window.Touch(new(InputKind.FingerUp, Position: to));
        await Wait.Frame();
    }

    /// <summary>The design stands in the middle of the window, as large as it fits.</summary>
    Vector2 Point(Vector2 place)
    {
        Vector2 screen = new(window.Device.ScreenWidth, window.Device.ScreenHeight);
        float scale = Math.Min(screen.X / s_design.X, screen.Y / s_design.Y);
        return screen / 2 + (place - s_design / 2) * scale;
    }

    static float Number(string word) =>
        float.TryParse(word, CultureInfo.InvariantCulture, out float number) ? number : throw new UsageException($"\"{word}\" is not a number.");
}
