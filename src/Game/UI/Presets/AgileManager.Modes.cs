/*
 * Runs a preset on an object in the scene, either directly or on a copy that GetAgile makes while
 * the source is hidden; a target that is gone yields null, and Release shows the source again and
 * destroys the copy.
 */
namespace Pebblewick;

partial class AgileManager
{
    public sealed class Mode2Agile(string agileName, SceneObject? target) : BaseMode(agileName)
    {
        /// <summary>For the callback of <see cref="BaseMode.OnStart"/>: lets another object play.</summary>
        public Mode2Agile ChangeTarget(SceneObject other)
        {
            if (!IsBeforeStart)
                throw new InvalidOperationException("ChangeTarget只能在OnStart的 回调 中调用!");
            target = other;
            return this;
        }

        private protected override UIAgileObject? GetAgile() => target.Alive() ? target.GetOrAdd<UIAgileObject>() : null;
    }

    public sealed class Mode3Agile(string agileName, SceneObject? target) : BaseMode(agileName)
    {
        SceneObject? m_cloneTarget;

        private protected override UIAgileObject? GetAgile()
        {
            // A later call gets the component of the copy already made, so a living copy isn't
            // replaced by a second one.
            if (m_cloneTarget.Alive())
                return m_cloneTarget.Get<UIAgileObject>();
            if (!target.Alive())
                return null;
            target.SetActive(false);
            m_cloneTarget = target.Copy();
            m_cloneTarget.Name = "Agile_" + target.Name;
            return m_cloneTarget.GetOrAdd<UIAgileObject>();
        }

        private protected override void Release()
        {
            target?.SetActive(true);
            m_cloneTarget?.Destroy();
        }
    }
}
