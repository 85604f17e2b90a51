namespace Pebblewick;

/// <summary>
/// Keeps copies of objects for the next use. Copies of one template or of one object of the scene are reused for each other,
/// the one that came back first before the others.
/// </summary>
public sealed partial class SceneObjectPool
{
    /// <summary>
    /// <see cref="NoCache"/> makes a plain copy that the pool doesn't know. A copy at <see cref="NoRelease"/> stays taken until
    /// somebody returns it; all others also come back by themselves a while after they were hidden.
    /// </summary>
    public enum CacheLevel { NoCache, Cache5min, Cache10min, Cache30min, NoRelease, NoRefrence }

    /// <summary>Whether a returned copy stays visible, and whether what lies below it is put back in its first place.</summary>
    public enum BackPoolMode { None, Hide, Active, HideReset, ActiveReset }

    const float ScanInterval = .5f, ShortestUse = 1;

    /// <summary>The pool that outlives all states.</summary>
    public static readonly SceneObjectPool Instance = new();

    /// <summary>The pool of the current state; before the first one has loaded, that of the whole run.</summary>
    public static SceneObjectPool Current { get; internal set; } = Instance;

    readonly Dictionary<object, Source> m_sources = [];
    readonly Dictionary<SceneObject, CacheObject> m_copies = [];
    readonly HashSet<CacheObject> m_taken = [];
    readonly List<SceneObject> m_leftBehind = [];
    readonly List<object> m_gone = [];
    float m_lastScan;

    /// <summary>A copy of a template of the loaded bundles in the middle of its parent, or null when there is none.</summary>
    public SceneObject? CreateTemplate(string resourcePath, Transform? parent, CacheLevel cacheLevel, bool logError)
    {
        if (GameBundleManager.GetAsset<Template>(resourcePath) is not { } template)
        {
            if (logError)
                GameDebug.LogError(nameof(SceneObjectPool), $" res {resourcePath} not exist!");
            return null;
        }
        if (cacheLevel == CacheLevel.NoCache)
        {
            SceneObject copy = template.Create(parent);
            if (parent != null)
                Center(copy.Transform);
            return copy;
        }
        Source source = SourceOf(template);
        CacheObject item = TakeFree(source) ?? Add(template.Create(parent), source, cacheLevel);
        Transform transform = item.Object.Transform;
        transform.SetParent(parent, keepWorld: false);
        if (parent == null)
            item.PutBack();
        else
            Center(transform);
        return Take(item);
    }

    /// <summary>A copy beside its source, in the same place. Copies of a copy belong to the first source.</summary>
    public SceneObject CreateObject(SceneObject source, CacheLevel cacheLevel)
    {
        if (cacheLevel == CacheLevel.NoCache)
        {
            SceneObject copy = source.Copy();
            copy.SetActive(true);
            return copy;
        }
        Source first = m_copies.TryGetValue(source, out CacheObject? taken) && m_taken.Contains(taken) ? taken.Source : SourceOf(source);
        CacheObject item = TakeFree(first) ?? Add(source.Copy(), first, cacheLevel);
        item.Object.Transform.SetParent(source.Transform.Parent, keepWorld: false);
        item.Object.Transform.TakePlace(source.Transform);
        return Take(item);
    }

    /// <summary>Makes copies ahead of their use.</summary>
    public void PreLoadTemplate(string templateName, Transform? parent, int cacheCount, CacheLevel cacheLevel)
    {
        if (GameBundleManager.GetAsset<Template>(templateName) != null)
            PreLoad(cacheCount, () => CreateTemplate(templateName, parent, cacheLevel, logError: true)!, BackPoolMode.Hide);
    }

    /// <inheritdoc cref="PreLoadTemplate"/>
    public void PreLoadSceneObject(SceneObject source, int cacheCount, Transform? parent, CacheLevel cacheLevel, BackPoolMode mode) => PreLoad(cacheCount, () =>
    {
        SceneObject copy = CreateObject(source, cacheLevel);
        copy.Transform.SetParent(parent, keepWorld: false);
        return copy;
    }, mode);

    void PreLoad(int count, Func<SceneObject> create, BackPoolMode mode)
    {
        var copies = new SceneObject[Math.Max(0, count)];
        for (int i = 0; i < copies.Length; i++)
            copies[i] = create();
        foreach (SceneObject copy in copies)
            BackToPool(copy, mode);
    }

