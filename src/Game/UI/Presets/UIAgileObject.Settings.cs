namespace Pebblewick;

/// <summary>What callers ask of the next play.</summary>
partial class UIAgileObject
{
    /// <summary>Places in the world: those that were asked for, and those of the play that runs.</summary>
    readonly List<Vector3> m_to = [], m_targets = [];

    Vector3 m_from;
    Vector3 m_scaleFrom, m_scaleTo = Vector3.One;
    Vector3 m_rotateFrom, m_rotateTo;
    Vector3 m_rotateToPos, m_rotateOffset;

    /// <summary>A bit for each <see cref="UITweenType"/>.</summary>
    int m_ignoreNext, m_ignored;

    int m_sortingOrder;
    float m_timeScale = 1;
    bool m_enableRepeatPlay, m_resetOriginal;

    /// <summary>Puts the object there at once. Both are places in the world.</summary>
    public UIAgileObject MoveFromTo(Vector3 from, Vector3 to)
    {
        m_to.Clear();
        m_to.Add(to);
        Transform.Position = m_from = from;
        return this;
    }

    public UIAgileObject ThenMoveTo(Vector3 to)
    {
        m_to.Add(to);
        return this;
    }

    public UIAgileObject ScaleFromTo(Vector3 from, Vector3 to)
    {
        (m_scaleFrom, m_scaleTo) = (from, to);
        return this;
    }

    /// <summary>Begins at the size that was asked for before; at first, from nothing.</summary>
    public UIAgileObject ScaleTo(Vector3 targetScale) => ScaleFromTo(m_scaleFrom, targetScale);

    /// <summary>Begins at the angle that was asked for before, in degrees.</summary>
    public UIAgileObject RotateTo(Vector3 targetRotate) => RotateFromTo(m_rotateFrom, targetRotate);

    /// <summary>Turns from one angle to another, in degrees.</summary>
    public UIAgileObject RotateFromTo(Vector3 from, Vector3 to)
    {
        (m_rotateFrom, m_rotateTo) = (from, to);
        return this;
    }

    /// <summary>Turns its top towards a place in the world, and then by an offset.</summary>
    public UIAgileObject RotateToPos(Vector3 targetPos, Vector3 startOffset)
    {
        (m_rotateToPos, m_rotateOffset) = (targetPos, startOffset);
        return this;
    }

    /// <summary>The sorting order for effects that belong before or behind it.</summary>
    public UIAgileObject PlayingDepth(int depth)
    {
        m_sortingOrder = depth;
        return this;
    }

    /// <summary>Makes all later plays this many times as long. Delays stay.</summary>
    public UIAgileObject SetTimeScale(float timeScale)
    {
        m_timeScale = timeScale;
        return this;
    }

    /// <summary>Lets all later plays take the place of one that is not over.</summary>
    public UIAgileObject EnableRepeat()
    {
        m_enableRepeatPlay = true;
        return this;
    }

    /// <summary>Puts the object back at the end as it was before.</summary>
    public UIAgileObject ResetOriginal(bool on = true)
    {
        m_resetOriginal = on;
        return this;
    }

    /// <summary>Leaves out some kinds of motion.</summary>
    public void Ignore(bool pos, bool scale, bool alpha, bool rotation, bool color) =>
        m_ignoreNext = Bit(pos, UITweenType.Pos) | Bit(scale, UITweenType.Scale) | Bit(alpha, UITweenType.Alpha) |
            Bit(rotation, UITweenType.Rotate) | Bit(color, UITweenType.Color);

    /// <summary>Told once, when the whole preset is over.</summary>
    public UIAgileObject OnAllComplete(Action finishedCallback)
    {
        m_finishedCallback = m_isOn ? m_finishedCallback + finishedCallback : finishedCallback;
        return this;
    }

    /// <summary>Told once, when the first step is over.</summary>
    public UIAgileObject OnSubItemComplete(Action<int>? animationCallback)
    {
        m_animationCallback = animationCallback;
        return this;
    }

    /// <summary>Told for each motion of the next play: the step, how many of its motions are over, and which one this was.</summary>
    public UIAgileObject OnTweenComplete(Action<int, int, UITweenType> tweenerCallback)
    {
        m_tweenCallback = tweenerCallback;
        return this;
    }

    /// <summary>Told, with its name, for each preset that this one began elsewhere and that is over.</summary>
    public UIAgileObject OnTriggerComplete(Action<string> triggerCallback)
    {
        m_onTriggerCallback = triggerCallback;
        return this;
    }

    /// <summary>Ends with the play that runs now.</summary>
    public Task WaitComplete()
    {
        if (!m_isOn)
            return Task.CompletedTask;
        var over = new TaskCompletionSource();
        m_onEnd += over.SetResult;
        return over.Task;
    }

    public void ClearCompleteCallback() => m_finishedCallback = m_onEnd = null;

    void TakeSettings()
    {
        m_targets.Clear();
        m_targets.AddRange(m_to);
        m_to.Clear();
        (m_ignored, m_ignoreNext) = (m_ignoreNext, 0);
        (m_onEnd, m_finishedCallback) = (m_finishedCallback, null);
        m_currentTrigger = null;
    }

    static int Bit(bool on, UITweenType type) => on ? 1 << (int)type : 0;
}
