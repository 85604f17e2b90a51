namespace Pebblewick;

/// <summary>The item of a cell as it is seen. This one has no picture, so whatever moves is there at once.</summary>
public class BlockView
{
    public enum Layer { Normal, Drag }

    /// <param name="onFirstFinish">Runs when it first touches down.</param>
    /// <param name="trailEffect">What it draws behind it; null for nothing.</param>
    public virtual void MoveFromTo(Position from, Position to, Action? onFinish, Action? onFirstFinish, string? trailEffect)
    {
        onFirstFinish?.Invoke();
        onFinish?.Invoke();
    }

    public virtual void PlayLockAnimation(int lockLevel) { }

    /// <summary>Lifts it above the board, or puts it back.</summary>
    public virtual void SetLayer(Layer layer) { }

    public virtual Vector3 GetPosition() => default;
}
