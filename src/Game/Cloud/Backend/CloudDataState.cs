namespace Pebblewick;

/// <summary>Decides when something that came from the backend should be fetched again.</summary>
/// <param name="refreshInterval">Seconds; with 0 or less only the state decides.</param>
/// <param name="refreshCondition">While it is false, nothing is fetched.</param>
public sealed class CloudDataState(int refreshInterval, Action<CloudDataState.RequestState>? onDataStateChange, Func<bool>? refreshCondition)
{
    public enum RequestState { None, Requesting, RequestSuccess, RequestFail, Checked }

    RequestState state;

    /// <summary>The last success, by the machine's own clock.</summary>
    DateTime refreshTime;

    bool ignoreInterval;

    public RequestState GetState() => state;

    public void SetState(RequestState newState)
    {
        state = newState;
        onDataStateChange?.Invoke(newState);
        if (state == RequestState.RequestSuccess)   // the callback may have gone on
            refreshTime = Time.LocalNow;
    }

    public void SetIgnoreInterval(bool ignore) => ignoreInterval = ignore;
    public void ResetRefreshTime() => refreshTime = default;
    public void ResetState() => state = RequestState.None;

    public bool NeedRefresh()
    {
        if (state is RequestState.Requesting or RequestState.RequestSuccess)
            return false;
        if (refreshCondition?.Invoke() == false)
        {
            state = RequestState.Checked;
            return false;
        }
        if (ignoreInterval)
            return true;
        return refreshInterval <= 0 ? state != RequestState.Checked : refreshTime.AddSeconds(refreshInterval) <= Time.LocalNow;
    }
}
