/*
 * Checks that one game at a time holds a folder and that a later start hands its link to the
 * holder. A start that finds a game there waits in Open until its link is taken, and then gets
 * null, or until the place is free, and then gets the game. Hence the later starts run as tasks
 * while the test plays the holder and polls TakeLink.
 */
using Pebblewick.Engine.Desktop;

namespace Pebblewick.Window.Tests;

public sealed class OnlyGameTests : IDisposable
{
    readonly string m_folder = Directory.CreateTempSubdirectory("pebblewick-").FullName;

    public void Dispose() => Directory.Delete(m_folder, recursive: true);

    [Fact]
    public async Task An_open_game_takes_each_link_once()
    {
        using OnlyGame? open = OnlyGame.Open("game://back", m_folder);
        Assert.Null(open!.TakeLink());   // it was started with that
        foreach (string link in (string[])["", "game://back"])
        {
            Task<OnlyGame?> other = Task.Run(() => OnlyGame.Open(link, m_folder));
            string? taken = null;
            SpinWait.SpinUntil(() => (taken = open.TakeLink()) != null, TimeSpan.FromSeconds(10));
            // The second TakeLink gives null because the first has used the link up, and the other
            // start gets no game.
            Assert.Equal((link, null, null), (taken, open.TakeLink(), await other));
        }
    }

    [Fact]
    public async Task A_game_that_is_closing_leaves_its_place_to_the_next()
    {
        var closing = new OnlyGame(m_folder);
        Task<OnlyGame?> other = Task.Run(() => OnlyGame.Open("game://back", m_folder));
        // The file shows that the other start has met the closing game. If the place were free
        // sooner, it would open at once and the handover would go untested.
        SpinWait.SpinUntil(() => File.Exists(Path.Combine(m_folder, "link")), TimeSpan.FromSeconds(10));
        closing.Dispose();
        using OnlyGame? next = await other;
        Assert.Null(next!.TakeLink());   // it was started with that
    }

    /// <param name="isOpen">There was a game before them.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Of_two_games_that_a_double_click_starts_no_more_than_one_opens_and_no_other_complains(bool isOpen)
    {
        for (int i = 0; i < 50; i++)
        {
            using OnlyGame? before = isOpen ? new OnlyGame(m_folder) : null;
            using var start = new Barrier(2);
            Task<OnlyGame?>[] games = [.. Enumerable.Range(0, 2).Select(_ => Task.Factory.StartNew(() =>
            {
                // Holds both threads until the other is there too, so that they call Open as close
                // together as they can.
                start.SignalAndWait();
                return OnlyGame.Open("", m_folder);
            }, TaskCreationOptions.LongRunning))];
            OnlyGame? Opened() => before ?? Array.Find(games, static game => game is { IsCompletedSuccessfully: true, Result: not null })?.Result;
            // Polling also serves the starts: a loser's link must be taken by whichever game is
            // open, or its task would not finish.
            SpinWait.SpinUntil(() => Opened()?.TakeLink() == null && games.All(static game => game.IsCompleted), TimeSpan.FromSeconds(10));
            Assert.Equal(isOpen ? 0 : 1, (await Task.WhenAll(games)).Count(static game => game != null));
            // Frees the folder for the next round. Where a game was open before, using disposes of
            // it a second time.
            Opened()!.Dispose();
        }
    }
}
