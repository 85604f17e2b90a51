namespace Pebblewick;

partial class MergeData
{
    /// <summary>Produces other items.</summary>
    public sealed class ContainerItem
    {
        /// <summary>What happens to an empty one.</summary>
        public enum OverType { CD, BecomeNew, Destory, Explode }

        /// <summary>The price of one product.</summary>
        public int energy;

        /// <summary>Products of a full stock.</summary>
        public int times;

        /// <summary>Seconds until an empty stock is full.</summary>
        public int cd;

        /// <summary>How often each comes out of its pool; see <see cref="ProduceManager"/>.</summary>
        public List<ProductItem> products = [];

        /// <summary>Puts products around itself by itself.</summary>
        public bool isAuto;

        public int autoTimes, autoCd;

        /// <summary>What a little game asks for all its charges at once, in diamonds.</summary>
        public int autoCdPrice = 12;

        /// <summary>What comes by itself, with weights.</summary>
        public List<ProductItem> autoProducts = [];

        public OverType overType;

        /// <summary>What it turns into.</summary>
        public ProductItem overItem = new();

        /// <summary>A new one has to recharge first.</summary>
        public bool emptyInit;

        /// <summary>In how many parts the stock comes back.</summary>
        public int cdPart = 1;

        /// <summary>False while something flies to the cell of an automatic one.</summary>
        [NonSerialized] public bool m_bCanWork = true;

        /// <summary>Seconds until a part of the stock is back.</summary>
        public int OnePartCD => (int)MathF.Ceiling((float)cd / Math.Max(1, cdPart));

        public int OnePartCount => (int)MathF.Ceiling((float)times / Math.Max(1, cdPart));

        /// <summary>The level in which it gives most things of a group; 0 for what comes out of it only by a refill.</summary>
        public int GetCommonLevel(int groupId) => (autoProducts.Count > 0 ? autoProducts : products)
            .Where(product => MergeDataManager.GetMergeGroupId(product.mergeId) == groupId)
            .MaxBy(static product => (product.value, product.mergeId)) is { } common ? MergeDataManager.GetMergeLevel(common.mergeId) : 0;
    }
}
