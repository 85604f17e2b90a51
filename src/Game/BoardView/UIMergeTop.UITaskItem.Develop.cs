/*
 * Adds developer numbers to the card of an order and a tap that ends it without its things.
 * SetData calls ShowNumbers for each order, which also decides whether the tappable label is
 * there.
 */
namespace Pebblewick;

partial class UIMergeTop
{
    partial class UITaskItem
    {
        /// <summary>For developers: which order it is, and what each thing on it is worth. A tap serves it with nothing.</summary>
        void ShowNumbers()
        {
            idTrans.SetActive(GameApp.DevelopMode);
            if (!GameApp.DevelopMode)
                return;
            idText.Text = $"ID:{taskItem.id}";
            valueText.Text = $"V:{string.Join('+', taskItem.collects.Select(static need => ValueOf(need.mergeId)))}";
        }

        static int ValueOf(int mergeId)
        {
            MergeDataManager catalogue = MergeDataManager.Instance!;
            MergeDataManager.ParseMergeId(mergeId, out int group, out int level);
            // The first source that has a container config sets the price factor; -1 means none,
            // and the factor stays 1. A factor of 1.5 and a difficulty of 3 give 4.5, shown as 5.
            int producer = catalogue.GetFromList(group, level, skipGift: true).FirstOrDefault(from =>
                catalogue.GetContainerConfig(MergeDataManager.GetMergeGroupId(from), MergeDataManager.GetMergeLevel(from)) != null, -1);
            float score = producer < 0 ? 1 : ChainManager.GetPriceFactor(MergeDataManager.GetMergeGroupId(producer));
            return (int)MathF.Ceiling(score * ItemValueManager.Instance!.GetDifficultyValue(mergeId));
        }

        [Click("IDTrans")]
        void ForceFinish()
        {
            if (m_collected || MergeTaskManager.IsLocked(taskItem))
                return;
            // Set first, so that a second tap and later calls of CheckFinished return early.
            m_collected = true;
            buttonCollect.SetActive(false);
            MergeLogic.Instance!.CompleteTask(taskItem);
            Window.DeliverNothing(this);
        }
    }
}
