namespace Pebblewick;

/// <summary>Takes pictures of what a camera sees. It lies beside the camera, whose object is only on while a picture is taken.</summary>
public sealed class RenderTex : Component
{
    const string File = "Screenshot.png";

    /// <summary>Also keeps each picture as a file with the player's data.</summary>
    public bool screenShot;

    Action? m_callback;
    int m_askedIn;

    /// <summary>The picture; only there while its callback runs.</summary>
    [NotCopied] public Texture? screen { get; private set; }

    /// <summary>Takes a picture of the next frame. Who asks before it is taken gets the same one, in the size that was asked for last.</summary>
    public void Clip(int width, int height, Action callback)
    {
        Camera camera = Object.Get<Camera>() ?? throw new InvalidOperationException($"\"{Object.Name}\" has no camera.");
        if (m_callback != null)
            screen?.Free();
        camera.Target = screen = Texture.Target(width, height);
        m_callback += callback;
        m_askedIn = Time.Frame;
        Object.SetActive(true);
    }

    protected override void OnRendered()
    {
        if (m_callback is not { } callback || screen is not { } picture || m_askedIn == Time.Frame)
            return;
        m_callback = null;
        Object.Get<Camera>()?.Target = null;
        try
        {
            callback();
            if (screenShot)
                SafeFile.Write(Host.Current.Platform.Data, File, picture.ToPng());
        }
        catch (Exception error)
        {
            GameDebug.LogError(nameof(RenderTex), error.ToString());
        }
        picture.Free();
        if (m_callback != null)
            return;   // the callback has asked for another one
        screen = null;
        Object.SetActive(false);
    }

    protected override void OnDestroy() => screen?.Free();
}
