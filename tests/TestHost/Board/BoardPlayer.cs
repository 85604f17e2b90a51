/*
 * Drives a board through random steps and checks the whole state after each one. Play makes a
 * player and calls Step, which counts items and producers, lets Draw choose a step and runs it.
 * The step acts through the hand or on the board directly and hands back an Explanation, a test
 * that Step applies to the difference between the counts before and after. The dice, the hand and
 * the story of recent steps are shared by all steps. The first failed check ends the run with an
 * exception.
 */
namespace Pebblewick.TestHost;

/// <summary>
/// Plays on a board by chance and keeps its own account of all items. It stops at the first thing that can't be right: an error line, an
/// item that came or went without a reason, a wrong count, or a board on which nothing can be done any more.
/// </summary>
public sealed partial class BoardPlayer
{
    /// <summary>Steps that are told when something goes wrong.</summary>
    const int ToldSteps = 12;

    readonly TestGame m_game;
    readonly Random m_dice;
    readonly BoardHand m_hand;
    readonly Queue<string> m_story = [];
    readonly (int Weight, Func<Explanation> Do)[] m_steps;

    /// <summary>Whether these items may be gone, and those have come.</summary>
    delegate bool Explanation(List<int> gone, List<int> come);

    BoardPlayer(TestGame game, int seed)
    {
        (m_game, m_dice) = (game, new(seed));
        // The game's own dice get the same seed before StartBoard, so whatever is drawn from them
        // there and later can be repeated along with m_dice.
        Engine.Dice.Seed(seed);
        StartBoard();
        m_hand = new(game) { TimePasses = false };
        Func<Explanation>[] steps = [Merge, Tap, Drag, PutIntoBag, TakeOutOfBag, TakeReward, GetReward, HandIn, PressButton, Hold, Wait, Reload];
        // The upper bound is excluded, so weights run from 1 to 19. None is 0, and each step can
        // be drawn in each run.
        m_steps = [.. steps.Select(step => (m_dice.Next(1, 20), step))];   // everybody has other habits
    }

    /// <summary>
    /// Read anew at each use, so that no step holds on to a board from before Reload.
    /// </summary>
    static MergeLogic Board => TestBoard.Board;

    /// <param name="steps">Most of them are a touch.</param>
    public static void Play(TestGame game, int seed, int steps)
    {
        var player = new BoardPlayer(game, seed);
        for (int i = 0; i < steps; i++)
            player.Step();
    }

    /// <summary>
    /// The checks follow the step in a fixed order, and the first that fails decides the message.
    /// What a step returns is only a test, which runs here once the new account is known.
    /// </summary>
    void Step()
    {
        // Both accounts have to be taken before the draw, since the step changes what they count.
        List<int> before = BoardAccount.Take();
        ProducerAccount producers = ProducerAccount.Take();
        TestBoard.View.Calls.Clear();
        Explanation explains = Draw().Invoke();
        (List<int> gone, List<int> come) = BoardAccount.Compare(before, BoardAccount.Take());
        // Without a difference the explanation isn't asked at all. A step that the board refused
        // passes this way, such as an order that can't be met yet.
        if ((gone.Count > 0 || come.Count > 0) && !explains(gone, come))
            Fail($"[{string.Join(' ', gone)}] went and [{string.Join(' ', come)}] came");
        if (producers.LostUntil(ProducerAccount.Take()).ToArray() is [var lost, ..])
            Fail($"the player can't make a producer of group {lost} any more");
        if (BoardAccount.FindMiscount() is { } miscount)
            Fail(miscount);
        if (m_game.ErrorLines is [var error, ..])
            Fail(error);
        if (!CanGoOn())
            Fail("nothing can be done any more");
        // Hearts are filled up after the checks, so that a long run doesn't end for want of them.
        if (HeartManager.heartCount < 10)
            HeartManager.AddHeart(100, "", refresh: false);
    }

