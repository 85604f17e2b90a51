namespace Pebblewick;

/// <summary>The bar below the board, with the selected item and the bag. It shows nothing yet.</summary>
public class UIMergeBottom
{
    /// <summary>Null when there is none, as on the way to a map.</summary>
    public static UIMergeBottom? Current { get; set; }

    /// <summary>Its root. The balloon hangs below it.</summary>
    public virtual Transform? transform => null;

    public virtual void SetSelectPos(Position cell, bool hideFrame) { }

    /// <summary>Of the button, in the world; null while there is none.</summary>
    public virtual Vector3? GetBagPosition() => null;

    public virtual void OnPushToBag(bool success) { }

    /// <summary>The bag is what helps then.</summary>
    public virtual void OnAreaFull() { }

    public virtual void OnAreaNotFull() { }

    // The balloon that crosses it.

    public virtual void StartDownBalloon() { }
    public virtual void SlowDownBalloon() { }
    public virtual void CrashBalloon() { }
    public virtual void PauseBalloon() { }
    public virtual void ContinueBalloon() { }
}
