namespace Pebblewick;

/// <summary>How the card of an order shows that a feature singles it out; see <see cref="Feature.OrderMark"/>.</summary>
public sealed class OrderMark
{
    /// <summary>The sprite of a sign at the villager's side, which rises when the order is served; null for none.</summary>
    public string? Sign { get; init; }

    /// <summary>A few letters on the sign, such as what it counts.</summary>
    public string Text { get; init; } = "";

    /// <summary>The sprite below the order; null leaves the one of its kind.</summary>
    public string? Card { get; init; }

    /// <summary>Whether the order stands ahead of all that aren't ready.</summary>
    public bool IsAhead { get; init; }

    /// <summary>Whether a balloon hangs on the card, since help is on its way. The order then stands behind those that are ready.</summary>
    public bool HasBalloon { get; init; }
}
