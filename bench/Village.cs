using Pebblewick.Engine;

namespace Pebblewick.Bench;

/// <summary>The first map with all its zones open, seen from as far away as players can go.</summary>
static class Village
{
    const int Level = 60;

    /// <summary>Seconds until the camera rests.</summary>
    public const float Calm = 3;

    /// <summary>Seconds of the game after which something waits for ever.</summary>
    const float Patience = 60;

    const float Step = .1f;

    /// <param name="run">Lets so many seconds of the game pass.</param>
    public static void Open(Action<float> run)
    {
        ComponentKinds.Register(typeof(GameApp).Assembly);
        Host.Current.Scene.Load("Start");
        Await(run, "the login", static () => UIWindowManager.Instance?.IsActive<UILogin>() == true);
        (LocalUser.Current.MergeLevel, LocalUser.Current.CloseFTUE) = (Level, true);
        Aim.At("UILogin/BtnLogin")[0].Get<Button>()!.Click();
        Await(run, "the map", static () => GameApp.Instance!.CurentState is MapState { IsComplete: true });
        CloseWindows(run);
        GameMapLogic.Instance!.mapView.ZoomCamera(float.MaxValue, 0, null);
        run(Calm);
    }

    /// <summary>Until no other comes by itself.</summary>
    public static void CloseWindows(Action<float> run)
    {
        float quiet = 0;
        Await(run, "the end of all that greets the player", () => (quiet = CloseWindow() || !GameApp.Instance!.CanControl() ? 0 : quiet + Step) >= Calm);
    }

    /// <summary>Says whether there was one. Talks hold up the game until they are over, and rewards until they are taken.</summary>
    public static bool CloseWindow()
    {
        if (Aim.At("UIDialog/m_buttonSkip") is [var skip, ..])
            skip.Get<Button>()!.Click();
        else if (Aim.At("UINewItem/Board") is [var rewards, ..])
            rewards.Get<Button>()!.Click();
        else if (Windows.CurrentPop is { } window)
            window.TriggerBackKey();
        else
            return false;
        return true;
    }

    public static void Await(Action<float> run, string what, Func<bool> isThere)
    {
        for (float passed = 0; !isThere(); passed += Step)
        {
            if (passed > Patience)
                throw new TimeoutException($"Waited {Patience} seconds of the game for {what}. Pop-up: {Windows.CurrentPop?.GetType().Name ?? "none"}.");
            run(Step);
        }
    }
}
