using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Pebblewick.Tests;

/// <summary>The managers of the game talk to each other by design. What they all stand on knows none of them, so that it can be read alone.</summary>
public partial class LayerTests
{
    static readonly string s_game = Path.GetFullPath(Path.Combine(Folder(), "../../src/Game"));

    [Theory]
    [InlineData("Framework")]
    [InlineData("Assets", "Framework")]
    [InlineData("UI", "Framework", "Assets")]
    [InlineData("Core", "Framework", "Assets", "UI")]
    public void A_lower_layer_names_nothing_of_the_others(string layer, params string[] below) => Assert.Equal([], NamedBy(layer,
        Directory.GetDirectories(s_game).Select(static folder => Path.GetFileName(folder)).Where(name => name != layer && !below.Contains(name) && name is not ("bin" or "obj"))));

    /// <summary>Lessons say what the player may do there, by <see cref="IBoardLesson"/>.</summary>
    [Fact]
    public void The_rules_of_the_board_name_nothing_of_the_tutorial() => Assert.Equal([], NamedBy("Board", "Tutorial"));

    /// <summary>The files of other folders whose types are named in that layer.</summary>
    static IEnumerable<string> NamedBy(string layer, params IEnumerable<string> others)
    {
        string[] code = [.. Files(Path.Combine(s_game, layer)).Select(static file => Silent().Replace(File.ReadAllText(file), static match => string.Concat(Holes().Matches(match.Value))))];
        HashSet<string> words = [.. code.SelectMany(static text => Words().Matches(text)).Select(static word => word.Value)];
        // A member hides the type whose name it has.
        words.ExceptWith(code.SelectMany(static text => Members().Matches(text)).Select(static member => member.Groups[1].Value));
        return others.SelectMany(static other => Files(Path.Combine(s_game, other))).Where(file => words.Contains(Path.GetFileNameWithoutExtension(file))).Select(static file => Path.GetRelativePath(s_game, file));
    }

    /// <summary>A type has a file of its name.</summary>
    static string[] Files(string folder) => Directory.GetFiles(folder, "*.cs", SearchOption.AllDirectories);

    static string Folder([CallerFilePath] string file = "") => Path.GetDirectoryName(file)!;

    /// <summary>Comments and texts.</summary>
    [GeneratedRegex("""//.*|\$?"(?:\\.|[^"\\\n])*?" """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Silent();

    /// <summary>What a text takes from the code.</summary>
    [GeneratedRegex("""(?<=^\$.*)\{[^}]*""")]
    private static partial Regex Holes();

    [GeneratedRegex(@"(?<![\w.])[A-Z]\w+")]
    private static partial Regex Words();

    /// <summary>A name behind its type.</summary>
    [GeneratedRegex(@"[\w>\])?](?<!\b(?:new|is|as|or|and|not|in|return|throw|await|case|when)) ([A-Z]\w+) ?(?:[={;(,)]|\r?\n)")]
    private static partial Regex Members();
}
