/*
 * Turns the text of a recipe file into recipes, in the order of the file. Blocks gathers each name
 * row with its indented rows, Choices copies such a block once for each value in its braces, and
 * Parse splits a copy into words and puts the lines of the latest "all" in front. Rows keep their
 * line number through these steps, so that a mistake can be told with its place. Blocks and
 * Choices yield lazily, so a mistake is thrown only when Read gets that far.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Pebblewick.ContentBuilder.Recipes;

/// <summary>
/// Reads files of recipes. {a,b} or {1..8} anywhere in a recipe makes one for each value; several of them go in step. What stands
/// in a line "all" holds for the recipes below it.
/// </summary>
static partial class RecipeReader
{
    const string All = "all";

    readonly record struct Row(int Number, string Text);

    /// <summary>
    /// Words between quotes may hold spaces or be empty; group 1 then has them without the quotes.
    /// </summary>
    [GeneratedRegex("\"([^\"]*)\"|[^\\s\"]+")]
    private static partial Regex Word { get; }

    [GeneratedRegex(@"\{([^{}]*)\}")]
    private static partial Regex Choice { get; }

    /// <summary>
    /// A # counts only at the start of a row or behind white space, so one inside a word stays.
    /// </summary>
    [GeneratedRegex(@"(^|\s)#.*")]
    private static partial Regex Comment { get; }

    public static List<Recipe> Read(string file, string text)
    {
        List<Recipe> recipes = [];
        // One empty row, because Parse reads all[0] even before any "all" was met.
        List<Row> all = [new(1, "")];
        foreach (List<Row> block in Blocks(file, text))
        {
            foreach (List<Row> rows in Choices(file, block))
            {
                Recipe recipe = Parse(file, rows, all);
                // A later "all" replaces the earlier one and does not add to it.
                if (recipe.ForAll)
                    all = rows;
                recipes.Add(recipe);
            }
        }
        return recipes;
    }

    static IEnumerable<List<Row>> Blocks(string file, string text)
    {
        List<Row> block = [];
        int number = 0;
        foreach (string line in text.Split('\n'))
        {
            number++;
            string row = Comment.Replace(line, "").TrimEnd();
            if (row.Length == 0)
                continue;
            if (!char.IsWhiteSpace(row[0]))
            {
                if (block.Count > 0)
                    yield return block;
                block = [];
            }
            else if (block.Count == 0)
            {
                throw new ContentException(file, number, "An indented line needs a name above it.");
            }
            block.Add(new(number, row));
        }
        if (block.Count > 0)
            yield return block;
    }

    static IEnumerable<List<Row>> Choices(string file, List<Row> block)
    {
        int count = 0;
        foreach (Row row in block)
        {
            foreach (Match match in Choice.Matches(row.Text))
            {
                int values = Values(match).Length;
                if (count != 0 && values != count)
                    throw new ContentException(file, row.Number, $"{match.Value} has {values} values where the recipe has {count} elsewhere.");
                count = values;
            }
        }
        // Without braces count is 0, and the block still gives one recipe. "{a,b}: x {1..2}" gives
        // "a: x 1" and "b: x 2".
        for (int i = 0; i < Math.Max(1, count); i++)
            yield return [.. block.Select(row => row with { Text = Choice.Replace(row.Text, match => Values(match)[i]) })];
    }

    static string[] Values(Match choice)
    {
        string inside = choice.Groups[1].Value;
        // {1..3} gives 3 - 1 + 1 = 3 numbers. A falling range such as {3..1} falls through to the
        // commas and stays one value, "3..1".
        if (inside.Split("..") is [var first, var last] && int.TryParse(first, out int from) && int.TryParse(last, out int to) && from <= to)
            return [.. Enumerable.Range(from, to - from + 1).Select(number => number.ToString(CultureInfo.InvariantCulture))];
        return [.. inside.Split(',').Select(value => value.Trim())];
    }

    static Recipe Parse(string file, List<Row> rows, List<Row> all)
    {
        (List<string> head, List<string> first) = Head(rows[0].Text);
        if (head.Count == 0)
            throw new ContentException(file, rows[0].Number, "A name is missing before the colon.");
        string name = head[0];
        head.RemoveAt(0);
        bool forAll = name == All;
        // An "all" starts from nothing, so it does not inherit from the one before.
        if (forAll)
            all = [new(1, "")];
        (List<string> common, List<string> allFirst) = Head(all[0].Text);
        List<Words> lines = [];
        // These rows are split anew for each recipe, since Words removes what is read from its
        // list. They come before the recipe's own lines.
        Add(all[0].Number, allFirst);
        foreach (Row row in all.Skip(1))
            Add(row.Number, Split(row.Text));
        Add(rows[0].Number, first);
        foreach (Row row in rows.Skip(1))
            Add(row.Number, Split(row.Text));
        return new(name, forAll, new(file, rows[0].Number, head, common), lines);

        void Add(int number, List<string> words)
        {
            if (words.Count > 0)
                lines.Add(new(file, number, words));
        }
    }

    static (List<string> Head, List<string> First) Head(string row)
    {
        // The first colon divides; a row without one is all head.
        int colon = row.IndexOf(':');
        return colon < 0 ? (Split(row), []) : (Split(row[..colon]), Split(row[(colon + 1)..]));
    }

    static List<string> Split(string text) =>
        [.. Word.Matches(text).Select(match => match.Groups[1].Success ? match.Groups[1].Value : match.Value)];
}
