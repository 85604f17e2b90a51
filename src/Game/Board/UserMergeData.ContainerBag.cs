namespace Pebblewick;

partial class UserMergeData
{
    /// <summary>A basket of producers. Its cell on the board shows one of them and produces like it.</summary>
    public sealed class ContainerBag
    {
        /// <summary>From this level on a merged producer comes full.</summary>
        const int FullLevel = 5;

        public int bagGroupId;
        public List<MergeItem> mergeItemList = [];

        /// <summary>The place of the item that is shown.</summary>
        public int curSelectIndex;

        public void AddMergeItem(MergeItem item)
        {
            mergeItemList.Add(item.Copy());
            Sort();
        }

        /// <summary>The highest come first, and of equal ones those with more refills.</summary>
        public void Sort()
        {
            mergeItemList = [.. mergeItemList.OrderByDescending(static item => item.mergeLevel).ThenByDescending(static item => item.refillProducts.Count)];
            ResetIndex();
        }

        /// <summary>Shows the first one.</summary>
        public void ResetIndex() => curSelectIndex = 0;

        /// <summary>The shown one.</summary>
        public MergeItem? GetItem() => GetItem(curSelectIndex);

        /// <summary>Past the end, the first one, which is also shown from then on.</summary>
        public MergeItem? GetItem(int index)
        {
            if (mergeItemList.Count == 0)
                return null;
            if (index >= mergeItemList.Count)
                index = curSelectIndex = 0;
            return mergeItemList[index];
        }

        /// <summary>Merges all that can; false when nothing could.</summary>
        public bool AutoMerge()
        {
            bool merged = false;
            while (TryMerge())
                merged = true;
            return merged;
        }

        /// <summary>Merges one pair.</summary>
        public bool TryMerge()
        {
            for (int i = 0; i < mergeItemList.Count; i++)
            {
                MergeItem first = mergeItemList[i];
                if (first.mergeLevel == Catalogue.GetGroupMaxLevel(first.groupId))
                    continue;
                int other = mergeItemList.FindIndex(i + 1, item => item.mergeLevel == first.mergeLevel);
                if (other < 0)
                    continue;
                Merge(first, mergeItemList[other]);
                mergeItemList.RemoveAt(other);
                return true;
            }
            return false;
        }

        static void Merge(MergeItem first, MergeItem second)
        {
            MergeLogic board = MergeLogic.Instance!;
            first.Rise();
            (int group, int level) = (first.groupId, first.mergeLevel);
            if (Catalogue.GetContainerConfig(group, level) is { } producer)
            {
                Refill(first, second, producer.times);
                if (!MergeBoard.InTutorial && board.GetUserMergedInfo(group, level) == 0 && level >= board.GetMaxInfoLevel(group))
                    MergeLogic.ShowNewContainerUI(group, level);
            }
            board.SetUserMergedInfo(group, level, 2);
            board.NoteItem(first.Id);
        }

        static void Refill(MergeItem first, MergeItem second, int times)
        {
            if (first.mergeLevel >= FullLevel)
            {
                first.products.Clear();
                first.FillContainerByPart(0);
                return;
            }
            if (second.products.Count > first.products.Count)
                first.products = second.products;
            first.containerCdPart.Clear();
            float factor = MergeItem.GetProduceCountTime();
            GameDebug.Log("ProduceTime", $"ProduceTime:{factor}");
            int more = (int)(factor * times);
            if (more > 0)
                first.FillContainerByCount(more);
            first.refillProducts.AddRange(second.refillProducts);
        }
    }
}
