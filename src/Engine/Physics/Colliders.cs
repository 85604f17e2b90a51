namespace Pebblewick.Engine;

/// <summary>Finds the colliders that are on at a point, in the order in which their objects are drawn, the front one first.</summary>
public static class Colliders
{
    static readonly List<Collider> s_on = [], s_met = [], s_found = [];
    static readonly List<Drawable> s_drawn = [];

    internal static void Add(Collider collider) => s_on.Add(collider);
    internal static void Remove(Collider collider) => s_on.Remove(collider);

    /// <summary>The collider that a finger at a screen point meets, or null.</summary>
    public static Collider? First(Vector2 screen)
    {
        s_found.Clear();
        All(screen, s_found);
        return s_found.Count > 0 ? s_found[0] : null;
    }

    /// <summary>Adds all that lie under a screen point for a camera that draws them.</summary>
    public static void All(Vector2 screen, List<Collider> to)
    {
        s_met.Clear();
        IReadOnlyList<Camera> cameras = Camera.All;
        for (int i = 0; i < cameras.Count; i++)
        {
            Camera camera = cameras[i];
            if (camera.Target != null)
                continue;   // it draws a picture, not the screen
            Vector3 world = camera.ScreenToWorld(new(screen, 0));
            foreach (Collider collider in s_on)
            {
                if ((camera.Mask >> collider.Object.Layer & 1) != 0 && !s_met.Contains(collider) && collider.Covers(new(world.X, world.Y)))
                    s_met.Add(collider);
            }
        }
        Sort(screen, to);
    }

    static void Sort(Vector2 screen, List<Collider> to)
    {
        if (s_met.Count > 1)
        {
            s_drawn.Clear();
            Host.Current.Renderer.Under(screen, s_drawn);
            foreach (Drawable drawable in s_drawn)
            {
                for (Transform? at = drawable.Transform; at != null && s_met.Count > 0; at = at.Parent)
                    Take(at.Object, to);
            }
        }
        // Those without a picture at this point come last, the newest first.
        for (int i = s_met.Count - 1; i >= 0; i--)
            to.Add(s_met[i]);
    }

    static void Take(SceneObject drawn, List<Collider> to)
    {
        for (int i = 0; i < s_met.Count; i++)
        {
            if (s_met[i].Object != drawn)
                continue;
            to.Add(s_met[i]);
            s_met.RemoveAt(i--);
        }
    }
}
