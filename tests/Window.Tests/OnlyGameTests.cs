using Pebblewick.Engine.Desktop;

namespace Pebblewick.Window.Tests;

public sealed class OnlyGameTests : IDisposable
{
    readonly string m_folder = Directory.CreateTempSubdirectory("pebblewick-").FullName;

    public void Dispose() => Directory.Delete(m_folder, recursive: true);

    [Fact]
    public void Without_an_open_game_nobody_takes_a_link()
    {
        Assert.False(OnlyGame.Hand("", m_folder));
        new OnlyGame(m_folder).Dispose();
        Assert.False(OnlyGame.Hand("", m_folder));
    }

    [Fact]
    public async Task An_open_game_takes_each_link_once()
    {
        using var open = new OnlyGame(m_folder);
        foreach (string link in (string[])["", "game://back"])
        {
            Task<bool> handed = Task.Run(() => OnlyGame.Hand(link, m_folder));
            string? taken = null;
            SpinWait.SpinUntil(() => (taken = open.TakeLink()) != null, TimeSpan.FromSeconds(10));
            Assert.Equal((link, null, true), (taken, open.TakeLink(), await handed));
        }
    }

    [Fact]
    public async Task A_game_that_is_closing_leaves_its_place_to_the_next()
    {
        var closing = new OnlyGame(m_folder);
        Task<bool> handed = Task.Run(() => OnlyGame.Hand("game://back", m_folder));
        SpinWait.SpinUntil(() => File.Exists(Path.Combine(m_folder, "link")), TimeSpan.FromSeconds(10));
        closing.Dispose();
        Assert.False(await handed);
        using var next = new OnlyGame(m_folder);
        Assert.Null(next.TakeLink());   // the next was started with it
    }
}
