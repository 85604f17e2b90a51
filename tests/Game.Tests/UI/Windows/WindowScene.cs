using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.UI;

/// <summary>What windows need around them: the places in the scene, and for the real ones the content.</summary>
static class WindowScene
{
    public static UIWindowManager Open()
    {
        new SceneObject("UICamera").Add<Camera>().Object.Add<AdaptationCamera>();
        var ui = new SceneObject("UI", rect: true) { Layer = Layers.UI };
        ui.Add<Canvas>();
        ui.Add<CanvasScaler>();
        ui.Add<AdaptationCanvas>();
        foreach (string name in new[] { "Normal", "PopUp" })
        {
            RectTransform node = new SceneObject(name, ui.Transform, rect: true).Rect;
            (node.AnchorMin, node.AnchorMax, node.SizeDelta) = (default, new(1), default);
        }
        ScreenAdaption.Instance.Init(1080, 2400);
        ScreenAdaption.Instance.RefreshScreen();
        return new UIWindowManager();
    }

    public static UIWindowManager OpenWithContent(TestGame game)
    {
        OpenBundles(game);
        game.RunUntil(LocalizationManager.Load());
        game.RunUntil(GameSettingLoader.LoadSettingData());
        _ = new SkinManager();
        return Open();
    }

    /// <summary>The real game in its first state.</summary>
    public static UIWindowManager Start(TestGame game)
    {
        game.Host.Scene.Load("Start");
        game.RunUntil(static () => GameApp.Instance?.CurentState is StartState { IsComplete: true });
        return UIWindowManager.Instance!;
    }

    /// <summary>Opens what the game has not loaded.</summary>
    public static void OpenBundles(TestGame game)
    {
        IFiles package = game.Platform.Package;
        foreach (string file in package.List("bundles"))
        {
            string name = file["bundles/".Length..];
            if (!GameBundleManager.HasLoaded(name))
                AssetBundle.Open(name, new(name, package.Read(file)));
        }
    }

    /// <summary>Frames in which only the windows tick, twice each as in the game.</summary>
    public static void Seconds(this TestGame game, UIWindowManager manager, float seconds)
    {
        for (float passed = 0; passed < seconds; passed += 1f / 64)
        {
            game.Frame();
            manager.Update();
            manager.Update();
        }
    }
}
