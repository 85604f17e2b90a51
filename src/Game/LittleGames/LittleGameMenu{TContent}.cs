namespace Pebblewick;

/// <summary>The bar above the board of a little game. What one collects there is for each mode.</summary>
/// <typeparam name="TContent">Has the buttons that <see cref="LittleGameMenuContent"/> names.</typeparam>
public abstract class LittleGameMenu<TContent> : LittleGameWindow<TContent> where TContent : LittleGameMenuContent, new()
{
    public override bool IsHud => true;
    public override string GetTemplateRenderNodePath() => "UI/Normal";

    protected override string ContentOf(LittleGameTheme theme) => theme.GetMenuWindow();

    /// <summary>Draws it anew.</summary>
    public void Refresh()
    {
        if (Game is { } game && Content != null)
            Refresh(game);
    }

    protected override void Refresh(LittleGameCtrl game) => Content!.ShowOffers(game);

    protected override void OnUpdate()
    {
        if (Game is { } game)
            Content?.ShowTime(game.GetCountdownStr());
    }
}
