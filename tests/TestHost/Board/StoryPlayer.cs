using Pebblewick.Engine;

namespace Pebblewick.TestHost;

/// <summary>Plays the real content as a sensible player would: serves orders, merges what goes together, and makes what is asked for.</summary>
public sealed class StoryPlayer
{
    const int SessionsADay = 5, EnergyOfASession = 100, HoursBetween = 3, KeptRoom = 3;

    readonly TestGame m_game;

    /// <summary>Starts a new game with the tables of the content.</summary>
    public StoryPlayer(TestGame game)
    {
        m_game = game;
        foreach (string bundle in (ReadOnlySpan<string>)["resources", "bundles/" + StartState.GameDatas])
            AssetBundle.Open(bundle, new(bundle, game.Platform.Package.Read(bundle)));
        game.RunUntil(GameSettingLoader.LoadSettingData());
        AutoTaskSettingData.Instance.taskRanges = [];   // only the story
        _ = new GameRewardManager();
        _ = new MergeDataManager();
        _ = new MergeLevelManager();
        _ = new ProduceManager();
        _ = new ItemBagManager();
        _ = new ItemValueManager();
        MergeView.Create = static () => new RecordingMergeView();
        MergeLogic board = new();
        _ = new MergeTaskManager();
        board.ShowMergeArea();
        _ = new BoardHand(game);
    }

    static MergeLogic Board => MergeLogic.Instance!;
    static MergeDataManager Catalogue => MergeDataManager.Instance!;
    public static List<MergeTask.TaskItem> Orders => MergeTaskManager.Instance!.currentTasks;

    /// <summary>What came out of producers, and the orders that were served.</summary>
    public int Products { get; private set; }

    public int Served { get; private set; }

    /// <summary>How often items had to go to make room.</summary>
    public int GivenAway { get; private set; }

    /// <summary>Cells that are still in a web or a box, or wait for a level.</summary>
    public static int LockedCells => MergeLogic.Cells.Count(static cell => Board.GetMergeItem(cell) is { IsFree: false });

    /// <summary>How far the player has come.</summary>
    public override string ToString() =>
        $"level {LocalUser.Current.MergeLevel}, {LocalUser.Current.Star} stars, {Served} orders served, {Products} products, {GivenAway} given away, {LockedCells} cells locked";

    /// <summary>Plays until the energy of each session of a day is used up.</summary>
    public void PlayDay()
    {
        for (int session = 0; session < SessionsADay; session++)
        {
            while (Step()) { }
            m_game.Platform.Clock.Advance(HoursBetween * 3600);
            m_game.Seconds(1.5f);
            HeartManager.AddHeart(Math.Max(0, EnergyOfASession - HeartManager.heartCount), "", refresh: false);
            Board.TryUnlockGrid();
        }
        m_game.Platform.Clock.Advance((24 - SessionsADay * HoursBetween) * 3600);
    }

    /// <summary>Does the next sensible thing; false when the player has to wait.</summary>
    public bool Step() => Serve() || TakeReward() || Use() || Merge() || Produce() || MakeRoom();

    bool Serve()
    {
        if (Orders.Find(static order => !MergeTaskManager.IsLocked(order)
            && order.collects.GroupBy(static need => need.mergeId).All(static needs => Board.GetAreaItemCount(needs.Key) >= needs.Count())) is not { } ready)
            return false;
        Board.FinishTaskNoAnim(ready);
        if (Orders.Contains(ready))
            throw new InvalidOperationException($"Order {ready.id} can't be served.");
        Served++;
        return true;
    }

    static bool TakeReward() => Board.GetRewardItemCount() > 0 && Room() > KeptRoom && Board.AddRewardToArea();

    /// <summary>Collects and opens what can't be merged.</summary>
    static bool Use()
    {
        foreach (Position cell in MergeLogic.Cells)
        {
            if (Board.GetMergeItem(cell) is not { IsFree: true, groupId: > 0 } item)
                continue;
            if (Catalogue.GetCollectConfig(item.groupId, item.mergeLevel) is { type: not MergeData.CollectType.Material } && Board.CollectItem(cell))
                return true;
            if (Catalogue.GetGiftConfig(item.groupId, item.mergeLevel) == null)
                continue;
            if (item.giftLock)
                Board.OpenGift(cell);
            if (Board.GiftProduce(cell))
                return true;
        }
        return false;
    }

    /// <summary>Frees what lies in webs first, since that opens the boxes beside it.</summary>
    static bool Merge()
    {
        (Position From, Position To)? best = null;
        foreach (Position from in MergeLogic.Cells)
        {
            if (Board.GetMergeItem(from) is not { IsFree: true, groupId: > 0 } item || item.mergeLevel >= Catalogue.GetGroupMaxLevel(item.groupId) || IsKept(item))
                continue;
            foreach (Position to in MergeLogic.Cells)
            {
                if (to == from || Board.GetMergeItem(to) is not { openLevel: 0, lockLevel: <= 1 } other || other.Id != item.Id)
                    continue;
                if (other.lockLevel == 1)
                {
                    Board.MergeItem(from, to, needReduceCount: false);
                    Board.SetGridLockLevel(to, 0);
                    return true;
                }
                best ??= (from, to);
            }
        }
        if (best is not { } pair)
            return false;
        Board.MergeItem(pair.From, pair.To, needReduceCount: true);
        return true;
    }

    /// <summary>Whether an open order waits for it and for nothing like it that lies there.</summary>
    static bool IsKept(MergeItem item)
    {
        int needed = Orders.Where(static order => !MergeTaskManager.IsLocked(order)).Sum(order => order.collects.Count(need => need.mergeId == item.Id));
        return needed > 0 && Board.GetAreaItemCount(item.Id) <= needed + 1 && Room() > KeptRoom;
    }

    /// <summary>Prefers a producer of what orders ask for.</summary>
    bool Produce()
    {
        if (HeartManager.heartCount < 1 || Room() == 0)
            return false;
        foreach (bool wanted in (ReadOnlySpan<bool>)[true, false])
        {
            foreach (Position cell in MergeLogic.Cells)
            {
                if (Board.GetMergeItem(cell) is { IsFree: true, groupId: > 0 } item && Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) is { } producer
                    && (!wanted || Orders.Exists(order => !MergeTaskManager.IsLocked(order) && order.collects.Exists(need => Gives(producer, need.mergeId))))
                    && Board.ContainerProduce(cell))
                {
                    Products++;
                    return true;
                }
            }
        }
        return false;
    }

    static bool Gives(MergeData.ContainerItem producer, int mergeId) =>
        Board.GetAreaItemCount(mergeId) == 0 && producer.products.Exists(product => product.mergeId / 100 == mergeId / 100);

    /// <summary>Gives away the least of what nobody asks for.</summary>
    bool MakeRoom()
    {
        if (Room() > 0 || HeartManager.heartCount < 1)
            return false;
        Position least = MergeLogic.Cells.Where(static cell => Board.GetMergeItem(cell) is { IsFree: true, groupId: > 0 } item
                && !Catalogue.IsContainerItem(item.groupId) && Catalogue.GetSpecialConfig(item.groupId, item.mergeLevel) == null)
            .MinBy(static cell => Board.GetMergeItem(cell)!.mergeLevel);
        Board.RemoveMergeItem(least);
        GivenAway++;
        return true;
    }

    static int Room() => MergeLogic.Cells.Count(static cell => Board.GetMergeItem(cell) == null);
}
