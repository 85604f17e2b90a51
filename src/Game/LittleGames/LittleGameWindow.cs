namespace Pebblewick;

/// <summary>A window whose whole content is a template of the game's theme. Without a game it is empty.</summary>
public abstract class LittleGameWindow : UIWindow
{
    SceneObject? m_theme;
    string m_themeName = "";

    protected static LittleGameCtrl? Game => LittleGameManager.Instance?.GameCtrl;

    /// <summary>Whether one of these windows can be seen, if only on its way out.</summary>
    public static bool IsAnySeen() => All().Any(static window => window.transform.Object.ActiveSelf);

    /// <summary>Takes the content out of all of them, before its pictures go.</summary>
    public static void DropThemes()
    {
        foreach (LittleGameWindow window in All())
            window.DropTheme();
    }

    static IEnumerable<LittleGameWindow> All() => UIWindowManager.Instance?.GetUIWindows().OfType<LittleGameWindow>().Where(static window => window.State != UIWindowManager.UIWindowState.Destory) ?? [];

    /// <summary>The name of the template in a theme.</summary>
    protected abstract string ContentOf(LittleGameTheme theme);

    /// <summary>The content is new: finds in it what the window needs.</summary>
    protected abstract void Bind(SceneObject content);

    /// <summary>There is a game, and the window shows its content.</summary>
    protected abstract void Refresh(LittleGameCtrl game);

    protected override void OnPreShow()
    {
        if (Game is not { } game)
            return;
        LoadTheme(ContentOf(game.Theme));
        if (m_theme != null)
            Refresh(game);
    }

    void LoadTheme(string name)
    {
        if (m_themeName == name && m_theme.Alive())
            return;
        DropTheme();
        if (SceneObjectPool.Current.CreateTemplate(name, transform, SceneObjectPool.CacheLevel.NoRelease, logError: true) is not { } content)
            return;
        (m_theme, m_themeName) = (content, name);
        AdaptationWindow.Take(content);
        content.SetLayerDeep(transform.Object.Layer);
        Bind(content);
    }

    protected virtual void DropTheme()
    {
        if (m_theme.Alive())
            SceneObjectPool.Current.FreeToDispose(m_theme);
        (m_theme, m_themeName) = (null, "");
    }
}
