namespace Pebblewick;

/// <summary>The queues of requests, served once a frame.</summary>
partial class GameBundleManager
{
    static readonly RequestQueue s_loading = new(), s_downloading = new();
    static readonly List<BundleRequest> s_toRetry = [], s_failed = [];

    /// <summary>So many of the first failures are kept for <see cref="DumpInfo"/>.</summary>
    const int MostErrors = 30;

    static readonly List<string> s_errors = [];

    public static void Update()
    {
        s_loading.Serve();
        s_downloading.Serve();
        for (int i = 0; i < s_toRetry.Count; i++)
            s_toRetry[i].Retry();
        s_toRetry.Clear();
        if (!s_loading.IsEmpty || !s_downloading.IsEmpty)
            return;
        if (s_failed.Count > 0)
            TellFailed();
        else if (s_forcedVersions.IsEmpty)
            EndForceUpgrade(failed: null);
        EndHotUpgrade();
    }

    /// <summary>How much has arrived of all requests of this kind, from 0 to 1.</summary>
    public static float GetProgress(BundleRequest.State state) => QueueOf(state).Progress(state);

    /// <summary>Whether something comes from a server for later, and whether for now.</summary>
    public static bool IsDownloading() => s_downloading.IsRemote();

    /// <inheritdoc cref="IsDownloading"/>
    public static bool IsRemoteLoading() => s_loading.IsRemote();

    /// <summary>Whether a bundle is on its way for later.</summary>
    public static bool IsDownloadingBundle(string bundle) => s_downloading.Requests.Any(request => request.GetBundleName() == bundle && !request.IsComplete());

    /// <summary>Logs what comes from servers at the moment and what went wrong in this run.</summary>
    /// <param name="extendInfo">What the caller has to say, in front.</param>
    public static string DumpInfo(string extendInfo)
    {
        string text = string.Join('\n', [extendInfo, .. Names("Loading", s_loading), .. Names("DownLoading", s_downloading), .. s_errors]);
        Log.Error($"Dump:{text}");
        return text;

        static IEnumerable<string> Names(string what, RequestQueue queue) =>
            queue.Requests.Where(static request => request.IsDownloading() && !request.IsComplete()).Select(request => $"{what} {request.GetBundleName()}");
    }

    static void LogInnerError(string log)
    {
        GameDebug.LogError(Tag, log);
        if (s_errors.Count < MostErrors)
            s_errors.Add(log);
    }

    static RequestQueue QueueOf(BundleRequest.State state) => state is BundleRequest.State.Download or BundleRequest.State.HotUpgrade ? s_downloading : s_loading;

    static void FailForGood(BundleRequest request, string why)
    {
        GameDebug.LogError(Tag, why);
        s_failed.Add(request);
        Tell(OnBundleErrorHappen, request);
    }

    static void TellFailed()
    {
        List<BundleRequest> failed = [.. s_failed];
        s_failed.Clear();
        Listeners.Tell(OnErrorHappen, failed, static (listener, failed) => listener(failed), Tag);
        EndForceUpgrade(failed);
    }

    /// <summary>A listener that throws must not leave a request half told.</summary>
    static void Tell(Action<IBundleRequestState>? listeners, IBundleRequestState request) =>
        Listeners.Tell(listeners, request, static (listener, request) => listener(request), Tag);

    /// <summary>Requests in the order in which they were made. A few are on their way at a time.</summary>
    sealed class RequestQueue
    {
        const int AtOnce = 5;

        readonly List<BundleRequest> m_requests = [];

        public bool IsEmpty => m_requests.Count == 0;
        public IReadOnlyList<BundleRequest> Requests => m_requests;

        public void Add(BundleRequest request) => m_requests.Add(request);
        public void Remove(BundleRequest request) => m_requests.Remove(request);
        public void Remove(string bundle) => m_requests.RemoveAll(request => request.GetBundleName() == bundle);
        public bool Has(BundleRequest request) => m_requests.Contains(request);
        public bool IsRemote() => m_requests.Exists(static request => !request.IsComplete() && (request.IsDownloading() || !ExistInLocal(request.GetBundleName())));
        public bool Has(string bundle) => m_requests.Exists(request => request.GetBundleName() == bundle);

        /// <summary>How much has arrived of all requests that are told together: those of one kind of download, or all that load. 0 while no size is known.</summary>
        public float Progress(BundleRequest.State state)
        {
            bool alone = state is BundleRequest.State.Download or BundleRequest.State.ForceUpgrade or BundleRequest.State.HotUpgrade;
            ulong done = 0, total = 0;
            foreach (BundleRequest request in m_requests)
            {
                if (!alone || request.GetState() == state)
                    (done, total) = (done + request.GetDownloadedSize(), total + request.GetSize());
            }
            return total == 0 ? 0 : (float)((double)done / total);
        }

        /// <summary>Sends and ticks the first ones. The queue is emptied as a whole, once every request in it is complete.</summary>
        public void Serve()
        {
            int complete = 0;
            // A completion may add requests, and take some away.
            for (int i = 0, active = 0; i < m_requests.Count && active < AtOnce; i++)
            {
                BundleRequest request = m_requests[i];
                if (request.IsHeld)
                    continue;
                if (!request.IsComplete())
                    request.Tick();
                if (request.IsComplete())
                    complete++;
                else
                    active++;
            }
            if (complete == m_requests.Count)
                m_requests.Clear();
        }
    }
}
