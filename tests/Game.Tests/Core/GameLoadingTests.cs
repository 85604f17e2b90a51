/*
 * Plays one loading screen from its first frame until it is hidden and destroyed. Screen replaces
 * the view with a bare object and fields that record progress and timeouts, and its animations
 * finish at once, so the timing measured comes from GameLoading alone. The bar first fills by
 * itself up to InnerMaxProgress, then follows SetOuterProgress.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class GameLoadingTests
{
    sealed class Screen : GameLoading
    {
        public float Shown;
        public int TimeOuts;

        protected override void CreateView() => loadingTrans = new SceneObject("Screen").Transform;
        protected override void ShowLoadingAnimation(Action onShown) => onShown();
        protected override void HideLoadingAnimation(Action onHidden) => onHidden();
        protected override void SetProgress(string text, float bundleProgress, float progress, bool downloading) => Shown = progress;
        protected override void OnTimeOut() => TimeOuts++;
    }

    [Fact]
    public void The_bar_fills_by_itself_then_by_its_owner_and_then_the_screen_goes() => Fresh.Game(static game =>
    {
        var screen = GameLoading.Get<Screen>();
        // The owner can't set progress until InnerMaxProgress has given it a share of the bar;
        // after that, a value below that share, such as .5 under .6, is out of range.
        Assert.Throws<InvalidOperationException>(() => screen.SetOuterProgress(.7f, ""));
        bool hidden = false;
        screen.SetMinDuration(.2f).InnerMaxProgress(.6f).AutoHideCondition(static () => true).OnHideOver(() => hidden = true);
        Assert.Throws<ArgumentOutOfRangeException>(() => screen.SetOuterProgress(.5f, ""));
        screen.ShowLoading();
        Run(.25f);
        // A quarter of a second is half of that minimum, so the bar stands at half of .6, about
        // .3.
        Assert.InRange(screen.Shown, .28f, .32f);   // a minimum below half a second counts as half a second
        Run(1);
        Assert.Equal(.6f, screen.Shown);
        Run(20);
        Assert.Equal(1, screen.TimeOuts);           // nothing has come for long

        screen.SetOuterProgress(1, "");
        Run(.5f);
        Assert.InRange(screen.Shown, .73f, .77f);
        // The hide condition is true from the start, but the screen stays until the bar is full.
        Assert.False(hidden);
        Run(1.2f);
        Assert.True(hidden);

        Task gone = GameLoading.TryDestory<Screen>();
        game.RunUntil(() => gone.IsCompleted);
        Assert.NotSame(screen, GameLoading.Get<Screen>());

        void Run(float seconds)
        {
            // Plays 64 rounds to the second; the game's frame comes before the update of the
            // screens.
            for (int i = 0; i < seconds * 64; i++)
            {
                game.Frame();
                GameLoading.Update();
            }
        }
    });
}
