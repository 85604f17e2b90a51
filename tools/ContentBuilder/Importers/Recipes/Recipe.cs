namespace Pebblewick.ContentBuilder.Recipes;

/// <summary>"name words: line" with further lines indented below it.</summary>
/// <param name="ForAll">It only says what the recipes below it have in common.</param>
sealed record Recipe(string Name, bool ForAll, Words Head, IReadOnlyList<Words> Lines);
