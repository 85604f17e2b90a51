/*
 * Checks how setting tables get from the content to their static Instance, and how remote texts
 * and switches change the result. Load opens the two bundles and runs the loader to its end.
 * Package lays test texts over the content, and CloudFlag.Load brings in remote ones; both have to
 * come before Load, as the tables are read there.
 */
using System.Reflection;
using System.Text;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Shell;

public class GameTablesTests
{
    /// <summary>Loads all tables of the real content.</summary>
    static void Load(TestGame game)
    {
        AssetBundle.Open("resources", new("resources", game.Platform.Package.Read("resources")));
        AssetBundle.Open(StartState.GameDatas, new(StartState.GameDatas, game.Platform.Package.Read("bundles/" + StartState.GameDatas)));
        // Runs the loader over as many frames as it needs. What it throws comes out of this call,
        // which the test with broken tables relies on.
        game.RunUntil(GameSettingLoader.LoadSettingData());
    }

    /// <summary>Puts texts over those of the content.</summary>
    static void Package(params (string Name, string Text)[] tables) => AssetBundle.Open("datas/test", new("datas/test",
        BundleArchive.Write(tables.Select(static table => (table.Name + ".json", (ReadOnlyMemory<byte>)Encoding.UTF8.GetBytes(table.Text))))));

    [Fact]
    public void Every_table_of_the_game_is_loaded() => Fresh.Game(static game =>
    {
        // Tables that this loader does not publish. A new table class fails the test until the
        // loader publishes it or it is listed here.
        Type[] byOthers =
        [
            typeof(MergeProjectSetting), typeof(LocalizationSettingData), typeof(AdsPlaySetting), typeof(GamePluginSetting.AndroidSetting),
            typeof(CurrencyPriceConfig),   // only a store needs it that tells no prices of its own
        ];
        Load(game);
        Assert.Empty(game.ErrorLines);
        // Compares names and not just a count, so a failure says which tables are missing.
        Assert.Empty(typeof(DataSetting).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(DataSetting)) && !type.IsAbstract && !byOthers.Contains(type) && Published(type) == null)
            .Select(static type => type.Name));
    });

    /// <summary>
    /// Looks for a static Instance, first as a property, then as a field, and gives null if neither
    /// holds a value. FlattenHierarchy is needed because reflection otherwise leaves out static
    /// members inherited from a base class.
    /// </summary>
    static object? Published(Type table)
    {
        const BindingFlags flags = BindingFlags.Static | BindingFlags.Public | BindingFlags.FlattenHierarchy;
        return table.GetProperty("Instance", flags)?.GetValue(null) ?? table.GetField("Instance", flags)?.GetValue(null);
    }

    [Fact]
    public void A_remote_table_that_breaks_a_rule_leaves_the_packaged_one() => Fresh.Game(static game =>
    {
        CloudFlag.Load(new RemoteTexts
        {
            ["GameMapSettingData"] = """{"activeMaps":[]}""",
            ["ItemBagConfig"] = """{"priceList":[7],"capacity":9}""",
            ["VersionUpgradeSettingData"] = """{"targetVersion":12}""",
        });
        Load(game);
        Assert.NotEmpty(GameMapSettingData.Instance.activeMaps);
        Assert.Equal([7], ItemBagConfig.Instance.priceList);
        Assert.Equal(12, VersionUpgradeSettingData.Instance.targetVersion);
        // Refusing the empty map list is not reported as an error, and the other two remote tables
        // still take effect.
        Assert.Empty(game.ErrorLines);
    });

    [Theory]
    [InlineData("SkinConfig", "{}", false)]
    [InlineData("SkinConfig", "{", false)]
    [InlineData("HeartConfig", "{}", true)]
    [InlineData("ModuleSwitch", "[]", true)]
    public void A_broken_table_is_named_and_ends_the_start_only_if_nothing_goes_without_it(string name, string text, bool ends) => Fresh.Game((name, text, ends), static (game, table) =>
    {
        Package((table.name, table.text));
        Exception? error = Record.Exception(() => Load(game));
        // Only InvalidDataException counts as an ended start; with no exception the left value is
        // null and the test gives false.
        Assert.Equal(table.ends, error is InvalidDataException);
        Assert.Contains(game.ErrorLines, line => line.Contains(table.name));
        Assert.NotNull(MergeAppSettingData.Instance);
    });

    [Fact]
    public void A_switch_keeps_its_first_answer_for_the_run() => Fresh.Game(static game =>
    {
        (string Key, bool State, string? Remote, bool IsOn)[] cases =
        [
            ("", true, null, false),
            ("Pet", true, null, true),
            ("Pet", false, null, false),
            ("Pet", false, "1", true),
            ("Pet", true, "0", false),
            ("Pet", true, "2", false),
        ];
        foreach ((string key, bool state, string? remote, bool isOn) in cases)
        {
            RemoteTexts texts = remote == null ? [] : new() { ["CloudSwitchPet"] = remote };
            CloudFlag.Load(texts);
            var item = new ModuleSwitch.SwitchItem { cloudKey = key, state = state };
            Assert.True(isOn == item.IsActive(), $"{key} {state} {remote}");
            // Turns the remote text to the opposite after the first answer; the same item has to
            // repeat what it said before.
            texts["CloudSwitchPet"] = isOn ? "0" : "1";
            Assert.Equal(isOn, item.IsActive());
        }
    });
}
