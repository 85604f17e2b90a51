namespace Pebblewick;

/// <summary>Moves the camera over the map while it comes nearer or goes away. The way counts; the zoom may take longer.</summary>
public sealed class MoveZoomCamera : FtueStep
{
    const float AtOnce = -1, Pause = .01f;

    /// <summary>(0, 0) and 0 stand for where it is.</summary>
    public Position fromPoint, toPoint;

    public float moveDuration = .5f;
    public float fromZoom, toZoom;
    public float zoomDuration = .5f;

    public override void Execute(Action goOn)
    {
        GameMapView map = GameMapLogic.Instance!.mapView;
        if (fromPoint != Position.Zero)
            map.MoveCamera(new(fromPoint.x, fromPoint.y), AtOnce, null);
        if (fromZoom != 0)
            map.ZoomCamera(fromZoom, AtOnce, null);
        Timer.AddDelayFunc(Pause, () =>
        {
            if (GameMapLogic.Instance?.mapView != map)
                return;
            map.MoveCamera(new(toPoint.x, toPoint.y), moveDuration, goOn);
            map.ZoomCamera(toZoom, zoomDuration, null);
        });
    }

    public override string DumpLogic() =>
        $"相机缩放 from:{fromZoom} to:{toZoom} duration:{zoomDuration}\n相机移动 from:{fromPoint} to:{toPoint} duration:{moveDuration}";
}
