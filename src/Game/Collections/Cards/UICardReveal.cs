namespace Pebblewick;

/// <summary>Shows what the cards have brought, one thing after another, in the same window or in the next one.</summary>
public abstract class UICardReveal : UIWindow
{
    [Child("Stage")] protected readonly ClipPlayer m_animation = null!;

    /// <summary>Taps count only when all stands still.</summary>
    protected bool m_isPlaying;

    protected static CardSeasonManager Manager => CardSeasonManager.Instance!;

    public override string ShowSound => "";
    public override bool KeepsOthersOut => true;
    public override BackKeyTurn BackKey => BackKeyTurn.AmongPops;

    /// <summary>Takes the next thing and begins to show it.</summary>
    protected abstract void RefreshView();

    protected override void OnPreShow() => Manager.LoadPictures();

    /// <summary>Clips play only on what is switched on.</summary>
    protected override Task OnPreShowAsync()
    {
        RefreshView();
        return Task.CompletedTask;
    }

    /// <summary>The player has taken what was shown.</summary>
    protected void GoOn()
    {
        if (Manager.GoOn(this))
            RefreshView();
    }

    protected override void OnGone() => Manager.OnWindowGone();
}
