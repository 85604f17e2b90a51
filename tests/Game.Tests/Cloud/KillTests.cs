using System.Collections.Concurrent;
using Pebblewick.Backend;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.Cloud;

/// <summary>
/// Kills the game at each moment at which something outside of it has changed, and so each start that follows, until that leads to nothing
/// new. Between two such moments a kill makes no difference.
/// </summary>
public sealed class KillTests
{
    const string Friend = "a friend's machine";
    const int FriendLevel = 20;

    /// <summary>The levels are those of the saves on this machine and in the cloud.</summary>
    [Theory]
    [InlineData("upload", 12, 5)]
    [InlineData("download", 3, 12)]
    [InlineData("late download", 3, 12)]
    [InlineData("transfer", 8, 8)]
    public void A_game_that_is_killed_at_any_moment_loses_no_save(string what, int local, int cloud)
    {
        Dictionary<string, byte[]> first = Live([], static (game, life) =>
        {
            Install.LeaveInCloud(life.Address, Convert.ToBase64String(Install.MakeSave(life.Cloud, 0)));
            Install.LeaveInCloud(life.Address, Convert.ToBase64String(Install.MakeSave(FriendLevel, 0)), Friend);
            Install.LeaveSave(life.Local, 0);
            life.Moments.Add(Outside.Take(game, life.Backend));
        })[0];
        ConcurrentDictionary<string, Dictionary<string, byte[]>> known = new() { [Outside.Describe(first)] = first };
        for (List<Dictionary<string, byte[]>> starts = [first]; starts.Count > 0;)
        {
            ConcurrentBag<Dictionary<string, byte[]>> next = [];
            Parallel.ForEach(starts, new() { MaxDegreeOfParallelism = 4 }, start =>
            {
                Dictionary<string, int> before = Outside.Furthest(start);
                foreach (Dictionary<string, byte[]> moment in Live(start, static (game, life) => Play(game, life)))
                {
                    Dictionary<string, int> now = Outside.Furthest(moment);
                    Assert.All(before, place => Assert.True(now[place.Key] >= place.Value, $"{place} was lost: {Outside.Describe(moment)}"));
                    if (known.TryAdd(Outside.Describe(moment), moment))
                        next.Add(moment);
                }
            });
            starts = [.. next];
        }
        Assert.True(known.Count > 5, string.Join('\n', known.Keys));   // it did change something

        List<Dictionary<string, byte[]>> Live(Dictionary<string, byte[]> outside, Action<TestGame, (string What, int Local, int Cloud, string Address, string Backend, Dictionary<string, byte[]> Outside, List<Dictionary<string, byte[]>> Moments)> run)
        {
            string backend = Directory.CreateTempSubdirectory("pebblewick-").FullName;
            Outside.PutInBackend(outside, backend);
            List<Dictionary<string, byte[]>> moments = [];
            using (var server = new BackendServer(backend))
                Fresh.Game((what, local, cloud, server.Address, backend, outside, moments), run);
            Directory.Delete(backend, recursive: true);
            return moments;
        }
    }

    static void Play(TestGame game, (string What, int Local, int Cloud, string Address, string Backend, Dictionary<string, byte[]> Outside, List<Dictionary<string, byte[]>> Moments) life)
    {
        (string what, int local, int cloud, string address, string backend, Dictionary<string, byte[]> outside, List<Dictionary<string, byte[]>> moments) = life;
        Outside.PutOnMachine(outside, game);
        int found = SaveProgress.Local.Level, best = Math.Max(local, cloud);
        bool isKept = game.Platform.Data.Exists("save.cloud");

        game.Connect(address);
        if (what == "late download")
            game.Platform.Http.Delay = static call => call.Address.EndsWith("/query", StringComparison.Ordinal) ? Wait.Seconds(4) : null;
        game.Platform.Http.Network = new Watched(Remember);
        game.Platform.Data.Changed = Remember;
        game.Login();
        Assert.Equal(what == "late download" && !isKept ? found : Math.Max(found, best), LocalUser.Current.MergeLevel);
        game.RunUntil(static () => GameCloud.Instance!.UserSavesSyncState is GameCloud.SyncState.SyncSuccess or GameCloud.SyncState.NotNeedSync);
        if (what == "transfer" && found < FriendLevel)
        {
            GameCloud.Instance!.UseOtherUserSavesByAccount(Friend, Install.Password);
            game.RunUntil(() => game.Platform.HasQuit);
            Assert.Equal(FriendLevel, SaveProgress.Local.Level);
        }
        else
        {
            GameApp.Instance!.SaveGame(syncToCloud: true);
            game.Frame(8);
            Assert.Equal(Math.Max(found, best), LevelInCloud(address));
        }

        void Remember() => moments.Add(Outside.Take(game, backend));
    }

    static int LevelInCloud(string address) => Math.Max(Install.ProgressInCloud(address).Level, Install.ProgressInCloud(address, "FurtherData").Level);

    sealed class Watched(Action answered) : IHttp
    {
        readonly NetworkHttp m_network = new();

        public Task<HttpReply> Send(HttpCall call, CancellationToken cancel)
        {
            HttpReply reply = m_network.Send(call, cancel).GetAwaiter().GetResult();
            answered();
            return Task.FromResult(reply);
        }
    }
}
