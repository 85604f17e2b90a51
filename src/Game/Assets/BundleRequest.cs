namespace Pebblewick;

partial class GameBundleManager
{
    /// <summary>The way of one bundle onto the device and into memory.</summary>
    public sealed partial class BundleRequest : IBundleRequestAction, IBundleRequestState
    {
        /// <summary>Where the bytes come from.</summary>
        public enum State
        {
            /// <summary>From the download cache, or from its address when the cache has lost it.</summary>
            CacheLoad,

            /// <summary>A newer version into the download cache, while the game runs.</summary>
            HotUpgrade,

            /// <summary>From the package, or from the release server when it isn't packaged.</summary>
            Local,

            RemoteLoad,

            /// <summary>A newer version into the download cache, before the game begins.</summary>
            ForceUpgrade,

            /// <summary>Into the download cache only.</summary>
            Download,
        }

        readonly string m_bundleName, m_hash = "";
        readonly bool m_autoLoadAtlas;
        readonly RequestQueue m_queue = null!;
        readonly List<string> m_standbyUrls = [];
        string m_url = "", m_group = "";
        object? m_tag;
        State m_state;
        Func<bool>? m_condition;
        Action<IBundleRequestState>? m_startCallback, m_progressCallback, m_completeCallback;
        BundleStructure.Bundle? m_bundleConfig;
        bool m_hasStarted;

        /// <summary>A request that never runs.</summary>
        internal BundleRequest() => m_bundleName = "";

        /// <summary>Joins its queue at once.</summary>
        internal BundleRequest(string bundle, string url, string hash, State state, bool autoLoadAtlas, List<string>? standbyUrls = null)
        {
            (m_bundleName, m_url, m_hash, m_state, m_autoLoadAtlas) = (bundle, url, hash, state, autoLoadAtlas);
            m_standbyUrls = standbyUrls ?? [.. s_backupUrls];
            m_queue = QueueOf(state);
            m_queue.Add(this);
        }

        public IBundleRequestAction OnCondition(Func<bool> condition) => Set(ref m_condition, condition);
        public IBundleRequestAction OnComplete(Action<IBundleRequestState> callback) => Set(ref m_completeCallback, callback);
        public IBundleRequestAction OnStart(Action<IBundleRequestState> callback) => Set(ref m_startCallback, callback);
        public IBundleRequestAction OnProgressChange(Action<IBundleRequestState> callback) => Set(ref m_progressCallback, callback);
        public IBundleRequestAction SetTag(object? tag) => Set(ref m_tag, tag);
        public IBundleRequestAction SetGroup(string group) => Set(ref m_group, group);

        BundleRequest Set<T>(ref T field, T value)
        {
            field = value;
            return this;
        }

        public float GetProgress() => m_loadingProgress;
        public object? GetTag() => m_tag;
        public string GetGroup() => m_group;
        public State GetState() => m_state;
        public string GetBundleName() => m_bundleName;
        public bool IsComplete() => m_step == Step.Told;
        public bool IsDownloading() => m_isDownloading;
        public ulong GetSize() => m_bundleConfig?.fileSize ?? 0;
        public ulong GetDownloadedSize() => m_downloadedSize;
        public string GetUrl() => m_url;

        public void Start()
        {
            if (m_hasStarted || m_bundleName.Length == 0)
                return;
            m_hasStarted = true;
            m_bundleConfig = BundleStructure.Find(m_bundleName);
            if (m_bundleConfig == null)
                GameDebug.LogError(Tag, $"LoadFromWebRequest buildBundle is null:{m_bundleName}");
            if (m_condition?.Invoke() == false)
            {
                m_queue.Remove(m_bundleName);
                return;
            }
            Tell(m_startCallback, this);
        }
    }
}
