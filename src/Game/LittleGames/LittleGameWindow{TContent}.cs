namespace Pebblewick;

/// <summary>A window of the little games with a class for its content, which says by which names it needs what.</summary>
public abstract class LittleGameWindow<TContent> : LittleGameWindow where TContent : UIPart, new()
{
    /// <summary>Null without a game.</summary>
    protected TContent? Content { get; private set; }

    protected override void Bind(SceneObject content) => Content = MakePart<TContent>(content);

    protected override void DropTheme()
    {
        Content = null;
        base.DropTheme();
    }
}
