using System.Numerics;
using Pebblewick.Engine;

namespace Pebblewick.TestHost;

/// <summary>
/// Somebody who starts the game for the first time and knows nothing of it: he does what a finger on the screen shows him, and otherwise
/// looks on for a while or taps anywhere.
/// </summary>
public sealed class Newcomer
{
    /// <summary>The lessons that everybody meets in the first hour, from the village to the producer that is held.</summary>
    static readonly int[] s_lessons = [.. Enumerable.Range(1, 9)];

    /// <summary>Comes when energy is gone, for which he may tap about for hours, and longer with what he finds in the shop.</summary>
    const int NoEnergy = 8;

    /// <summary>Hours after which somebody who only follows fingers must have met them.</summary>
    const double Limit = 3;

    /// <summary>Seconds for which he looks on: longer when the last look was worth it.</summary>
    const float Glance = .5f, Patience = 12;

    /// <summary>Frames in which he notices nothing. A finger rests for longer before it drags.</summary>
    const int Blink = 2;

    /// <summary>A finger that moves less, in pixels, holds something.</summary>
    const float Still = 5;

    readonly TestGame m_game;
    readonly Random m_dice;
    bool m_wasShown;

    Newcomer(TestGame game, int seed)
    {
        (m_game, m_dice) = (game, new(seed));
        game.Step = 1 / 15f;
        game.Host.FramesPerDrawing = TestGame.Unseen;
        Dice.Seed(seed);
    }

    /// <summary>Plays from the first start on until he has met all lessons.</summary>
    /// <param name="met">Takes each lesson with the minute in which it began.</param>
    public static void Learn(TestGame game, int seed, List<string> met)
    {
        var player = new Newcomer(game, seed);
        game.Host.Scene.Load("Opening");
        double start = game.Platform.Clock.RealTime;
        HashSet<int> known = [];
        while (known.Count < s_lessons.Length || FtueManager.Instance!.IsRunning)
        {
            player.Act();
            double minutes = (game.Platform.Clock.RealTime - start) / 60;
            foreach (int lesson in s_lessons)
            {
                if (FtueManager.Instance?.IsFinishedFTUE(lesson) != true || !known.Add(lesson))
                    continue;
                met.Add($"{lesson} at {minutes:0}");
            }
            if (known.Count == s_lessons.Length - 1 && !known.Contains(NoEnergy) && HeartManager.heartCount > 0 && !FtueManager.Instance!.IsRunning)
                HeartManager.UseHeart(nameof(Newcomer), HeartManager.heartCount, refresh: true);   // each time that he finds some
            if (game.ErrorLines is [var error, ..])
                throw new InvalidOperationException(error);
            if (minutes > Limit * 60)
                throw new InvalidOperationException($"He is stuck at {FtueManager.GetCurrentBehaviour().DumpLogic()} {UIWindowManager.Instance?.CurrentPop?.Name}, and has met {string.Join(", ", met)}.");
        }
    }

    void Act()
    {
        SceneObject? finger = Look(m_wasShown || m_dice.Next(4) == 0 ? Patience : Glance);
        m_wasShown = finger != null;
        if (finger == null)
            Tap(new(m_dice.Next(m_game.Platform.Device.ScreenWidth), m_dice.Next(m_game.Platform.Device.ScreenHeight)), isDouble: m_dice.Next(2) == 0);
        else if (finger.Name.StartsWith("FingerDrag", StringComparison.Ordinal))
            Drag(finger);
        else
            Tap(Aim.PointOf(finger), isDouble: finger.Name.StartsWith("FingerDouble", StringComparison.Ordinal));
    }

    /// <returns>A finger that taps, or has just begun to drag.</returns>
    SceneObject? Look(float seconds)
    {
        SceneObject? passing = Find("FingerDrag");
        for (float looked = 0; looked < seconds || passing != null; looked += m_game.Step * Blink)
        {
            for (int i = 0; i < Blink; i++)
            {
                m_game.Frame();
                if (passing is { ActiveInHierarchy: false })
                    passing = null;   // it comes again in a moment
            }
            if ((Find("FingerDoubleClick") ?? Find("FingerClick") ?? Find("FingerDrag")) is { } finger && finger != passing)
                return finger;
        }
        return null;
    }

    static SceneObject? Find(string name) => Aim.At(name).FirstOrDefault();

    void Tap(Vector2 at, bool isDouble)
    {
        m_game.Tap(at);
        if (isDouble)
            m_game.Tap(at);
    }

    void Drag(SceneObject finger)
    {
        Vector2 from = Aim.PointOf(finger), to = from;
        for (; finger.Transform.Alive() && finger.ActiveInHierarchy; m_game.Frame())
            to = Aim.PointOf(finger);
        if (Vector2.Distance(from, to) > Still)
        {
            m_game.Drag(from, to);
            return;
        }
        m_game.Press(from);
        m_game.Seconds(2);
        m_game.Release(from);
    }
}
