namespace Pebblewick;

/// <summary>The bar above the board of a game with levels. What counts flies to its star, and what waits into its bubble.</summary>
public abstract class LittleGameLevelsMenu : LittleGameMenu
{
    const string FlyPreset = "TreasureBoxFly", LandPreset = "ItemFly_Icon";

    LittleGameLevelsContent? Levels => (LittleGameLevelsContent?)Content;

    /// <summary>Whether the player looks on. Else all ends at once.</summary>
    protected bool IsSeen => Content != null && GameScreens.Current == GameScreen.LittleGame;

    public void FlyIntoBubble(string icon, Vector3 from, Action? onComplete)
    {
        if (!IsSeen)
        {
            onComplete?.Invoke();
            return;
        }
        AgileManager.Mode1(FlyPreset).Image(icon).MoveFromTo(from, Levels!.BubblePlace)
            .OpenEndTrigger().SetTriggers(LandPreset, Levels.Bubble, isMain: false)
            .OnAllComplete(() =>
            {
                Refresh();
                Vibration.Play(Haptic.Light);
                onComplete?.Invoke();
            }).Play();
    }

    public void FlyOutOfBubble(string icon, Vector3 to, Action onComplete)
    {
        if (!IsSeen)
        {
            onComplete();
            return;
        }
        Levels!.EmptyBubble();
        AgileManager.Mode1(FlyPreset).Image(icon).MoveFromTo(Levels.BubblePlace, to)
            .OpenStartTrigger().SetTriggers(LandPreset, Levels.Bubble, isMain: false)
            .OnSubItemComplete(_ =>
            {
                Refresh();
                Vibration.Play(Haptic.Light);
            })
            .OnAllComplete(onComplete).Play();
    }

    /// <summary>Moves the bar, and shows what a complete level has brought.</summary>
    protected void PlayGain(LittleGameCtrl_Levels.Gain gain, Action onComplete)
    {
        if (IsSeen)
            Levels!.MoveBar(gain, End);
        else
            End();

        void End() => Reveal(gain, () =>
        {
            onComplete();
            if (!PerformanceManager.HasPerformance(PerformanceManager.PerformanceType.UILittleGameReward))   // else the bar moves on from here
                Refresh();
        });
    }

    protected static void Reveal(LittleGameCtrl_Levels.Gain gain, Action onComplete)
    {
        if (gain.BoxId > 0 && GameRewardManager.Instance is { HasReward: true } rewards)
            rewards.BoxId(gain.BoxId).OnAllComplete(onComplete).Show(UIWindowManager.WindowMode.Pop);
        else
            onComplete();
    }
}
