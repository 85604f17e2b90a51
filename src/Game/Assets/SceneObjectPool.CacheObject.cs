namespace Pebblewick;

partial class SceneObjectPool
{
    /// <summary>A copy that the pool made.</summary>
    sealed class CacheObject(SceneObject copy, Source source, CacheLevel level)
    {
        readonly Vector3 m_position = copy.Transform.LocalPosition, m_angles = copy.Transform.LocalAngles, m_scale = copy.Transform.LocalScale;

        public SceneObject Object => copy;
        public Source Source => source;
        public float TakenAt;

        /// <summary>How it last came back.</summary>
        public BackPoolMode Mode;

        public bool IsLeftBehind => copy.Destroyed || level != CacheLevel.NoRelease && !copy.ActiveInHierarchy;

        /// <summary>Puts it where it was made.</summary>
        public void PutBack() => (copy.Transform.LocalPosition, copy.Transform.LocalAngles, copy.Transform.LocalScale) = (m_position, m_angles, m_scale);

        /// <summary>Puts all below it where they were at first, visible or hidden as they were.</summary>
        public void Reset()
        {
            Transform original = source.Original.Transform;
            if (original.Count == 0)
                copy.Transform.TakePlace(original);
            ResetBelow(copy.Transform, original);
        }

        static void ResetBelow(Transform copy, Transform original)
        {
            int count = Math.Min(copy.Count, original.Count);
            for (int i = 0; i < count; i++)
            {
                copy[i].TakePlace(original[i]);
                copy[i].Object.SetActive(original[i].Object.ActiveSelf);
                ResetBelow(copy[i], original[i]);
            }
        }
    }

    /// <summary>What copies are made of: a template or an object of the scene.</summary>
    sealed class Source(object origin)
    {
        SceneObject? m_shelf;

        public Queue<CacheObject> Free { get; } = [];

        /// <summary>Whether the source is gone. Nobody can ask for copies of an object that was destroyed, such as a part of a window.</summary>
        public bool IsGone => origin is SceneObject { Destroyed: true };

        /// <summary>The tree as it was at first. That of a template stands on an inactive shelf, where nothing wakes.</summary>
        public SceneObject Original
        {
            get
            {
                if (origin is SceneObject item)
                    return item;
                if (!m_shelf.Alive())
                {
                    m_shelf = new SceneObject("Originals", active: false);
                    ((Template)origin).Create(m_shelf.Transform);
                }
                return m_shelf.Transform[0].Object;
            }
        }

        public void Dispose() => m_shelf?.Destroy();
    }
}
