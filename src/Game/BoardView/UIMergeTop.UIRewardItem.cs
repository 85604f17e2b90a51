namespace Pebblewick;

partial class UIMergeTop
{
    /// <summary>Something that an order brings.</summary>
    sealed class UIRewardItem(SceneObject item)
    {
        readonly Image imageIcon = item.Find("ImageIcon")!.Get<Image>()!;
        readonly Label textCount = item.Find("TextCount")!.Get<Label>()!;

        public bool IsShown => item is { Destroyed: false, ActiveSelf: true };

        /// <param name="reward">Null leaves the place empty.</param>
        public void Show(MergeReward? reward)
        {
            item.SetActive(reward != null);
            if (reward == null)
                return;
            imageIcon.SetSprite(reward.GetRewardIcon());
            textCount.Text = $"+{reward.count}";
        }

        /// <summary>Lets its picture rise from the card.</summary>
        public void PlayReward(float delay, Action? onComplete)
        {
            Vector3 place = imageIcon.Transform.Position;
            AgileManager.Mode1("UI_RewardFly").Image(imageIcon.Sprite?.Name ?? "").SetStartPos(place).Delay(delay)
                .OnStart(_ => item.SetActive(false)).OnAllComplete(() => onComplete?.Invoke()).Play();
        }
    }
}
