/*
 * Carries one bundle request from its turn in the queue to its callbacks. Tick moves m_step on,
 * while Run does the waiting in an async method that reports back through the fields Tick reads.
 * Transfer first settles where the bytes come from, which may change m_state and m_url, and then
 * uses LoadPackaged or Fetch; both call Open when the bundle is wanted in memory. Failures end as
 * an Outcome, and Retry reads it together with m_state to choose what follows.
 */
namespace Pebblewick;

partial class GameBundleManager
{
    partial class BundleRequest
    {
        enum Step { Queued, Sent, Arrived, Told }

        enum Outcome
        {
            Success,

            /// <summary>May go well the next time, or on another server.</summary>
            Failed,

            /// <summary>There is none at this place, or it is of no use.</summary>
            NotFound,
        }

        Step m_step;
        /// <summary>
        /// Reads Success by default until Run sets it, so it means something only from Step.Arrived
        /// on.
        /// </summary>
        Outcome m_outcome;
        WebBundleRequest? m_transfer;
        float m_loadingProgress;
        ulong m_downloadedSize;
        bool m_isDownloading;

        /// <summary>One step a frame: send, wait, and tell.</summary>
        internal void Tick()
        {
            switch (m_step)
            {
                case Step.Queued:
                    Start();
                    // When m_condition answers false, Start takes the bundle out of the queue; the
                    // step then stays Queued and nothing is sent.
                    if (!m_queue.Has(this))
                        break;
                    // Set before Run, which may finish without waiting and set Arrived itself; the
                    // other order would overwrite that with Sent, and the end would never be told.
                    m_step = Step.Sent;
                    Run();
                    break;
                case Step.Sent:
                    FollowProgress();
                    TellProgress();
                    break;
                case Step.Arrived:
                    // Comes first so that IsComplete is already true inside the callbacks.
                    m_step = Step.Told;
                    TellProgress();
                    TellEnd();
                    break;
            }
        }

        /// <summary>
        /// Nobody can await an async void method, so an exception has to become an Outcome here.
        /// </summary>
        async void Run()
        {
            try
            {
                m_outcome = await Transfer();
            }
            catch (Exception error)
            {
                GameDebug.LogError(Tag, $"{m_bundleName}: {error}");
                m_outcome = Outcome.Failed;
            }
            m_transfer?.Dispose();
            if (m_outcome == Outcome.Success)
                (m_loadingProgress, m_downloadedSize) = (1, GetSize());
            else
                m_loadingProgress = 0;
            m_step = Step.Arrived;
        }

        async Task<Outcome> Transfer()
        {
            // A bundle not listed as local turns into a RemoteLoad, but stays in the queue it
            // joined when constructed.
            if (m_state == State.Local)
            {
                if (m_bundleConfig is { local: true })
                    return await LoadPackaged();
                (m_state, m_url) = (State.RemoteLoad, ReleaseAddress(m_bundleName));
            }
            else if (m_state == State.CacheLoad && !Cache.IsCached(m_url, m_hash))
                m_state = State.RemoteLoad;
            // Decided after the state has settled: a CacheLoad whose copy is gone counts as a
            // download, and Fetch records it.
            m_isDownloading = m_state != State.CacheLoad;
            if (m_state == State.Download)
            {
                GameDebug.Log(Tag, $"Try PreloadBundle:{m_bundleName} hash:{m_hash}");
                Listeners.Tell(OnBeforeDownload, this, static (listener, request) => listener(request, null), Tag);
            }
            return IsServer(m_url) ? await Fetch() : Outcome.NotFound;
        }

        async Task<Outcome> LoadPackaged()
        {
            m_url = PackagePath(m_bundleName);
            try
            {
                await Open(await AssetBundle.Open(m_bundleName, Host.Current.Platform.Package, m_url));
                GameDebug.Log(Tag, $"local asset:<color=green>{m_bundleName}</color> loaded!");
                return Outcome.Success;
            }
            catch (Exception error)
            {
                LogInnerError($"local load error {m_bundleName} {error.Message}");
                // NotFound sends Retry to the release server at once, where Failed would repeat
                // the same request.
                return Outcome.NotFound;
            }
        }

