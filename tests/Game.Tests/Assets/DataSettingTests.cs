/*
 * Runs the loading of data tables against a throwaway game, with table types that record what
 * happens to them. Package puts JSON texts into a bundle, RemoteTexts may offer another text for
 * the same name, and DataSetting builds the table and hands it to SetInstance. That override files
 * it in the static dictionary All under its type's name, where Published looks it up. All is
 * shared static state, so the tests run inside Fresh.Game.
 */
using System.Text;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class DataSettingTests
{
    public abstract class Table : DataSetting
    {
        public int price = 7;

        /// <summary>What a table finds published when it is read.</summary>
        [NonSerialized] public object? Before;

        public static Dictionary<string, Table?> All { get; } = [];

        /// <summary>
        /// Decides whether a text that parses is accepted. A price of 0 throws here, and the loader
        /// then falls back to the packaged text, while "{}" passes because price keeps its initial
        /// 7.
        /// </summary>
        public override void Validate()
        {
            if (price < 1)
                throw new InvalidDataException("The price must be at least 1.");
        }

        /// <summary>
        /// Reads All before SetInstance replaces the entry, so Before holds the former table, or
        /// null on a first load. The order of the two calls is what the remote test checks through
        /// it.
        /// </summary>
        public override void OnRuntimeLoadComplete() => Before = All.GetValueOrDefault(GetType().Name);
        public override void SetInstance(object? instance) => All[GetType().Name] = (Table?)instance;
    }

    public sealed class Fruits : Table;

    public sealed class Shells : Table;

    public sealed class Nuts : Table;

    [HasKinds]
    public abstract class Step;

    public sealed class Walk : Step
    {
        public int way;
    }

    public sealed class Steps : Table
    {
        public List<Step> steps = [];

        /// <summary>
        /// With this mode the remote text is not consulted, which the last test relies on.
        /// </summary>
        public override DataMode GetMode() => DataMode.GraphBinary;
    }

    static Table? Published<T>() => Table.All.GetValueOrDefault(typeof(T).Name);

    static void Package(params (string Name, string Text)[] tables) => AssetBundle.Open("datas/test", new("datas/test",
        BundleArchive.Write(tables.Select(static table => (table.Name + ".json", (ReadOnlyMemory<byte>)Encoding.UTF8.GetBytes(table.Text))))));

    [Fact]
    public void A_remote_text_takes_the_place_of_the_packaged_one_unless_it_is_wrong() => Fresh.Game(static game =>
    {
        // The packaged price is 2, so a result of 2 means that the remote text was passed over,
        // and 7 that it was taken without naming a price.
        Package(("Fruits", """{"price":2}"""));
        (string Remote, int Price)[] cases =
        [
            (" ", 2),
            ("""{"price":3}""", 3),
            ("{}", 7),
            ("""{"price":0}""", 2),
            ("""{"price":3""", 2),
            ("<html>", 2),
        ];
        foreach ((string remote, int price) in cases)
        {
            RemoteTexts.Set("Fruits", remote);
            Table? before = Published<Fruits>();
            game.RunUntil(DataSetting.RuntimeLoad<Fruits>());
            // The remote text stands on both sides so that a failure shows which case it was.
            Assert.Equal((remote, price), (remote, Published<Fruits>()!.price));
            Assert.Same(before, Published<Fruits>()!.Before);
            game.RunUntil(DataSetting.RuntimeThreadLoad<Fruits>(awaitComplete: true));
            Assert.Equal((remote, price), (remote, Published<Fruits>()!.price));
        }
        // Falling back to the package is silent, even after a remote text that is cut off or fails
        // validation.
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Many_tables_are_waited_for_together_and_those_that_fail_are_named() => Fresh.Game(static game =>
    {
        // Shells is left out of the package, the text of Nuts breaks off, and Steps names a kind
        // that is no Step. Fruits alone can succeed.
        Package(("Fruits", """{"price":2}"""), ("Nuts", """{"price":"""), ("Steps", """{"steps":[{"kind":"FileInfo"}]}"""));
        // Asked for before any load has begun, the wait stays open until loads have started and
        // ended, failed ones included.
        Task all = DataSetting.WaitThreadLoadComplete();
        game.Frame(3);
        Assert.False(all.IsCompleted);
        DataSetting.RuntimeThreadLoad<Shells>(awaitComplete: false).Forget("Shells");
        DataSetting.RuntimeThreadLoad<Nuts>(awaitComplete: false).Forget("Nuts");
        DataSetting.RuntimeThreadLoad<Steps>(awaitComplete: false).Forget("Steps");
        DataSetting.RuntimeThreadLoad<Fruits>(awaitComplete: false).Forget("Fruits");
        game.RunUntil(all);

        Assert.Equal(2, Published<Fruits>()!.price);
        Assert.Single(Table.All);
        Assert.Contains(game.ErrorLines, line => line.EndsWith("Shells: 资源Shells.json找不到！请检查路径是否正确！ "));
        Assert.Contains(game.ErrorLines, line => line.Contains("Nuts: This is not a Nuts, line 1"));
        Assert.Contains(game.ErrorLines, line => line.EndsWith("Steps Deserialize Failed!"));
        // A new load opens a new wait; the finished one does not count for it.
        DataSetting.RuntimeThreadLoad<Fruits>(awaitComplete: false).Forget("Fruits");
        Assert.False(DataSetting.WaitThreadLoadComplete().IsCompleted);
    });

    [Fact]
    public void A_table_that_is_waited_for_alone_tells_its_caller_what_is_missing() => Fresh.Game(static game =>
    {
        Assert.Equal("资源Shells.json找不到！请检查路径是否正确！ ", Assert.Throws<FileNotFoundException>(() => game.RunUntil(DataSetting.RuntimeThreadLoad<Shells>(awaitComplete: true))).Message);
        // The direct load names both endings in its message, the threaded one just .json.
        Assert.Equal("资源Shells.json或.bytes找不到！请检查路径是否正确！ ", Assert.Throws<FileNotFoundException>(() => game.RunUntil(DataSetting.RuntimeLoad<Shells>())).Message);
    });

    [Fact]
    public void Rows_of_several_kinds_are_read_from_the_package_alone() => Fresh.Game(static game =>
    {
        Package(("Steps", """{"steps":[{"kind":"Walk","way":5}]}"""));
        // Had this text been taken, the list would be empty and Assert.Single would fail.
        RemoteTexts.Set("Steps", "{}");
        game.RunUntil(DataSetting.RuntimeLoad<Steps>());
        Assert.Equal(5, Assert.IsType<Walk>(Assert.Single(((Steps)Published<Steps>()!).steps)).way);
    });
}
