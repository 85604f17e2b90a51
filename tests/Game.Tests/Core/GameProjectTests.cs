/*
 * Checks which project the game uses and which addresses it picks from it.
 * MergeProjectSetting.GetCurrent prefers the remote text "CurrentProject", falls back to the
 * packaged project if that text is unusable, and keeps its choice for the run. The remaining tests
 * give GameProject its servers directly, to check the choice by country and continent and the list
 * of backups.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class GameProjectTests
{
    const string Other = """{"code":9,"name":"Other","LogicServers":[{"platform":0,"url":"https://other","appid":"a"}]}""";

    [Fact]
    public void The_packaged_project_asks_nobody_outside() => Fresh.Game(static game =>
    {
        game.RunUntil(DataSetting.RuntimeThreadLoad<MergeProjectSetting>(awaitComplete: true));
        GameProject project = MergeProjectSetting.GetCurrent()!;
        // Empty addresses for the logic server and for the content are what keeps the packaged
        // game from asking anybody.
        Assert.Equal(("Pebblewick", "", ""), (project.name, project.GetServer()!.url, project.GetBestCDN("").bestCdnUrl));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_remote_project_holds_for_the_whole_run() => Fresh.Game(static game =>
    {
        RemoteTexts.Set("CurrentProject", Other);
        GameProject project = MergeProjectSetting.GetCurrent()!;
        RemoteTexts.Set("CurrentProject", "");
        // The remote text is empty by now, so the same object can come only from the first call.
        Assert.Same(project, MergeProjectSetting.GetCurrent());
        Assert.Equal("Other", project.name);
        // Projects are compared by code: this one has no name and no servers and is still equal.
        Assert.True(project == new MergeProjectSetting.Project { code = 9 });
    });

    [Fact]
    public void A_remote_project_that_would_lock_players_out_is_refused() => Fresh.Game(static game =>
    {
        RemoteTexts.Set("CurrentProject", "{}");
        Assert.Equal("Pebblewick", MergeProjectSetting.GetCurrent()!.name);
        // An object without any fields parses, but is refused, and the refused text is logged once
        // at the end of the message.
        Assert.EndsWith("远程CurrentProject配置错误：{}", Assert.Single(game.ErrorLines));
    });

    /// <summary>
    /// Without a country the continent isn't used and the answer is "na". Africa gets "as" although
    /// an "af" server is in the list; Oceania and South America have no server here and get "as"
    /// and "na".
    /// </summary>
    [Theory]
    [InlineData("", "EU", "na")]
    [InlineData("DE", "EU", "eu")]
    [InlineData("NG", "AF", "as")]
    [InlineData("NZ", "OC", "as")]
    [InlineData("BR", "SA", "na")]
    public void The_nearest_content_server_is_asked(string country, string continent, string address)
    {
        List<GameProject.BundleUrl> servers =
        [
            new() { code = GameProject.Continent.NA, url = "na" },
            new() { code = GameProject.Continent.EU, url = "eu" },
            new() { code = GameProject.Continent.AF, url = "af" },
            new() { code = GameProject.Continent.AS, url = "as" },
        ];
        Assert.Equal(address, GameProject.FindNearest(servers, country, continent)!.url);
    }

    [Fact]
    public void All_other_addresses_stand_in_for_the_best_one() => Fresh.Game(static game =>
    {
        // The second "a" must not come back as a backup, so four entries give one best address and
        // two backups.
        var project = new GameProject { bundleServers = [new() { bundleUrls = [new() { url = "a" }, new() { url = "b" }, new() { url = "a" }, new() { url = "c" }] }] };
        GameProject.CDNResult result = project.GetBestCDN("");
        Assert.Equal(["a", "b", "c"], [result.bestCdnUrl, .. result.backupCdnUrls]);
        Assert.Equal("", new GameProject().GetBestCDN("").bestCdnUrl);
    });
}
