namespace Pebblewick.Engine;

/// <summary>
/// Collects what the cameras see and hands it to the GPU. Order: sorting order over sprites and canvases alike, then the layer
/// root, then depth, then the place in the tree. Fingers walk the same list from the top.
/// </summary>
public sealed class Renderer
{
    readonly DrawOrder m_order = new();
    readonly Painter m_painter = new();
    readonly DrawList m_screen = new(), m_picture = new();
    int m_collected = -1;

    /// <summary>What the window shows.</summary>
    public DrawList Screen => m_screen;

    internal void Draw()
    {
        Collect();
        IPlatform platform = Host.Current.Platform;
        m_screen.Begin(platform.Device.ScreenWidth, platform.Device.ScreenHeight);
        IReadOnlyList<Camera> cameras = Camera.All;
        for (int i = 0; i < cameras.Count; i++)
        {
            Camera camera = cameras[i];
            if (camera.Target is not { } target)
            {
                Paint(camera, m_screen);
                continue;
            }
            PaintInto(camera, target);
        }
        m_screen.End();
        platform.Gpu.Draw(m_screen, 0, Color.Black);
    }

    /// <summary>Draws at once what a camera sees, so that a picture can show what the window never does.</summary>
    public void Draw(Camera camera, Texture target)
    {
        Collect();
        m_collected = -1;   // the window sees something else
        PaintInto(camera, target);
    }

    void PaintInto(Camera camera, Texture target)
    {
        m_picture.Begin(target.Width, target.Height);
        Paint(camera, m_picture);
        m_picture.End();
        Host.Current.Platform.Gpu.Draw(m_picture, target.Gpu, Color.Clear);
    }

    void Collect()
    {
        m_order.Collect(Host.Current.Scene);
        m_collected = Time.Frame;
    }

    void Paint(Camera camera, DrawList list)
    {
        m_painter.Begin(m_order, list, camera.View(list.Width, list.Height));
        if (camera.Background is { } background)
            m_painter.Fill(background);
        foreach (ref readonly Seen item in m_order.Items)
        {
            if (!item.By(camera))
                continue;
            try
            {
                m_painter.Draw(item);
            }
            catch (Exception error)
            {
                Log.ErrorOnce($"{item.Drawable.GetType().Name} on \"{item.Drawable.Object.Name}\"", error);
            }
        }
    }

    /// <summary>
    /// All drawables under a screen point, the topmost first: interface elements that fingers may meet, and the sprites of the
    /// world, by which colliders are put in order.
    /// </summary>
    public void Under(Vector2 screen, List<Drawable> to)
    {
        if (m_collected != Time.Frame)
            Collect();   // what came since the last picture counts, too
        ReadOnlySpan<Seen> items = m_order.Items;
        for (int i = Camera.All.Count - 1; i >= 0; i--)
        {
            Camera camera = Camera.All[i];
            if (camera.Target != null)
                continue;
            Vector3 at = camera.ScreenToWorld(new(screen, 0));
            for (int k = items.Length - 1; k >= 0; k--)
            {
                ref readonly Seen item = ref items[k];
                if (item.Blocks && item.By(camera) && item.Drawable.ActiveAndEnabled && Meets(item, new(at.X, at.Y)))
                    to.Add(item.Drawable);
            }
        }
    }

    bool Meets(in Seen item, Vector2 world)
    {
        if (!Matrix3x2.Invert(item.Drawable.Transform.World.Flat(), out Matrix3x2 toLocal) || !item.Drawable.Hit(Vector2.Transform(world, toLocal)))
            return false;
        for (int clip = item.Clip; clip != 0;)
        {
            ref readonly MaskArea mask = ref m_order.ClipOf(clip);
            clip = mask.Outer;
            if (!Matrix3x2.Invert(mask.World, out toLocal) || !mask.Rect.Contains(Vector2.Transform(world, toLocal)))
                return false;
        }
        return true;
    }
}
