namespace Pebblewick;

/// <summary>Saves and tables hold the numbers.</summary>
public enum GameLanguage
{
    English,
    ChineseSimplified,
    Japanese,
    Russian,
    French,
    German,
    ChineseTraditional,
    Portuguese,
    Spanish,
    Korean,
    Indonesian,
    Arabic,
    Italian,
    Thai,

    /// <summary>How many there are.</summary>
    MaxCount,
}
