namespace Pebblewick;

/// <summary>Brings the camera nearer to the map, or further away.</summary>
public sealed class ZoomCamera : FtueStep
{
    /// <summary>Half of the height that the camera sees.</summary>
    public float zoom;

    public float duration = .5f;

    public override void Execute(Action goOn) => GameMapLogic.Instance!.mapView.ZoomCamera(zoom, duration, goOn);
    public override string DumpLogic() => $"相机缩放 zoom:{zoom} duration:{duration}";
}
