namespace Pebblewick;

partial class UIMergeTop
{
    /// <summary>The name of the card of the piggy bank.</summary>
    public const string PiggyEntry = "PiggyEntry";

    /// <summary>The pig with what is in it. A full one can be taken right here, or says when.</summary>
    public sealed class UIPiggyBankItem : UIEntryCard
    {
        const float RollSeconds = .2f, RollPause = .5f;

        [Child("CollectBtn")] readonly PurchaseButton m_take = null!;
        Tween? m_roll;

        static PiggyBankManager Bank => PiggyBankManager.Instance!;

        public override void Refresh()
        {
            if (m_roll is { IsPlaying: true })
                return;
            ShowIcon($"a_pig_pig_{Bank.CurrentLevel}");
            Show(Bank.CurProgress);
        }

        /// <summary>Lets the bar and its number grow to what came into it, in a moment.</summary>
        public void RefreshWithAnim()
        {
            m_roll?.Kill();
            m_roll = Tween.Value(m_progress.Value, Bank.CurProgress, RollSeconds, part =>
            {
                if (Object.Alive())
                    Show(part);
            }).Delay(RollPause).Play();
        }

        /// <summary>Comes into sight, full as it is.</summary>
        /// <param name="onComplete">It is there.</param>
        public void PlayEffect(Action onComplete) => Window.MoveScroll((RectTransform)Object.Transform.Parent!, withAnim: true, () =>
        {
            if (Object.Alive())
            {
                RefreshWithAnim();
                UIMergeTop.PlayEffect("Effect_GMPigg_DiamondCollectFull", Object.Transform);
                GameAudioManager.PlaySound("sound_piggycollect");
            }
            onComplete();
        });

        void Show(float part)
        {
            m_progress.Value = part;
            m_progressText.Text = $"{(int)(part * 100)}%";
            bool isFull = part >= 1;
            if (isFull)
                m_take.Refresh(Bank.CurPurchaseId);
            if (isFull && m_take.IsOn)
                m_take.Text = LocalizationManager.GetLocalizationStr("UI_Btn_Claim");
            ShowCollect(isFull && m_take.IsOn);
            m_take.SetActive(isFull);
        }

        [Click("CollectBtn")]
        static void OnClickCollect() => Windows.Pop<UIPiggyBank>();
    }
}
