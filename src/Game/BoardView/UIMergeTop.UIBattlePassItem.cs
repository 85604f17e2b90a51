namespace Pebblewick;

partial class UIMergeTop
{
    /// <summary>The name of the card of the pass.</summary>
    public const string PassEntry = "PassEntry";

    /// <summary>The level of the pass, and the way to the next one.</summary>
    public sealed class UIBattlePassItem : UIEntryCard
    {
        const float FullBarSeconds = .8f;

        /// <summary>Seconds that a new level has for itself.</summary>
        const float NewLevelSeconds = .5f;

        [Child(".")] readonly ClipPlayer anim = null!;
        [Child("Icon")] readonly SceneObject m_iconTrans = null!;
        [Child("LVText")] readonly Label levelText = null!;

        /// <summary>The level that the card tells of.</summary>
        int m_level;

        static BattlePassManager Pass => BattlePassManager.Instance!;

        /// <summary>Where medals land.</summary>
        public Transform Target => m_iconTrans.Transform;

        public override void Refresh()
        {
            m_progress.Value = Pass.GetLevelProgress();
            m_level = Pass.CurrentData!.level;
            levelText.Text = $"{BattlePassData.InWork(m_level)}";
        }

        /// <summary>
        /// The bar runs from what the card shows to what the player has, and begins anew once for any number of levels. Only then the new one is told.
        /// </summary>
        public void PlayProgress(Action onComplete)
        {
            if (!anim.IsPlaying("Ani_Pass_collect"))
                anim.Play("Ani_Pass_collect");
            GameAudioManager.PlaySound("sound_battlepass_progress");
            if (m_level >= Pass.CurrentData?.level)
            {
                Run(Pass.GetLevelProgress(), onComplete);
                return;
            }
            Run(1, () =>
            {
                m_progress.Value = 0;
                Run(Pass.GetLevelProgress(), () =>
                {
                    ShowNewLevel();
                    Timer.AddDelayFunc(NewLevelSeconds, onComplete);
                });
            });
        }

        void Run(float to, Action onComplete) =>
            Tween.To(m_progress, static bar => bar.Value, static (bar, part) => bar.Value = part, to, Math.Abs(to - m_progress.Value) * FullBarSeconds).OnComplete(onComplete).Play();

        void ShowNewLevel()
        {
            if (Pass.CurrentData == null)
                return;
            Refresh();
            AgileManager.Mode2("RankingNumChange", levelText.Object).Play();
            PlayEffect("Effect_Plane_Collect", levelText.Object.Transform);
        }
    }
}