    Func<Explanation> Draw()
    {
        // With weights 3, 5 and 2 this gives 0 to 9. A 4 becomes 1 after the first weight and -4
        // after the second, so the second step is taken. It has 3 to 7, five of ten. The sum is
        // always greater than the number drawn, so Find never comes back empty.
        int left = m_dice.Next(m_steps.Sum(static step => step.Weight));
        return Array.Find(m_steps, step => (left -= step.Weight) < 0).Do;
    }

    /// <summary>
    /// Steps call this before they act, so that the story of a failure ends with the step that
    /// caused it.
    /// </summary>
    void Tell(string step)
    {
        m_story.Enqueue(step);
        if (m_story.Count > ToldSteps)
            m_story.Dequeue();
    }

    void Fail(string what) => throw new InvalidOperationException($"{what}, after: {string.Join("; ", m_story)}.\n{Picture()}");

    /// <summary>The board, row by row, with locks as marks behind the ids.</summary>
    static string Picture() => string.Join('\n', Enumerable.Range(0, BoardGrid.BlockCountY).Select(static y =>
        string.Concat(Enumerable.Range(0, BoardGrid.BlockCountX).Select(x => (Board.GetMergeItem(x, y) is { } item ? Name(item) + new string('*', Board.GetGridLockLevel(x, y)) : "-").PadLeft(9)))));

    /// <summary>
    /// An item of a negative group is told by what it holds: one with 402 inside is written as
    /// o402.
    /// </summary>
    static string Name(MergeItem item) => item.groupId < 0 ? $"o{item.rewardFromId}" : item.Id.ToString();

    // Steps.

    Explanation Merge()
    {
        List<(Position From, Position To)> pairs = Pairs();
        return pairs.Count == 0 ? Tap() : Drag(pairs[m_dice.Next(pairs.Count)]);
    }

    Explanation Drag() => Drag((AnyCell(), AnyCell()));

    /// <summary>
    /// The items are looked up and the explanation is made before the hand moves, since afterwards
    /// other items may lie in both cells. A drag that ends where it began counts as a use of the
    /// item.
    /// </summary>
    Explanation Drag((Position From, Position To) way)
    {
        MergeItem? item = Board.GetMergeItem(way.From), other = Board.GetMergeItem(way.To);
        Tell($"drag {way.From}{(item == null ? "" : Name(item))} to {way.To}{(other == null ? "" : Name(other))}");
        Explanation explanation = item == null || other == null ? Nothing : item == other ? ExplainUse(item) : ExplainDrop(item, other);
        m_hand.Drag(way.From.x, way.From.y, way.To.x, way.To.y);
        return explanation;
    }

    Explanation Tap()
    {
        // Two of three taps go to the selected cell, if there is one, because a use often needs a
        // second tap on the same item.
        Position cell = Board.SelectPos.IsAvailable() && m_dice.Next(3) > 0 ? Board.SelectPos : AnyCell();
        MergeItem? item = Board.GetMergeItem(cell);
        Tell($"tap {cell}{(item == null ? "" : Name(item))}");
        Explanation explanation = item == null ? Nothing : ExplainUse(item);
        // The hand lets no time pass by itself, so without this pause each tap would follow the
        // last touch at once.
        if (m_dice.Next(3) == 0)
            m_game.Seconds(1.1f);
        m_hand.Tap(cell.x, cell.y);
        return explanation;
    }

    Explanation Hold()
    {
        Position cell = AnyCell();
        MergeItem? item = Board.GetMergeItem(cell);
        Tell($"hold {cell}{(item == null ? "" : Name(item))}");
        Explanation explanation = item == null ? ExplainTime : ExplainHold(item);
        // Time runs only during the hold. Other cells can change meanwhile, which is why even a
        // hold on an empty cell is explained by time.
        m_hand.TimePasses = true;
        m_hand.Hold(cell.x, cell.y, 2);
        m_hand.TimePasses = false;
        return explanation;
    }

