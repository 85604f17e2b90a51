namespace Pebblewick.Engine;

/// <summary>Looks along z at the layers of its mask.</summary>
public sealed class Camera : Component
{
    static readonly List<Camera> s_all = [];

    /// <summary>All cameras that are on, by depth and then by age.</summary>
    public static IReadOnlyList<Camera> All => s_all;

    /// <summary>Half of the height that the camera sees, in world units.</summary>
    public float OrthographicSize = 1200;

    /// <summary>The layers that it draws.</summary>
    public LayerMask Mask = -1;

    /// <summary>Cameras of a lower depth draw first.</summary>
    public float Depth
    {
        get;
        set
        {
            field = value;
            if (s_all.Remove(this))
                OnEnable();
        }
    }

    /// <summary>Fills the picture before it draws; null draws over the cameras below.</summary>
    public Color? Background;

    /// <summary>Draws into this picture instead of the window.</summary>
    [NotCopied] public Texture? Target;

    /// <summary>The first camera that draws a layer, or null.</summary>
    public static Camera? ThatDraws(int layer)
    {
        foreach (Camera camera in s_all)
        {
            if ((camera.Mask >> layer & 1) != 0)
                return camera;
        }
        return null;
    }

    protected internal override void OnEnable()
    {
        int place = s_all.Count;
        while (place > 0 && s_all[place - 1].Depth > Depth)
            place--;
        s_all.Insert(place, this);
    }

    protected internal override void OnDisable() => s_all.Remove(this);

    /// <summary>Takes a point from the world to screen pixels, with the depth kept in z.</summary>
    public Vector3 WorldToScreen(Vector3 world) => Transform.ToLocal(world) / new Vector3(Pixel, Pixel, 1) + ScreenCenter;

    public Vector3 ScreenToWorld(Vector3 screen) => Transform.ToWorld((screen - ScreenCenter) * new Vector3(Pixel, Pixel, 1));

    /// <summary>Takes a point from the world to fractions of the screen.</summary>
    public Vector3 WorldToViewport(Vector3 world) => WorldToScreen(world) / new Vector3(Device.ScreenWidth, Device.ScreenHeight, 1);

    /// <summary>The way from the world to the pixels of a picture.</summary>
    internal Matrix3x2 View(int width, int height)
    {
        Matrix3x2.Invert(Transform.World.Flat(), out Matrix3x2 view);
        return view * Matrix3x2.CreateScale(height / (OrthographicSize * 2)) * Matrix3x2.CreateTranslation(width / 2f, height / 2f);
    }

    static IDevice Device => Host.Current.Platform.Device;

    static Vector3 ScreenCenter => new(Device.ScreenWidth / 2f, Device.ScreenHeight / 2f, 0);

    /// <summary>Size of a screen pixel in world units.</summary>
    float Pixel => OrthographicSize * 2 / Device.ScreenHeight;
}
