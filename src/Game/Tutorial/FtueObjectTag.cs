/*
 * Gives an object a collider and a tag, so that a tap can be traced to it. Add prepares the
 * object; At takes the colliders under a screen point and climbs from each to the nearest enabled
 * tag. The hit list is shared, so each search clears it first.
 */
namespace Pebblewick;

/// <summary>Marks what the player shall tap, and makes it large enough for a finger.</summary>
public sealed class FtueObjectTag : Component
{
    const float SmallestSize = 100;

    static readonly List<Collider> s_hit = [];

    public static void Add(SceneObject obj)
    {
        if (obj.Get<FtueObjectTag>() is { } known)
        {
            known.Enabled = true;
            return;
        }
        obj.Add<FtueObjectTag>();
        bool isInterface = FtueSettingData.Instance.FtueUILayer.Exists(name => Layers.Find(name) == obj.Layer);
        if (obj.Transform is not RectTransform rect || (!isInterface && obj.Get<BoxCollider>() != null))
        {
            obj.GetOrAdd<BoxCollider>();
            return;
        }
        BoxCollider box = obj.GetOrAdd<BoxCollider>();
        // A 30 by 80 rect gives a box of 100 by 160.
        box.Size = Vector2.Max(new(SmallestSize), rect.Size * 2);
        box.Offset = new(0, box.Size.Y * (.5f - rect.Pivot.Y));
    }

    /// <summary>The first marked object at a point of the screen.</summary>
    public static FtueObjectTag? At(Vector2 screen)
    {
        s_hit.Clear();
        Colliders.All(screen, s_hit);
        foreach (Collider hit in s_hit)
        {
            // The collider may sit on a child of the marked object; a disabled tag doesn't stop
            // the climb.
            for (Transform? at = hit.Transform; at != null; at = at.Parent)
            {
                if (at.Object.Get<FtueObjectTag>() is { Enabled: true } tag)
                    return tag;
            }
        }
        return null;
    }
}
