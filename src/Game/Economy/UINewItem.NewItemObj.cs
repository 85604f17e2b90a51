namespace Pebblewick;

partial class UINewItem
{
    /// <summary>A reward with its picture and how much of it there is. It is out of sight at first.</summary>
    sealed class NewItemObj : UIPart
    {
        [Child("Normal")] Image m_picture = null!;
        [Child("Normal/Count")] Label m_count = null!;

        public Transform trans => Object.Transform;

        public MergeReward reward { get; private set; } = null!;

        public void Show(MergeReward shown)
        {
            reward = shown;
            m_picture.SetSprite(reward.GetRewardIcon());
            m_count.Text = reward.GetCountStr();
            SetActive(false);
        }
    }
}
