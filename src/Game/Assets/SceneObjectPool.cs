namespace Pebblewick;

/// <summary>Keeps copies of objects for the next use.</summary>
public sealed class SceneObjectPool
{
    public enum CacheLevel { NoCache, Cache5min, Cache10min, Cache30min, NoRelease, NoRefrence }

    public enum BackPoolMode { None, Hide, Active, HideReset, ActiveReset }

    /// <summary>The pool that outlives all states.</summary>
    public static readonly SceneObjectPool Instance = new();

    /// <summary>A copy of a template of the loaded bundles, or null when there is none.</summary>
    public SceneObject? CreateTemplate(string resourcePath, Transform? parent, CacheLevel cacheLevel, bool logError) => throw new NotImplementedException();

    public SceneObject CreateObject(SceneObject source, CacheLevel cacheLevel) => throw new NotImplementedException();
    public void PreLoadTemplate(string templateName, Transform? parent, int cacheCount, CacheLevel cacheLevel) => throw new NotImplementedException();

    public void PreLoadSceneObject(SceneObject source, int cacheCount, Transform? parent, CacheLevel cacheLevel, BackPoolMode mode) =>
        throw new NotImplementedException();

    public void BackToPool(SceneObject item, BackPoolMode mode) => throw new NotImplementedException();
    public bool IsCacheObject(SceneObject item) => throw new NotImplementedException();
    public void FreeToDispose(SceneObject item) => throw new NotImplementedException();
    public void PoolUpdate() => throw new NotImplementedException();
    public void DisposeAll() => throw new NotImplementedException();
}
