namespace Pebblewick;

partial class GameBundleManager
{
    partial class BundleRequest
    {
        enum Step { Queued, Sent, Arrived, Told }

        Step m_step;
        WebBundleRequest? m_transfer;
        float m_loadingProgress;
        ulong m_downloadedSize;
        bool m_isDownloading, m_failed, m_notFound;

        /// <summary>One step a frame: send, wait, and tell in the frame after the arrival.</summary>
        internal void Tick()
        {
            switch (m_step)
            {
                case Step.Queued:
                    Start();
                    m_step = Step.Sent;
                    Run();
                    break;
                case Step.Sent:
                    FollowProgress();
                    Report();
                    break;
                case Step.Arrived:
                    m_step = Step.Told;
                    Report();
                    Tell();
                    break;
            }
        }

        async void Run()
        {
            try
            {
                await Transfer();
            }
            catch (Exception error)
            {
                Fail(error.Message);
            }
            m_transfer?.Dispose();
            (m_loadingProgress, m_downloadedSize) = m_failed || m_notFound ? (0, m_downloadedSize) : (1, GetSize());
            m_step = Step.Arrived;
        }

        async Task Transfer()
        {
            if (m_state == State.Local && m_bundleConfig is { local: true })
            {
                await LoadPackaged();
                return;
            }
            if (m_state == State.Local)
                (m_state, m_url) = (State.RemoteLoad, ReleaseAddress(m_bundleName));
            else if (m_state == State.CacheLoad && !BundleCache.Has(m_bundleName, m_hash))
                m_state = State.RemoteLoad;
            m_isDownloading = m_state != State.CacheLoad;

            m_transfer = new WebBundleRequest(m_url, m_hash);
            await m_transfer.Send();
            m_notFound = m_transfer.Status == 404;
            if (m_transfer.Archive is not { } archive)
            {
                Fail(m_transfer.Error);
                return;
            }
            if (m_isDownloading)
                Record();
            if (m_state is State.CacheLoad or State.RemoteLoad)
                await Open(AssetBundle.Open(m_bundleName, archive));
        }

        async Task LoadPackaged()
        {
            m_url = PackagePath(m_bundleName);
            try
            {
                await Open(await AssetBundle.Open(m_bundleName, Host.Current.Platform.Package, m_url));
            }
            catch (Exception error) when (error is IOException or InvalidDataException)
            {
                GameDebug.LogError(Tag, $"local load error {m_bundleName}: {error.Message}");
                m_notFound = true;
            }
        }

        /// <summary>Makes its assets known. Whoever asked may have unloaded it again in the meantime; then it stays closed.</summary>
        async Task Open(AssetBundle bundle)
        {
            var asset = new BundleAsset(bundle, m_bundleConfig);
            try
            {
                if (m_autoLoadAtlas)
                    await asset.LoadAllSpriteAtlasAsync();
            }
            catch
            {
                bundle.Unload();
                throw;
            }
            if (m_queue.Has(m_bundleName))
                Add(asset);
            else
                bundle.Unload();
        }

        void Fail(string why)
        {
            m_failed = true;
            GameDebug.LogError(Tag, $"{m_state} error:{m_bundleName} {m_url}  {why}");
        }

        void FollowProgress()
        {
            if (m_transfer == null || GetSize() == 0)
                return;
            // Moves towards the real count, since bytes arrive in jumps.
            float done = m_downloadedSize + ((ulong)m_transfer.Received - (float)m_downloadedSize) * Math.Clamp(Time.Delta, 0, 1);
            m_loadingProgress = Math.Clamp(done / GetSize(), 0, 1);
            m_downloadedSize = (ulong)m_transfer.Received;
        }

        void Report()
        {
            TellProgress(this, m_queue);
            m_progressCallback?.Invoke(this);
        }

        void Tell()
        {
            if (m_failed || m_notFound)
            {
                s_toRetry.Add(this);
                return;
            }
            Complete(this);
            SafeCall.Call(ref m_completeCallback, this);
        }
    }
}
