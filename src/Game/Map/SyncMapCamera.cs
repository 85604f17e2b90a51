namespace Pebblewick;

/// <summary>Lets another camera look where that of the map looks, so that it can draw something else at the same place.</summary>
public sealed class SyncMapCamera : Component
{
    public Camera? currentCamera, mapCamera;

    protected override void LateUpdate()
    {
        if (!currentCamera.Alive() || !mapCamera.Alive())
            return;
        currentCamera.Transform.LocalPosition = mapCamera.Transform.LocalPosition;
        currentCamera.OrthographicSize = mapCamera.OrthographicSize;
    }
}
