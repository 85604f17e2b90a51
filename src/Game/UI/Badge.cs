using System.Globalization;

namespace Pebblewick;

/// <summary>The red dot on a button, which says how much waits there.</summary>
public static class Badge
{
    /// <summary>More than that are many, and wouldn't fit.</summary>
    const int Most = 99;

    public static string TextOf(int count) => count > Most ? $"{Most}+" : count.ToString(CultureInfo.InvariantCulture);
}
