/*
 * Searches breadth first through the states in which a killed game can leave the machine and the
 * backend. Prepare makes the first state; Run starts a game from a state on a backend of its own
 * and returns a copy of everything outside the game after each change. Copies whose description is
 * new become the starts of the next round, until a round finds none. Along the way no place may
 * fall below the level it had when its run started, and Play checks that each start still reaches
 * the best save.
 */
using System.Collections.Concurrent;
using Pebblewick.Backend;
using Pebblewick.Engine;
using Pebblewick.TestHost;
using Life = (string What, int Best, string Address, string Backend, System.Collections.Generic.Dictionary<string, byte[]> Start, System.Collections.Generic.List<System.Collections.Generic.Dictionary<string, byte[]>> Moments);
using Moment = System.Collections.Generic.Dictionary<string, byte[]>;

namespace Pebblewick.Tests.Cloud;

/// <summary>
/// Kills the game at each moment at which something outside of it has changed, and so each start that follows, until that leads to nothing
/// new. Between two such moments a kill makes no difference.
/// </summary>
public sealed class KillTests
{
    const string Friend = "a friend's machine", Late = "late download", Transfer = "transfer";
    const int FriendLevel = 20;

    /// <summary>The levels are those of the saves on this machine and in the cloud.</summary>
    [Theory]
    [InlineData("upload", 12, 5)]
    [InlineData("download", 3, 12)]
    [InlineData(Late, 3, 12)]
    [InlineData(Transfer, 8, 8)]
    public void A_game_that_is_killed_at_any_moment_loses_no_save(string what, int local, int cloud)
    {
        Moment first = Prepare(local, cloud);
        // Holds the descriptions and not the bytes, since saves with the same levels lead to the
        // same next start. Without it the search wouldn't end.
        ConcurrentDictionary<string, bool> known = new() { [Outside.Describe(first)] = true };
        for (List<Moment> starts = [first]; starts.Count > 0;)
        {
            ConcurrentBag<Moment> next = [];
            // The runs of a round share only the known descriptions and the next starts, hence the
            // concurrent collections.
            Parallel.ForEach(starts, new() { MaxDegreeOfParallelism = 4 }, start =>
            {
                // Compares with the start of this run, not with the first moment, so a level that
                // was gained in an earlier life may not be lost again either.
                Dictionary<string, int> before = Outside.Furthest(start);
                foreach (Moment moment in Run(start, what, Math.Max(local, cloud)))
                {
                    Dictionary<string, int> now = Outside.Furthest(moment);
                    Assert.All(before, place => Assert.True(now[place.Key] >= place.Value, $"{place} was lost: {Outside.Describe(moment)}"));
                    // TryAdd lets only one of several equal moments through, even when two runs
                    // find it at the same time.
                    if (known.TryAdd(Outside.Describe(moment), true))
                        next.Add(moment);
                }
            });
            starts = [.. next];
        }
        Assert.True(known.Count > 5, string.Join('\n', known.Keys));   // the game did change something
    }

    static Moment Prepare(int local, int cloud)
    {
        string backend = Directory.CreateTempSubdirectory("pebblewick-").FullName;
        Moment first = [];
        using (var server = new BackendServer(backend))
        {
            Fresh.Game((server.Address, backend, local, cloud, first), static (game, values) =>
            {
                (string address, string backend, int local, int cloud, Moment first) = values;
                Install.LeaveInCloud(address, Convert.ToBase64String(Install.MakeSave(cloud, 0)));
                Install.LeaveInCloud(address, Convert.ToBase64String(Install.MakeSave(FriendLevel, 0)), Friend);
                // All three saves are made in the same DB, so the local one comes last and its
                // level is the one that stays on the machine.
                Install.LeaveSave(local, 0);
                foreach ((string name, byte[] bytes) in Outside.Take(game, backend))
                    first[name] = bytes;
            });
        }
        Directory.Delete(backend, recursive: true);
        return first;
    }

    /// <summary>Runs the game from one moment on, and tells all that follow.</summary>
    static List<Moment> Run(Moment start, string what, int best)
    {
        string backend = Directory.CreateTempSubdirectory("pebblewick-").FullName;
        // The records have to be in the folder before the server starts on it.
        Outside.PutInBackend(start, backend);
        List<Moment> moments = [];
        using (var server = new BackendServer(backend))
            Fresh.Game((what, best, server.Address, backend, start, moments), static (game, life) => Play(game, life));
        Directory.Delete(backend, recursive: true);
        return moments;
    }

    static void Play(TestGame game, Life life)
    {
        Outside.PutOnMachine(life.Start, game);
        // A machine can be further than both first saves: once a transfer from 8 has brought the
        // friend's 20, the next life finds 20 and has to keep it.
        int found = SaveProgress.Local.Level, best = Math.Max(found, life.Best);
        // The answer to the query comes after 4 seconds, too late for this start, which goes on
        // with the level it found. If an earlier life has already left save.cloud, the better save
        // is at hand and the start must use it.
        bool comesTooLate = life.What == Late && !game.Platform.Data.Exists("save.cloud");

        game.Connect(life.Address);
        if (life.What == Late)
            game.Platform.Http.Delay = static call => call.Address.EndsWith("/query", StringComparison.Ordinal) ? Wait.Seconds(4) : null;
        // Replaces the network that Connect has set. Both hooks are set only after the machine has
        // been filled, so the writes that prepare it don't count as moments.
        game.Platform.Http.Network = new Watched(Remember);
        game.Platform.Data.Changed = Remember;
        game.Login();
        Assert.Equal(comesTooLate ? found : best, LocalUser.Current.MergeLevel);
        game.RunUntil(static () => GameCloud.Instance!.UserSavesSyncState is GameCloud.SyncState.SyncSuccess or GameCloud.SyncState.NotNeedSync);
        // Below the friend's level the transfer is still to be made, and it ends this life by
        // quitting. From 20 on it has been made, and the life goes on to the upload like the
        // others.
        if (life.What == Transfer && found < FriendLevel)
        {
            GameCloud.Instance!.UseOtherUserSavesByAccount(Friend, Install.Password);
            game.RunUntil(() => game.Platform.HasQuit);
            Assert.Equal(FriendLevel, SaveProgress.Local.Level);
            return;
        }
        // When the machine has too much to do, the backend is silent for so long that an upload fails. The next one brings all.
        game.RunUntil(() =>
        {
            // Saves again on each pass, so an upload that failed is repeated. Either field of the
            // player's own record may hold the best level.
            GameApp.Instance!.SaveGame(syncToCloud: true);
            game.Frame(8);
            return Math.Max(Install.ProgressInCloud(life.Address).Level, Install.ProgressInCloud(life.Address, "FurtherData").Level) == best;
        }, seconds: 3 * game.Step);

        void Remember() => life.Moments.Add(Outside.Take(game, life.Backend));
    }

    /// <summary>Tells when the backend has done what was asked.</summary>
    sealed class Watched(Action answered) : IHttp
    {
        readonly NetworkHttp m_network = new();

        public Task<HttpReply> Send(HttpCall call, CancellationToken cancel)
        {
            // Waits here instead of passing the task on, so that the moment is taken when the
            // backend has acted but the game hasn't yet heard of it.
            HttpReply reply = m_network.Send(call, cancel).GetAwaiter().GetResult();
            answered();
            return Task.FromResult(reply);
        }
    }
}
