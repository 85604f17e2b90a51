/*
 * Wraps one SceneObjectPool per state and forwards each call to it. State.Enter calls Use, which
 * makes this pool the shared current one until another is set, so code that goes through
 * SceneObjectPool.Current lands in the pool of the state entered last.
 */
namespace Pebblewick;

partial class State
{
    /// <summary>The object pool of a state.</summary>
    public sealed class StateObjectPool
    {
        readonly SceneObjectPool m_pool = new();

        /// <summary>From now on it is the <see cref="SceneObjectPool.Current"/> one.</summary>
        internal void Use() => SceneObjectPool.Current = m_pool;

        public SceneObject? CreateTemplate(string templateName, Transform? parent, SceneObjectPool.CacheLevel cacheLevel) =>
            m_pool.CreateTemplate(templateName, parent, cacheLevel, logError: true);

        /// <summary>
        /// Passes a null parent and lets the caller choose logError, which the overload above fixes
        /// to true; both can return null.
        /// </summary>
        public SceneObject? CreateTemplate(string templateName, SceneObjectPool.CacheLevel cacheLevel, bool logError) =>
            m_pool.CreateTemplate(templateName, null, cacheLevel, logError);

        public SceneObject CreateObject(SceneObject source, SceneObjectPool.CacheLevel cacheLevel) => m_pool.CreateObject(source, cacheLevel);
        public bool IsCacheObject(SceneObject item) => m_pool.IsCacheObject(item);

        public void PreLoadTemplate(string templateName, Transform? parent, int cacheCount, SceneObjectPool.CacheLevel cacheLevel) =>
            m_pool.PreLoadTemplate(templateName, parent, cacheCount, cacheLevel);

        public void PreLoadSceneObject(SceneObject source, int cacheCount, Transform? parent, SceneObjectPool.CacheLevel cacheLevel, SceneObjectPool.BackPoolMode mode) =>
            m_pool.PreLoadSceneObject(source, cacheCount, parent, cacheLevel, mode);

        /// <summary>
        /// The item goes to this state's pool, even if another has become the current one since.
        /// </summary>
        public void BackToPool(SceneObject item, SceneObjectPool.BackPoolMode mode) => m_pool.BackToPool(item, mode);
        public void Dispose(SceneObject item) => m_pool.FreeToDispose(item);
        /// <summary>
        /// Empties the whole pool, unlike the overload for one item. The default OnUnLoad only
        /// waits a frame, so pooled objects outlast a change of state unless this is called.
        /// </summary>
        public void Dispose() => m_pool.DisposeAll();
        /// <summary>
        /// State.Update calls this last, while loading as well as when complete.
        /// </summary>
        public void Update() => m_pool.PoolUpdate();
    }
}
