using System.Globalization;
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.Engine.Desktop;

namespace Pebblewick.Desktop;

/// <summary>Plays the game by lines of text, through the same door as a player's hand.</summary>
sealed class Script(GameWindow window)
{
    const float Patience = 60;
    const int DragSteps = 12;

    static readonly Vector2 s_design = new(1080, 2400);

    /// <exception cref="UsageException">A line is not understood, or waits for what never comes.</exception>
    public async Task Play(string[] lines)
    {
        foreach (string line in lines)
        {
            string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            switch (words)
            {
                case []:
                    break;
                case ["tap", var x, var y]:
                    await Drag(Point(x, y), Point(x, y), steps: 1);
                    break;
                case ["drag", var x, var y, var toX, var toY]:
                    await Drag(Point(x, y), Point(toX, toY), DragSteps);
                    break;
                case ["wait", var seconds]:
                    await Wait.Seconds(Number(seconds));
                    break;
                case ["until", var name]:
                    await Until(name);
                    break;
                case ["shot", var file]:
                    await window.SavePicture(file);
                    break;
                default:
                    throw new UsageException($"The script line \"{line}\" is not understood.");
            }
        }
    }

    static async Task Until(string name)
    {
        float start = Time.Now;
        await Wait.Until(() => SceneObject.FindActive(name) != null || Time.Now - start > Patience);
        if (SceneObject.FindActive(name) == null)
            throw new UsageException($"In {Patience} s there came no active \"{name}\".");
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
    Vector2 Point(string x, string y)
    {
        Vector2 screen = new(window.Device.ScreenWidth, window.Device.ScreenHeight);
        float scale = Math.Min(screen.X / s_design.X, screen.Y / s_design.Y);
        return screen / 2 + (new Vector2(Number(x), Number(y)) - s_design / 2) * scale;
    }

    static float Number(string word) =>
        float.TryParse(word, CultureInfo.InvariantCulture, out float number) ? number : throw new UsageException($"\"{word}\" is not a number.");
}
