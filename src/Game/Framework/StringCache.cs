namespace Pebblewick;

/// <summary>Keys made of a prefix and the name of a value, such as "UIMergeItemBar_Coin", each built once.</summary>
public static class StringCache
{
    static class Caches<T> where T : struct, Enum
    {
        public static readonly Dictionary<(string Prefix, T Value), string> Texts = [];
    }

    public static string Get<T>(string prefix, T value) where T : struct, Enum
    {
        if (!Caches<T>.Texts.TryGetValue((prefix, value), out string? text))
            Caches<T>.Texts.Add((prefix, value), text = $"{prefix}_{value}");
        return text;
    }
}