    Explanation PutIntoBag()
    {
        Position cell = AnyCell();
        Tell($"drag {cell} to the bag");
        m_hand.DragToBar(cell.x, cell.y, button: m_dice.Next(4) > 0);
        return Nothing;
    }

    Explanation TakeOutOfBag()
    {
        // Only filled places are drawn from. With none, the step becomes a tap and isn't wasted.
        List<ItemBagArchive.BagGrid> full = ItemBagManager.Instance!.GetGrids().FindAll(static place => place.item != null);
        if (full.Count == 0)
            return Tap();
        Tell("take out of the bag");
        Board.PushToArea(full[m_dice.Next(full.Count)]);
        return Nothing;
    }

    Explanation TakeReward()
    {
        Tell("take out of the reward box");
        Board.AddRewardToArea();
        return Nothing;
    }

    Explanation GetReward()
    {
        int mergeId = s_rewards[m_dice.Next(s_rewards.Length)];
        Tell($"get {mergeId}");
        new MergeReward
        {
            // Dividing by 100 leaves the group of an id. Only a gift is given products to hold.
            type = MergeReward.RewardType.MergeItem, mergeId = mergeId, products = mergeId / 100 == TestBoard.Gift ? [new() { mergeId = Distant * 100, value = 2 }] : [],
        }.Accept("Test");
        return (gone, come) => gone.Count == 0 && come is [var one] && one == mergeId;
    }

    /// <summary>There are always three orders. They ask for a few low items, and many can be met at once.</summary>
    Explanation HandIn()
    {
        // This is the manager's own list. The loop relies on AddCurrentTask making it longer, and
        // the explanation below on a served order leaving it.
        List<MergeTask.TaskItem> orders = MergeTaskManager.Instance!.currentTasks;
        while (orders.Count < 3)
        {
            // One to three needs of groups 4 and 5 at levels 0 to 4, so ids 400 to 404 and 500 to
            // 504.
            MergeTaskManager.Instance.AddCurrentTask(new()
            {
                collects = [.. Enumerable.Range(0, m_dice.Next(1, 4)).Select(_ => new MergeTask.CollectItem { mergeId = 100 * m_dice.Next(4, 6) + m_dice.Next(5), count = 1 })],
                rewards = [new() { type = MergeReward.RewardType.MergeItem, mergeId = TestBoard.Gift * 100 }],
            });
        }
        // An order that can be met goes first. Otherwise any is tried, and the board has to leave
        // the items alone.
        MergeTask.TaskItem order = orders.Find(static order => order.collects.TrueForAll(static need => Board.CanFinishTask(need.mergeId))) ?? orders[m_dice.Next(orders.Count)];
        List<int> needs = [.. order.collects.Select(static need => need.mergeId)];
        Tell($"hand in {string.Join(' ', needs)}");
        Board.FinishTask(order);
        return (gone, come) => !orders.Contains(order) && IsNet(gone, come, needs, [TestBoard.Gift * 100]);
    }

    Explanation Wait()
    {
        int minutes = m_dice.Next(90);
        Tell($"wait {minutes} minutes");
        // The clock jumps by 0 to 89 minutes at once. The one to four seconds after it let the
        // game run and notice what is due.
        m_game.Platform.Clock.Advance(60 * minutes);
        m_hand.TimePasses = true;
        m_game.Seconds(m_dice.Next(1, 5));
        m_hand.TimePasses = false;
        return ExplainTime;
    }

    Explanation Reload()
    {
        Tell("save and load");
        string before = Engine.EngineJson.Write(Board.userMergeData);
        TestBoard.Reload();
        string after = Engine.EngineJson.Write(Board.userMergeData);
        // The old text must be found in full at the start of the new one. The first difference
        // shortens the common part and gives the place to show.
        int same = before.AsSpan().CommonPrefixLength(after);
        if (same < before.Length)
            Fail($"the board was saved as …{before.AsSpan(Math.Max(0, same - 200)).Slice(0, 300)}… and isn't any more");
        return Nothing;
    }