        async Task<Outcome> Fetch()
        {
            m_transfer = new WebBundleRequest(m_url, m_hash);
            await m_transfer.Send();
            if (m_transfer.Archive is not { } archive)
            {
                LogInnerError($"{(m_isDownloading ? "download" : "cache")} error:{m_url}  {m_transfer.Error}");
                return m_transfer.Status == 404 ? Outcome.NotFound : Outcome.Failed;
            }
            if (m_state is State.CacheLoad or State.RemoteLoad)
            {
                try
                {
                    await Open(AssetBundle.Open(m_bundleName, archive));
                }
                catch (Exception error)
                {
                    GameDebug.LogError(Tag, $"{m_bundleName} of {m_url} is of no use: {error.Message}");
                    // Otherwise a later load could get the same unusable copy from the cache.
                    Cache.ClearBundleCache(m_url);
                    return Outcome.NotFound;
                }
            }
            if (m_isDownloading)
                Record();
            GameDebug.Log(Tag, m_state switch
            {
                State.CacheLoad => $"cache asset:<color=orange>{m_bundleName}</color> loaded!",
                State.RemoteLoad => $"<color=green>donwload and load release asset:{m_bundleName}</color> finished!",
                State.HotUpgrade => $"<color=yellow>donwload upgrade asset:{m_bundleName}</color> finished! {m_hash}",
                State.ForceUpgrade => $"<color=blue>donwload force asset:{m_bundleName}</color> finished!",
                _ => $"JustDownload Completed:{m_bundleName}",
            });
            return Outcome.Success;
        }

        /// <summary>Makes its assets known. Whoever asked may have unloaded it again in the meantime; then it stays closed.</summary>
        async Task Open(AssetBundle bundle)
        {
            bundle.IsRare = (m_tag as IBundleOwner ?? CurrentOwner)?.SeldomShows(m_bundleName) == true;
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
            // Checked after the awaits, during which the request may have left its queue.
            // Returning normally keeps the outcome Success; an exception would make Fetch clear
            // the cached copy.
            if (!m_queue.Has(this))
            {
                bundle.Unload();
                return;
            }
            GameDebug.DebugTrace(Tag, $"bundle:{m_bundleName}  hash128:{m_hash}");
            Add(asset);
        }

        void FollowProgress()
        {
            // A size of 0, as for an unlisted bundle, would be a division by zero below.
            if (m_transfer == null || GetSize() == 0)
                return;
            // Moves towards the real count, since bytes arrive in jumps.
            float done = m_downloadedSize + ((ulong)m_transfer.Received - (float)m_downloadedSize) * Math.Clamp(Time.Delta, 0, 1);
            // With size 1000, 200 bytes counted before, 600 received and a Delta of 0.5, done is
            // 400 and the progress 0.4. The count then becomes 600, so a next frame without new
            // bytes shows 0.6.
            m_loadingProgress = Math.Clamp(done / GetSize(), 0, 1);
            m_downloadedSize = (ulong)m_transfer.Received;
        }

        void TellProgress()
        {
            if (OnBundleProgressChange != null)
                Listeners.Tell(OnBundleProgressChange, (Request: this, Total: m_queue.Progress(m_state)), static (listener, now) => listener(now.Request, now.Total), Tag);
            Tell(m_progressCallback, this);
        }

        void TellEnd()
        {
            if (m_outcome != Outcome.Success)
            {
                // The complete callbacks stay silent on failure; Replace hands m_completeCallback
                // to the next request.
                s_toRetry.Add(this);
                return;
            }
            Tell(OnBundleComplete, this);
            Tell(m_completeCallback, this);
        }
    }
}
