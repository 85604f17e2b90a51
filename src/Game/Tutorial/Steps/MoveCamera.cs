namespace Pebblewick;

/// <summary>Moves the camera over the map.</summary>
public sealed class MoveCamera : FtueStep
{
    public Position point;

    /// <summary>The length of the way in seconds; 0 jumps.</summary>
    public float duration = .5f;

    public override void Execute(Action goOn) => GameMapLogic.Instance!.mapView.MoveCamera(new(point.x, point.y), duration, goOn);
    public override string DumpLogic() => $"相机移动 point:{point} duration:{duration}";
}
