namespace Pebblewick;

/// <summary>
/// Moves the objects below it as the bones of a figure, by the clips of the player beside it. A clip begins from the pose in which the
/// last one left the bones, and those that it doesn't move come back to rest.
/// </summary>
public sealed class SkeletonGraphic : Component
{
    readonly record struct Pose(Vector3 Place, Vector3 Angles, Vector3 Scale)
    {
        /// <summary>How a bone stands now. In the interface the place counts from the anchors: the figure may get another size.</summary>
        public static Pose Of(Transform bone) => new(bone is RectTransform rect ? new(rect.AnchoredPosition, 0) : bone.LocalPosition, bone.LocalAngles, bone.LocalScale);

        public void Show(Transform bone)
        {
            if (bone is RectTransform rect)
                rect.AnchoredPosition = new(Place.X, Place.Y);
            else
                bone.LocalPosition = Place;
            (bone.LocalAngles, bone.LocalScale) = (Angles, Scale);
        }

        public Pose To(Pose other, float part) =>
            new(Vector3.Lerp(Place, other.Place, part), Vector3.Lerp(Angles, other.Angles, part), Vector3.Lerp(Scale, other.Scale, part));
    }

    /// <summary>Seconds from one clip into another.</summary>
    public float mixSeconds = .2f;

    readonly List<Transform> m_bones = [];
    readonly List<Pose> m_rest = [], m_from = [];
    ClipPlayer? m_clips;
    Clip? m_clip;
    float m_time;
    bool m_loop;

    protected override void Awake()
    {
        m_clips = Object.Get<ClipPlayer>();
        m_clips?.AutoPlay = false;
        m_clips?.Stop();
        Object.All(m_bones);
        m_bones.Remove(Transform);
        foreach (Transform bone in m_bones)
            m_rest.Add(Pose.Of(bone));
        m_from.AddRange(m_rest);
    }

    /// <summary>Plays a clip from its beginning.</summary>
    /// <param name="loop">Otherwise it stays at its end.</param>
    public void SetAnimation(string name, bool loop)
    {
        if (m_clips?.Find(name) is not { } clip)
        {
            GameDebug.LogError(nameof(SkeletonGraphic), $"\"{Object.Name}\" has no clip \"{name}\".");
            return;
        }
        for (int i = 0; i < m_bones.Count; i++)
            m_from[i] = Pose.Of(m_bones[i]);
        (m_clip, m_loop, m_time) = (clip, loop, 0);
    }

    protected override void Update()
    {
        if (m_clip == null)
            return;
        m_time += Time.Delta;
        for (int i = 0; i < m_bones.Count; i++)
            m_rest[i].Show(m_bones[i]);
        m_clips!.Pose(m_clip.Name, m_loop && m_clip.Length > 0 ? m_time % m_clip.Length : m_time);
        if (m_time >= mixSeconds)
            return;
        for (int i = 0; i < m_bones.Count; i++)
            m_from[i].To(Pose.Of(m_bones[i]), m_time / mixSeconds).Show(m_bones[i]);
    }
}