    /// <summary>Takes a copy back. An object that isn't from this pool is destroyed.</summary>
    public void BackToPool(SceneObject item, BackPoolMode mode)
    {
        if (!m_copies.TryGetValue(item, out CacheObject? copy))
        {
            item.Destroy();
            return;
        }
        if (item.Destroyed || copy.Source.IsGone)
        {
            FreeToDispose(item);
            return;
        }
        bool wasTaken = m_taken.Remove(copy);
        item.SetActive(mode is not (BackPoolMode.Hide or BackPoolMode.HideReset));
        if (!wasTaken)
            return;
        copy.Mode = mode;
        if (mode == BackPoolMode.ActiveReset)
            copy.Reset();
        copy.Source.Free.Enqueue(copy);
    }

    /// <summary>Whether this pool made the object.</summary>
    public bool IsCacheObject(SceneObject item) => m_copies.ContainsKey(item);

    /// <summary>Destroys a copy for good.</summary>
    public void FreeToDispose(SceneObject item)
    {
        if (!m_copies.Remove(item, out CacheObject? copy))
            return;
        m_taken.Remove(copy);
        item.Destroy();
    }

    /// <summary>Takes back what was hidden and left behind, and forgets what was destroyed; for every frame.</summary>
    public void PoolUpdate()
    {
        if (Time.Now - m_lastScan <= ScanInterval)
            return;
        m_lastScan = Time.Now;
        foreach (CacheObject copy in m_taken)
        {
            if (Time.Now - copy.TakenAt > ShortestUse && copy.IsLeftBehind)
                m_leftBehind.Add(copy.Object);
        }
        foreach (SceneObject item in m_leftBehind)
            BackToPool(item, BackPoolMode.Hide);
        m_leftBehind.Clear();
        ForgetSources();
    }

    void ForgetSources()
    {
        foreach ((object origin, Source source) in m_sources)
        {
            if (source.IsGone)
                m_gone.Add(origin);
            else
                ForgetDestroyed(source.Free);
        }
        foreach (object origin in m_gone)
        {
            m_sources.Remove(origin, out Source? source);
            while (source!.Free.TryDequeue(out CacheObject? copy))
                FreeToDispose(copy.Object);
        }
        m_gone.Clear();
    }

    /// <summary>Copies that wait for their next use go with the board or the window in which they were left.</summary>
    void ForgetDestroyed(Queue<CacheObject> free)
    {
        for (int left = free.Count; left > 0; left--)
        {
            CacheObject copy = free.Dequeue();
            if (copy.Object.Destroyed)
                m_copies.Remove(copy.Object);
            else
                free.Enqueue(copy);
        }
    }

    public void DisposeAll()
    {
        // Forgotten first: what is switched off may return copies of its own.
        SceneObject[] copies = [.. m_copies.Keys];
        Source[] sources = [.. m_sources.Values];
        m_copies.Clear();
        m_taken.Clear();
        m_sources.Clear();
        foreach (SceneObject copy in copies)
            copy.Destroy();
        foreach (Source source in sources)
            source.Dispose();
    }

    CacheObject? TakeFree(Source source)
    {
        while (source.Free.TryDequeue(out CacheObject? copy))
        {
            if (!copy.Object.Destroyed)
                return copy;
            m_copies.Remove(copy.Object);
        }
        return null;
    }

    SceneObject Take(CacheObject copy)
    {
        copy.TakenAt = Time.Now;
        m_taken.Add(copy);
        if (copy.Mode == BackPoolMode.HideReset)
            copy.Reset();
        copy.Mode = BackPoolMode.None;
        copy.Object.SetActive(true);
        return copy.Object;
    }

    CacheObject Add(SceneObject made, Source source, CacheLevel level)
    {
        var copy = new CacheObject(made, source, level);
        m_copies.Add(made, copy);
        return copy;
    }

    Source SourceOf(object origin)
    {
        if (!m_sources.TryGetValue(origin, out Source? source))
            m_sources.Add(origin, source = new(origin));
        return source;
    }

    static void Center(Transform item) => (item.LocalPosition, item.LocalAngles, item.LocalScale) = (Vector3.Zero, Vector3.Zero, Vector3.One);
}
