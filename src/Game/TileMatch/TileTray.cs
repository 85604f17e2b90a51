namespace Pebblewick;

/// <summary>The row in which taken tiles gather. Three of a colour vanish.</summary>
public sealed class TileTray
{
    public const int Places = 7, Alike = 3;

    /// <summary>The tiles' colours, in the order in which they came.</summary>
    public List<int> Colors { get; } = [];

    /// <summary>The tray has one place more, until the end of the stage.</summary>
    public bool HasExtraPlace { get; set; }

    public int MaxCollectCount => HasExtraPlace ? Places + 1 : Places;

    public bool IsFull => Colors.Count >= MaxCollectCount;

    /// <returns>Whether it was the third of its colour, and went with the others.</returns>
    public bool Add(int color)
    {
        Colors.Add(color);
        return Colors.Count(other => other == color) == Alike && Colors.RemoveAll(other => other == color) > 0;
    }
}
