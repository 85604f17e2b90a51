namespace Pebblewick;

partial class UIMergeTop
{
    /// <summary>The name of the card of the piggy bank.</summary>
    public const string PiggyEntry = "PiggyEntry";

    /// <summary>The pig with what is in it. A full one can be taken right here.</summary>
    public sealed class UIPiggyBankItem : UIEntryCard
    {
        const float RollSeconds = .2f;

        static PiggyBankManager Bank => PiggyBankManager.Instance!;

        public override void Refresh()
        {
            ShowIcon($"a_pig_pig_{Bank.CurrentLevel}");
            Show(Bank.CurProgress);
        }

        /// <summary>Lets the bar and its number grow to what came into it.</summary>
        public void RefreshWithAnim()
        {
            bool isFull = Bank.CurProgress >= 1;
            PlayEffect(isFull ? "Effect_GMPigg_DiamondCollectFull" : "Effect_GMPigg_DiamondCollect", Object.Transform);
            GameAudioManager.PlaySound("sound_piggycollect");
            Tween.Value(m_progress.Value, Bank.CurProgress, RollSeconds, part =>
            {
                if (Object.Alive())
                    Show(part);
            }).Play();
        }

        void Show(float part)
        {
            m_progress.Value = part;
            m_progressText.Text = $"{(int)(part * 100)}%";
            ShowCollect(part >= 1);
        }

        [Click("CollectBtn")]
        static void OnClickCollect() => Windows.Pop<UIPiggyBank>();
    }
}
