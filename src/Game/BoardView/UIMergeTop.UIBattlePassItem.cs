namespace Pebblewick;

partial class UIMergeTop
{
    /// <summary>The name of the card of the pass.</summary>
    public const string PassEntry = "PassEntry";

    /// <summary>The level of the pass, and the way to the next one.</summary>
    public sealed class UIBattlePassItem : UIEntryCard
    {
        const float FullBarSeconds = .8f;

        [Child(".")] readonly ClipPlayer anim = null!;
        [Child("Icon")] readonly SceneObject m_iconTrans = null!;
        [Child("LVText")] readonly Label levelText = null!;

        /// <summary>The level that the card tells of, and the one that its bar fills.</summary>
        int m_level, m_barLevel;

        Tween? m_run;

        /// <summary>Those who wait until the bar has run.</summary>
        Action? m_onRun;

        static BattlePassManager Pass => BattlePassManager.Instance!;

        /// <summary>Where medals land.</summary>
        public Transform Target => m_iconTrans.Transform;

        public override void Refresh()
        {
            m_progress.Value = Pass.GetLevelProgress();
            m_level = m_barLevel = Pass.CurrentData!.level;
            levelText.Text = $"{m_level}";
        }

        /// <summary>
        /// The bar runs from what the card shows to what the player has, and begins anew once for any number of levels. Only then the new one is told.
        /// </summary>
        public void PlayProgress(Action onComplete)
        {
            if (!anim.IsPlaying("Ani_Pass_collect"))
                anim.Play("Ani_Pass_collect");
            GameAudioManager.PlaySound("sound_battlepass_progress");
            m_onRun += onComplete;
            m_run?.Kill();   // one medal more: the bar goes on from where it is
            Run();
        }

        void Run()
        {
            if (m_barLevel < Pass.CurrentData?.level)
                RunTo(1, () =>
                {
                    (m_progress.Value, m_barLevel) = (0, Pass.CurrentData?.level ?? m_barLevel);
                    Run();
                });
            else
                RunTo(Pass.GetLevelProgress(), Arrive);
        }

        void RunTo(float to, Action onComplete) => m_run =
            Tween.To(m_progress, static bar => bar.Value, static (bar, part) => bar.Value = part, to, Math.Abs(to - m_progress.Value) * FullBarSeconds).OnComplete(onComplete).Play();

        void Arrive()
        {
            Action? done = m_onRun;
            m_onRun = null;
            done?.Invoke();
            if (m_level < Pass.CurrentData?.level)
                ShowNewLevel();
        }

        void ShowNewLevel()
        {
            Refresh();
            AgileManager.Mode2("UIBattlePass_Unlock", levelText.Object).Play();
            PlayEffect("Effect_Plane_Collect", levelText.Object.Transform);
        }
    }
}
