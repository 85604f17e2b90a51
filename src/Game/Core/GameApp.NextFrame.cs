using System.Collections;

namespace Pebblewick;

/// <summary>What waits for its place in the frame.</summary>
partial class GameApp
{
    static readonly List<Action> s_nextFrame = [];
    static readonly List<IEnumerator> s_routines = [];

    /// <summary>Runs an action at the start of the next frame. What it defers itself still runs in the same one, so it can't be used to come back every frame.</summary>
    public static void ExecNextFrame(Action callback) => s_nextFrame.Add(callback);

    /// <summary>Starts a routine at the end of this frame.</summary>
    public static void StartRoutineWork(IEnumerator routine) => s_routines.Add(routine);

    /// <summary>Ends a routine, or keeps it from starting.</summary>
    public static void StopRoutineWork(IEnumerator? routine)
    {
        if (routine == null)
            return;
        s_routines.Remove(routine);
        s_loader.StopRoutine(routine);
    }

    /// <summary>Whether it still waits for its start.</summary>
    public static bool IsRoutineWork(IEnumerator routine) => s_routines.Contains(routine);

    static void RunNextFrameActions()
    {
        for (int i = 0; i < s_nextFrame.Count; i++)
        {
            try
            {
                s_nextFrame[i]();
            }
            catch (Exception error)
            {
                GameDebug.LogError("GameApp", $"Next frame: {error}");
            }
        }
        s_nextFrame.Clear();
    }

    static void StartRoutines()
    {
        // What a first step queues belongs to the next frame.
        for (int left = s_routines.Count; left > 0 && s_routines.Count > 0; left--)
        {
            IEnumerator routine = s_routines[0];
            s_routines.RemoveAt(0);
            s_loader.StartRoutine(routine);
        }
    }
}
