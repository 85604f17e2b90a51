namespace Pebblewick;

/// <summary>The queues of requests, served once a frame.</summary>
partial class GameBundleManager
{
    static readonly RequestQueue s_loading = new(), s_downloading = new();
    static readonly List<BundleRequest> s_toRetry = [];
    static readonly List<BundleRequest> s_failed = [];

    public static void Update()
    {
        s_loading.Serve();
        s_downloading.Serve();
        Retry();
        if (s_failed.Count == 0 || !s_loading.IsEmpty || !s_downloading.IsEmpty)
            return;
        List<BundleRequest> failed = [.. s_failed];
        s_failed.Clear();
        OnErrorHappen?.Invoke(failed);
    }

    static void Retry()
    {
        if (s_toRetry.Count == 0)
            return;
        foreach (BundleRequest request in s_toRetry)
            request.Retry();
        s_toRetry.Clear();
    }

    static void FailForGood(BundleRequest request, string why)
    {
        GameDebug.LogError(Tag, why);
        OnBundleErrorHappen?.Invoke(request);
        s_failed.Add(request);
    }

    static void Complete(BundleRequest request) => OnBundleComplete?.Invoke(request);

    static void TellProgress(BundleRequest request, RequestQueue queue)
    {
        if (OnBundleProgressChange == null)
            return;
        (ulong done, ulong total) = queue.Sum(request.GetState());
        OnBundleProgressChange(request, total == 0 ? 1 : (float)((double)done / total));
    }

    /// <summary>Requests in the order in which they were made. A few are on their way at a time.</summary>
    sealed class RequestQueue
    {
        const int AtOnce = 5;

        readonly List<BundleRequest> m_requests = [];

        public bool IsEmpty => m_requests.Count == 0;

        public void Add(BundleRequest request) => m_requests.Add(request);
        public void Remove(BundleRequest request) => m_requests.Remove(request);
        public void Remove(string bundle) => m_requests.RemoveAll(request => request.GetBundleName() == bundle);
        public bool Has(string bundle) => m_requests.Exists(request => request.GetBundleName() == bundle);

        /// <summary>Sizes of the requests that are told together: those of one kind of download, or all that load.</summary>
        public (ulong Done, ulong Total) Sum(BundleRequest.State state)
        {
            ulong done = 0, total = 0;
            foreach (BundleRequest request in m_requests)
            {
                if (!BundleRequest.IsOwnKind(state) || request.GetState() == state)
                    (done, total) = (done + request.GetDownloadedSize(), total + request.GetSize());
            }
            return (done, total);
        }

        /// <summary>Sends and ticks the first ones. The queue is emptied as a whole, once every request in it is complete.</summary>
        public void Serve()
        {
            int complete = 0, active = 0;
            // A completion may make new requests; they are served in the next frame.
            for (int i = 0, count = m_requests.Count; i < count && i < m_requests.Count && active < AtOnce; i++)
            {
                BundleRequest request = m_requests[i];
                if (request.IsComplete())
                {
                    complete++;
                    continue;
                }
                request.Tick();
                active++;
            }
            if (complete == 0 || complete < m_requests.Count)
                return;
            BundleRequest last = m_requests[^1];
            m_requests.Clear();
            if (last.GetState() == BundleRequest.State.ForceUpgrade && s_forcedVersions.IsEmpty)
                EndForceUpgrade(complete: true);
        }
    }
}