    /// <summary>What the bar below the board offers for the selected item.</summary>
    Explanation PressButton()
    {
        // The cases are tried from the most special to selling, and the first that fits is taken.
        // Where nothing can be pressed, the step becomes a tap.
        if (Board.GetMergeItem(Board.SelectPos) is not { IsFree: true } item)
            return Tap();
        int mergeId = item.Id;
        if (item.rewardCd > 0)
        {
            int content = item.rewardFromId;
            Tell($"open the bubble with {content}");
            Board.KeepBubbleData(content);
            Board.BuyBubble(0);
            // A bubble is counted as the negative id of its content: opening one with 402 takes
            // away -402 and brings 402.
            return (gone, come) => IsNet(gone, come, [-content], [content]);
        }
        if (item.groupId == TestBoard.Basket)
        {
            int count = Board.userMergeData.GetContainerBag(item.containerBagGroupId)!.mergeItemList.Count;
            if (count == 0)
                return Tap();
            Tell("take out of the basket");
            Board.PopOutBasketItem(item.containerBagGroupId, m_dice.Next(count));
            return Nothing;
        }
        if (item.giftLock || item.giftCd > 0)
        {
            Tell("open a gift");
            if (item.giftLock)
                Board.StartUnlockGift();
            else
                Board.OpenGiftNow(0);
            return Nothing;
        }
        if (item.containerCdPart.Count > 0)
        {
            Tell("skip a wait");
            Board.SkipCd(0);
            return Nothing;
        }
        if (!Board.CanRemove(item))
            return Tap();
        Tell($"sell {mergeId}");
        Board.RemoveSelectItem();
        // Half of the sales are taken back at once, and then the account has to be as it was
        // before.
        if (m_dice.Next(2) == 0)
            return (gone, come) => IsNet(gone, come, [mergeId], []);
        Board.GetRemovedItemBack();
        return Nothing;
    }

    /// <summary>One with an item, most of the time.</summary>
    Position AnyCell()
    {
        Position cell = BoardGrid.Cells[m_dice.Next(BoardGrid.Cells.Length)];
        // Up to three more draws while the cell is empty or its item isn't free. With half of the
        // cells good, all four miss in 1 of 16 cases, so callers must expect an empty or locked
        // cell.
        for (int i = 0; i < 3 && Board.GetMergeItem(cell) is null or { IsFree: false }; i++)
            cell = BoardGrid.Cells[m_dice.Next(BoardGrid.Cells.Length)];
        return cell;
    }

    static List<(Position, Position)> Pairs()
    {
        List<(Position, Position)> pairs = [];
        foreach (Position from in BoardGrid.Cells)
        {
            // An item of the highest level has nothing to become, so it can't start a pair.
            if (Board.GetMergeItem(from) is not { IsCounted: true } item || item.mergeLevel == Catalogue.GetGroupMaxLevel(item.groupId))
                continue;
            foreach (Position to in BoardGrid.Cells)
            {
                // Pairs have a direction. Two items that merge both ways are listed twice, and a
                // cell is never paired with itself.
                if (from != to && Board.CanMergeItem(item, to))
                    pairs.Add((from, to));
            }
        }
        return pairs;
    }

    /// <summary>Whether the player can merge, make room or make something new.</summary>
    static bool CanGoOn()
    {
        if (Pairs().Count > 0)
            return true;
        // A merge needs no empty cell, but anything from the reward box, the bag or a producer
        // does.
        bool hasRoom = Board.HasEmptyPos();
        if (hasRoom && (Board.GetRewardItemCount() > 0 || ItemBagManager.Instance!.GetGrids().Exists(static place => place.item != null)))
            return true;
        foreach (Position cell in BoardGrid.Cells)
        {
            // Selling or using up an item makes room by itself, so these count even on a full
            // board.
            if (Board.GetMergeItem(cell) is { IsFree: true } item && (Board.CanRemove(item) || IsUsedUp(item) || (hasRoom && Makes(item).Count > 0)))
                return true;
        }
        return false;
    }
}
