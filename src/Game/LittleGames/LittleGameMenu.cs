namespace Pebblewick;

/// <summary>The bar above the board of a little game. What one collects there is for each mode.</summary>
public abstract class LittleGameMenu : LittleGameWindow
{
    public override bool IsHud => true;
    public override BackKeyTurn BackKey => BackKeyTurn.BelowPops;
    public override string GetTemplateRenderNodePath() => "UI/Normal";

    /// <summary>Null without a game.</summary>
    protected LittleGameMenuContent? Content { get; private set; }

    /// <summary>The class that finds in the template what the mode needs.</summary>
    protected abstract LittleGameMenuContent MakeContent(SceneObject content);

    protected override string ContentOf(LittleGameTheme theme) => theme.GetMenuWindow();

    protected override void Bind(SceneObject content) => Content = MakeContent(content);

    protected override void DropTheme()
    {
        Content = null;
        base.DropTheme();
    }

    /// <summary>Draws it anew.</summary>
    public void Refresh()
    {
        if (Game is { } game && Content != null)
            Refresh(game);
    }

    protected override void Refresh(LittleGameCtrl game) => Content!.Refresh(game);

    protected override void OnBackKey() => LittleGameCtrl.ExitGame();

    protected override void OnUpdate()
    {
        if (Game is { } game)
            Content?.ShowTime(game.GetCountdownStr());
    }
}
