namespace Pebblewick;

/// <summary>Brings asset bundles onto the device and into memory, and finds assets in them by name.</summary>
public static partial class GameBundleManager
{
    public enum RemoteServerType { Local, Test, Release }

    public interface IBundleRequestAction
    {
        IBundleRequestAction OnCondition(Func<bool> condition);
        IBundleRequestAction OnComplete(Action<IBundleRequestState> callback);
        IBundleRequestAction OnStart(Action<IBundleRequestState> callback);
        IBundleRequestAction OnProgressChange(Action<IBundleRequestState> callback);
        IBundleRequestAction SetTag(object? tag);
        IBundleRequestAction SetGroup(string group);
        void Update();
        void Start();
    }

    public interface IBundleRequestState
    {
        float GetProgress();
        object? GetTag();
        string GetGroup();
        BundleRequest.State GetState();
        string GetBundleName();
        bool IsComplete();
        bool IsDownloading();
        ulong GetSize();
        ulong GetDownloadedSize();
        string GetUrl();
    }

    public static event Action<IBundleRequestState>? OnBundleComplete;
    public static event Action<IBundleRequestState, float>? OnBundleProgressChange;

    /// <summary>Requests have failed for good, and no others are left.</summary>
    public static event Action<List<BundleRequest>>? OnErrorHappen;

    public static Task Init(RemoteServerType serverType, string cdnurl, List<string>? backupUrls) => throw new NotImplementedException();
    public static void Update() => throw new NotImplementedException();

    /// <summary>Whether a newer content must be fetched before the game may begin, and the network is there.</summary>
    public static bool DetectForceUpgrade() => throw new NotImplementedException();

    /// <summary>Fetches it and then runs one of the two, once.</summary>
    public static void StartForceUpgrade(Action onComplete, Action<List<BundleRequest>> onError) => throw new NotImplementedException();
    public static IBundleRequestAction LoadBundle(string bundleName, bool autoLoadAtlas) => throw new NotImplementedException();
    public static IBundleRequestAction DownloadBundle(string bundleName) => throw new NotImplementedException();
    public static bool ExistInLocal(string bundle) => throw new NotImplementedException();
    public static bool HasLoaded(string bundle) => throw new NotImplementedException();
    public static void UnLoad(string bundleName) => throw new NotImplementedException();
    public static void StartPreDownload(string group) => throw new NotImplementedException();

    internal static void RaiseComplete(IBundleRequestState request) => OnBundleComplete?.Invoke(request);
    internal static void RaiseErrors(List<BundleRequest> failed) => OnErrorHappen?.Invoke(failed);
    internal static void RaiseProgress(IBundleRequestState request, float total) => OnBundleProgressChange?.Invoke(request, total);
}
