namespace Pebblewick;

/// <summary>Fits its object to the screen: when it is made, and whenever the screen changes.</summary>
public abstract class AdaptationBase : Component
{
    protected static ScreenAdaption Screen => ScreenAdaption.Instance;

    protected override void Awake()
    {
        DoAwake();
        Screen.AddListener(OnScreenChange);
        OnScreenChange();
    }

    protected override void OnDestroy()
    {
        DoDestroy();
        Screen.RemoveListener(OnScreenChange);
    }

    public void OnScreenChange()
    {
        if (!Screen.HasInit)
            return;
        GameDebug.Log("Adaptation", $"Adaptation <color=pink>{Object.Name}</color>");
        WhenScreenChange();
    }

    protected virtual void DoAwake() { }
    protected virtual void DoDestroy() { }

    /// <summary>The rule of this kind.</summary>
    protected abstract void WhenScreenChange();
}
