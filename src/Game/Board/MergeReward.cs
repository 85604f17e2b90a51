namespace Pebblewick;

/// <summary>Something that the player gets. Those of tables are shared; change a copy.</summary>
public sealed class MergeReward : PurchaseSetting.IReward
{
    /// <summary>What the player gets. Tables and saves hold the numbers.</summary>
    public enum RewardType : byte
    {
        Star, Diamond, Heart, Exp, MergeItem, CardPackage, BP, RacePoint, MissionScore, Material, LittleGameHeart, LittleGameItem, Puzzle,
        PetPuzzle, Skin, TileCoin, Gold, Silver, Copper,
    }

    public RewardType type = RewardType.Exp;
    public int count = 1;

    /// <summary>The item of the board or of a little game.</summary>
    [Names("item")] public int mergeId;

    /// <summary>Whether the products come in the order in which they stand here.</summary>
    public bool fixedOrder;

    /// <summary>What a producer or gift holds when it comes.</summary>
    public List<MergeData.ProductItem> products = [];

    public int cardPackageId, petPuzzleId, skinId;

    /// <summary>Gives it to the player, and keeps it for the window that shows what came.</summary>
    public void Accept(string sources) => GameRewardManager.Instance?.Append(this, sources);

    public MergeReward Copy()
    {
        var copy = (MergeReward)MemberwiseClone();
        copy.products = [.. products];
        return copy;
    }

    /// <summary>For tables: whoever gets these must get something.</summary>
    /// <param name="giver">Named when there is nothing.</param>
    /// <exception cref="InvalidDataException">There are no rewards, or an empty one, which would never arrive.</exception>
    public static void Check(IEnumerable<MergeReward> rewards, string giver)
    {
        bool any = false;
        foreach (MergeReward reward in rewards)
        {
            if (reward.count < 1)
                throw new InvalidDataException($"{giver} gives {reward.count} × {reward.type}.");
            any = true;
        }
        if (!any)
            throw new InvalidDataException($"{giver} gives nothing.");
    }

    /// <summary>Copies, with equal ones as one.</summary>
    public static List<MergeReward> Merged(IEnumerable<MergeReward> rewards)
    {
        List<MergeReward> merged = [];
        foreach (MergeReward reward in rewards)
        {
            if (merged.Find(reward.IsSame) is { } same)
                same.count = same.count.Plus(reward.count);
            else
                merged.Add(reward.Copy());
        }
        return merged;
    }

    /// <summary>The name of its picture.</summary>
    public string GetRewardIcon() => RewardKinds.Of(type).Icon(this);

    public string GetCountStr() => "x" + count;

    /// <summary>Whether both give the same.</summary>
    public bool IsEquals(MergeReward? other) =>
        IsSame(other) && other is not null && (count, fixedOrder, products.Count) == (other.count, other.fixedOrder, other.products.Count);

    /// <summary>Whether both are of one kind, so that they can be shown as one.</summary>
    public bool IsSame(MergeReward? other) => type == other?.type && (RewardKinds.Of(type).Variant is not { } variant || variant(this) == variant(other));
}
