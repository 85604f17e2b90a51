namespace Pebblewick;

partial class GameBundleManager
{
    partial class BundleRequest
    {
        const int RetriesOnOneServer = 3;

        int m_retryCount;

        /// <summary>Somebody asks the player first whether it may be downloaded.</summary>
        internal bool IsHeld { get; private set; }

        /// <summary>Goes on in a new request: on the same server, on the next one, or where else the bundle may be.</summary>
        internal void Retry()
        {
            m_queue.Remove(this);
            if (m_outcome == Outcome.NotFound)
                LookElsewhere();
            else if (m_retryCount < RetriesOnOneServer || ChangeUrlToBackUpServer())
                Replace(m_state, m_url, m_hash, m_standbyUrls).m_retryCount = m_retryCount + 1;
            else
                GiveUp($"auto retry faile!{m_bundleName} state:{m_state}");
        }

        bool ChangeUrlToBackUpServer()
        {
            if (m_standbyUrls.Count == 0)
                return false;
            string server = m_standbyUrls[0];
            m_standbyUrls.RemoveAt(0);
            GameDebug.LogError(Tag, $"bundle {m_bundleName} change cdn to:{server}");
            (m_url, m_retryCount) = (m_state is State.ForceUpgrade or State.HotUpgrade ? UpgradeAddress(m_bundleName, server) : ReleaseAddress(m_bundleName, server), 0);
            return true;
        }

        void LookElsewhere()
        {
            switch (m_state)
            {
                // The package lacks it or has a damaged one.
                case State.Local when s_localVersions.Find(m_bundleName) is { } local:
                    string address = ReleaseAddress(m_bundleName);
                    GameDebug.Log(Tag, $"Load from server：<color=green>{address}</color>");
                    Replace(State.RemoteLoad, address, local.hash128).WaitForListeners();
                    break;
                case State.ForceUpgrade:
                    s_forcedVersions.Remove(m_hash);
                    LoadBundle(m_bundleName, autoLoadAtlas: true).SetGroup(m_group).Start();
                    break;
                case State.HotUpgrade:
                    s_upgradeVersions.Remove(m_hash);   // what is there goes on
                    break;
                case State.Download:
                    FailForGood(this, $"Download error! Server not found bundle:{m_bundleName}");
                    break;
                default:
                    GiveUp($"{(m_state == State.CacheLoad ? "Cache load error! Cache" : "Remote load error! Server")} not found bundle:{m_bundleName}");
                    break;
            }
        }

        /// <summary>Keeps the request in its queue until a listener lets it go on. One that fails never will, so it counts as a yes.</summary>
        void WaitForListeners()
        {
            if (!IsServer(m_url))
                return;
            IsHeld = OnBeforeDownload != null;
            foreach (Action<IBundleRequestState, Action?> listener in Delegate.EnumerateInvocationList(OnBeforeDownload))
            {
                try
                {
                    listener(this, GoOn);
                }
                catch (Exception error)
                {
                    GameDebug.LogError(Tag, $"{m_bundleName}: {error}");
                    GoOn();
                }
            }

            void GoOn() => IsHeld = false;
        }

        /// <summary>
        /// Ends the request, unless the build's own version can do: one that was downloaded once may since be gone from the cache and from the
        /// servers.
        /// </summary>
        void GiveUp(string why)
        {
            bool hasOwn = m_bundleConfig is { } listed && (listed.local || m_outcome == Outcome.NotFound);
            if (hasOwn && m_state is State.CacheLoad or State.RemoteLoad && s_serverVersions.Find(m_bundleName) is { } downloaded)
            {
                s_serverVersions.Remove(downloaded.hash128);
                Replace(State.Local, "", s_localVersions.Find(m_bundleName)?.hash128 ?? "");
                return;
            }
            FailForGood(this, why);
        }

        BundleRequest Replace(State state, string url, string hash, List<string>? standbyUrls = null)
        {
            var next = new BundleRequest(m_bundleName, url, hash, state, m_autoLoadAtlas, standbyUrls)
            {
                m_completeCallback = m_completeCallback,
                m_tag = m_tag,
            };
            next.Start();
            return next;
        }
    }
}
