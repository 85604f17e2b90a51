namespace Pebblewick;

partial class GameBundleManager
{
    partial class BundleRequest
    {
        const int TriesOnOneServer = 3;

        int m_retryCount;

        /// <summary>Goes on in a new request, on the same server or the next, or fails for good.</summary>
        internal void Retry()
        {
            m_queue.Remove(this);
            if (m_notFound)
            {
                LookElsewhere();
                return;
            }
            if (m_retryCount >= TriesOnOneServer)
            {
                if (!ChangeUrlToBackUpServer())
                {
                    FailForGood(this, $"auto retry faile!{m_bundleName} state:{m_state}");
                    return;
                }
                m_retryCount = 0;
            }
            Replace(m_state, m_url, m_hash, m_standbyUrls).m_retryCount = m_retryCount + 1;
        }

        void LookElsewhere()
        {
            switch (m_state)
            {
                // The package lacks it or has a damaged one.
                case State.Local when s_localVersions.Find(m_bundleName) is { } local:
                    string address = ReleaseAddress(m_bundleName);
                    GameDebug.Log(Tag, $"Load from server：<color=green>{address}</color>");
                    Replace(State.RemoteLoad, address, local.hash128, null);
                    break;
                case State.ForceUpgrade:
                    s_forcedVersions.Change(items => items.RemoveAll(item => item.hash128 == m_hash));
                    IBundleRequestAction plain = LoadBundle(m_bundleName, autoLoadAtlas: true).SetGroup(m_group).SetTag(m_tag);
                    if (m_completeCallback != null)
                        plain.OnComplete(m_completeCallback);
                    plain.Start();
                    break;
                case State.Download:
                    FailForGood(this, $"Download error! Server not found bundle:{m_bundleName}");
                    break;
                default:
                    FailForGood(this, $"Remote load error! Server not found bundle:{m_bundleName}");
                    break;
            }
        }

        BundleRequest Replace(State state, string url, string hash, List<string>? standbyUrls)
        {
            var next = new BundleRequest(m_bundleName, url, hash, state, m_autoLoadAtlas, standbyUrls)
            {
                m_completeCallback = m_completeCallback,
                m_tag = m_tag,
            };
            next.Start();
            return next;
        }

        bool ChangeUrlToBackUpServer()
        {
            if (m_standbyUrls.Count == 0)
                return false;
            string server = m_standbyUrls[0];
            m_standbyUrls.RemoveAt(0);
            GameDebug.LogError(Tag, $"bundle {m_bundleName} change cdn to:{server}");
            m_url = ReleaseAddress(m_bundleName, server);
            return true;
        }
    }
}
