namespace Pebblewick;

/// <summary>Plays one animation preset at a time on its object. There are no presets yet, so each play ends at once.</summary>
public class UIAgileObject : Component
{
    public enum AnimState { None, Played, Playing, Prepare, Looping, Stoped }

    /// <summary>By which a window finds it.</summary>
    public string id = "";

    Action? m_finishedCallback;

    public AnimState State { get; private set; }

    public UIAgileObject OnAllComplete(Action? finishedCallback)
    {
        m_finishedCallback = finishedCallback;
        return this;
    }

    public void Play(string agileName)
    {
        State = AnimState.Played;
        OnComplete();
        SafeCall.Call(ref m_finishedCallback);
    }

    public void Stop(bool execComplete = true) => State = AnimState.Stoped;

    /// <summary>A preset has ended, and its caller is about to hear of it.</summary>
    protected virtual void OnComplete() { }
}
