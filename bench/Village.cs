using Pebblewick.Engine;

namespace Pebblewick.Bench;

/// <summary>The first map with all its zones open, seen from as far away as players can go.</summary>
static class Village
{
    const int Level = 60;

    /// <summary>Seconds until the camera rests.</summary>
    const float Calm = 3;

    /// <param name="run">Lets so many seconds of the game pass.</param>
    public static void Open(Action<float> run)
    {
        ComponentKinds.Register(typeof(GameApp).Assembly);
        Host.Current.Scene.Load("Start");
        while (UIWindowManager.Instance?.IsActive<UILogin>() != true)
            run(.1f);
        (LocalUser.Current.MergeLevel, LocalUser.Current.CloseFTUE) = (Level, true);
        Aim.At("UILogin/BtnLogin")[0].Get<Button>()!.Click();
        while (GameApp.Instance!.CurentState is not MapState { IsComplete: true } || !GameApp.Instance.CanControl())
            run(.1f);
        run(1);
        while (Windows.CurrentPop is { } window)
        {
            window.TriggerBackKey();
            run(1);
        }
        GameMapLogic.Instance!.mapView.ZoomCamera(float.MaxValue, 0, null);
        run(Calm);
    }
}
