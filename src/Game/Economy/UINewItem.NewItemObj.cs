namespace Pebblewick;

partial class UINewItem
{
    /// <summary>A reward with its picture and how much of it there is. It is out of sight at first.</summary>
    sealed class NewItemObj
    {
        public readonly Transform trans;
        public readonly MergeReward reward;

        public NewItemObj(SceneObject item, MergeReward reward)
        {
            (trans, this.reward) = (item.Transform, reward);
            SceneObject picture = item.Find("Normal")!;
            picture.Get<Image>()!.SetSprite(reward.GetRewardIcon());
            picture.Find("Count")!.Get<Label>()!.Text = reward.GetCountStr();
            item.SetActive(false);
        }
    }
}
