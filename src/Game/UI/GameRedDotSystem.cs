namespace Pebblewick;

/// <summary>The red dots of new items, by their kind.</summary>
public sealed class GameRedDotSystem
{
    public GameRedDotSystem()
    {
        Init();
        Instance ??= this;
    }

    /// <summary>The first one that was made.</summary>
    public static GameRedDotSystem? Instance { get; private set; }

    public RedDotSystem newItemRedDot { get; private set; }

    /// <summary>Begins anew: without numbers and without listeners.</summary>
    [System.Diagnostics.CodeAnalysis.MemberNotNull(nameof(newItemRedDot))]
    public void Init() =>
        newItemRedDot = new("NewItem", "NewItem.Role", "NewItem.Generator", "NewItem.Normal", "NewItem.Obstacle", "NewItem.Box", "NewItem.Collection");
}
