namespace Pebblewick;

partial class UserMergeData
{
    /// <summary>The stock of a producer.</summary>
    partial class MergeItem
    {
        const string Tag = "TestContainer";

        MergeData.ContainerItem Producer => Catalogue.GetContainerConfig(groupId, mergeLevel)!;

        /// <summary>The factor on all refills, which the team can change from afar.</summary>
        public static float GetProduceCountTime()
        {
            const int Whole = 100;
            int percent = CloudFlag.GetInt("ProduceCountTime", Whole);
            return (percent > 0 ? percent : Whole) / 100f;
        }

        /// <summary>One level up. What was drawn for the old one is let go, or a better producer would go on giving that.</summary>
        public void Rise()
        {
            mergeLevel++;
            prepareProducts.Clear();
        }

        public void RefillPrepareList(int groupId, int level, int addCount) => prepareProducts = Catalogue.GetContainerProducts(groupId, level, addCount);

        public void FillContainerByCount(int count)
        {
            Fill(products, count);
            GameDebug.Log(Tag, $"按个填充容器，填充{count}个");
        }

        /// <summary>Fills the stock with what a refill brings.</summary>
        public void FillContainerByItem(int count)
        {
            Fill(refillProducts, count);
            GameDebug.Log(Tag, $"道具填充容器，填充{count}个");
        }

        /// <param name="part">How many parts of the stock have come back; 0 for all.</param>
        public void FillContainerByPart(int part)
        {
            MergeData.ContainerItem producer = Producer;
            int due = part == 0 ? producer.times : part * producer.OnePartCount;
            int count = Math.Min((int)MathF.Ceiling(GetProduceCountTime() * due), producer.times - products.Count);
            FillContainerByCount(count);
            GameDebug.Log(Tag, $"按段填充容器，填充{count}个");
        }

        void Fill(List<int> stock, int count)
        {
            for (int i = 0; i < count; i++)
            {
                if (prepareProducts.Count == 0)
                    RefillPrepareList(groupId, mergeLevel, (int)(GetProduceCountTime() * Producer.times));
                if (prepareProducts.Count == 0)
                    return;
                stock.Add(prepareProducts[0]);
                prepareProducts.RemoveAt(0);
            }
        }
    }
}
