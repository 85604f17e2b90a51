/*
 * Turns the data of a step into tweens, held in m_tweens with one slot for each kind of motion.
 * BeginMotions empties the slots and hands a builder for each kind to Begin, which skips what is
 * unwanted or ignored, adds delay and loops, and lets BeginCompany follow the start. A builder may
 * set the starting pose at once and returns null when it has nothing to play. Motions with an end
 * raise m_left and report to CountAnimation, while looping ones do neither.
 */
namespace Pebblewick;

/// <summary>How a step of a preset becomes motion.</summary>
partial class UIAgileObject
{
    /// <summary>As near to the edge of the screen as a motion may come that keeps away from it.</summary>
    const float ScreenEdge = 5;

    /// <summary>
    /// Points on a bent way: the first lies at a tenth of the curve's time, the tenth at its end.
    /// </summary>
    const int CurvePoints = 10;

    /// <summary>Begins the motions of a step, and says whether one of them has no end.</summary>
    bool BeginMotions(AgileData step)
    {
        // The slots are emptied first, since Play overwrites them and would lose its hold on a
        // tween that still runs.
        EndTweens(complete: false);
        // The single | matters: with || an endless motion would keep the kinds after it from
        // starting.
        return Begin(UITweenType.Pos, step.CanPlayPos(), step.posData, Move)
            | Begin(UITweenType.Scale, step.CanPlayScale(), step.scaleData, Scale)
            | Begin(UITweenType.Rotate, step.CanPlayRotate(), step.rotateData, Rotate)
            | Begin(UITweenType.Alpha, step.CanPlayAlpha(), step.alphaData, Fade)
            | Begin(UITweenType.Color, step.CanPlayColor(), step.colorData, Colour);
    }

    bool Begin<T>(UITweenType type, bool wanted, T? data, Func<T, float, Tween?> build) where T : TweenerData
    {
        // m_ignored has one bit for each type, so a value of 4 skips the type numbered 2. The
        // builder comes last because it may already change the pose, and data must not be null
        // once wanted is true.
        if (!wanted || (m_ignored >> (int)type & 1) != 0 || build(data!, data!.duration * m_timeScale) is not { } tween)
            return false;
        bool endless = data.type == Style.Loop;
        tween.Delay(data.dely).Loops(endless ? -1 : 1).OnStart(() => BeginCompany(type, data.effect));
        Play(type, tween, counts: !endless);
        return endless;
    }

    /// <summary>A motion that is over in the next frame, not in this one.</summary>
    static Tween Pause() => Tween.Value(0f, 1, .001f, static _ => { });

    void Play(UITweenType type, Tween tween, bool counts)
    {
        if (counts)
        {
            m_left++;
            // A copy for the callback, which would otherwise read m_steps as it stands at
            // completion, perhaps that of a later step.
            int step = m_steps;
            tween.OnComplete(() => CountAnimation(step, type));
        }
        m_tweens[(int)type] = tween.Play();
    }

    void EndTweens(bool complete)
    {
        for (int i = 0; i < m_tweens.Length; i++)
        {
            m_tweens[i]?.Kill(complete);
            m_tweens[i] = null;
        }
    }

    Tween? Move(TweenerData_Pos data, float seconds)
    {
        // place stays where the object stood, as the control point of a curve is measured from it,
        // while here moves to the start of the way.
        Vector3 place = Transform.LocalPosition, here = place, to;
        switch (data.posType)
        {
            case MoveType.MoveToShake: return Shake(TweenChannel.Position, data, data.from, data.to, seconds);
            case MoveType.MoveToPunch: return Punch(TweenChannel.Position, data, data.from, data.to, seconds);
            case MoveType.MoveToXYZ: return MoveApart(data, data.to, seconds);
            case MoveType.MoveToCircle: return Circle(data);
            case MoveType.MoveToRelativePos:
                // Reckoned before here changes, so that from and to both count from the present
                // place. In the default mode, an object at x 100 with from 10 and to 50 goes from
                // 110 to 150.
                to = Away(here, data.to, data.mode);
                here = Transform.LocalPosition = Away(data.mode == PosMode.AutoScreen ? here + data.from : here, data.from, data.mode);
                break;
            default:
                // Without a place from the caller no tween is built, so Begin returns false and
                // the step doesn't wait for this motion.
                if (m_targets.Count == 0)
                {
                    GameDebug.LogError(nameof(UIAgileObject), $"{m_currentAgile?.Name}:{m_step.name} 没有设置 to 目标!");
                    return null;
                }
                to = ToParent(m_targets[0]);
                if (data.posType == MoveType.MoveToXYZTarget)
                    return MoveApart(data, to, seconds);
                break;
        }
        // Comes before the path through several targets, so a bent way leads to the first target
        // alone.
        if (data.useCurve)
            return Tween.Path(Transform, BezierUtils.GetBeizerList(here, Away(place, data.curveMoves, data.mode), to, CurvePoints), seconds).Ease(data.curve);
        if (data.posType == MoveType.MoveToTarget && m_targets.Count > 1)
            return Tween.Path(Transform, [.. m_targets.Select(ToParent)], seconds).Ease(data.curve);
        // A RectTransform gets the difference added to its anchored position: a way from 110 to
        // 150 adds 40 to whatever that position is after the jump to the start.
        return data.posType == MoveType.MoveToRelativePos && Transform is RectTransform rect
            ? Tween.Anchored(rect, rect.AnchoredPosition + new Vector2(to.X - here.X, to.Y - here.Y), seconds).Ease(data.curve)
            : Tween.Move(Transform, to, seconds).Ease(data.curve);
    }

    /// <summary>Moves to the side and upwards, each in its own way.</summary>
    Tween MoveApart(TweenerData_Pos data, Vector3 to, float seconds) => Tween.Join(
        Tween.To(Transform, static at => at.LocalPosition.X, static (at, x) => at.LocalPosition = at.LocalPosition with { X = x }, to.X, seconds).Ease(data.curve),
        Tween.To(Transform, static at => at.LocalPosition.Y, static (at, y) => at.LocalPosition = at.LocalPosition with { Y = y }, to.Y, seconds).Ease(data.curve1));

    /// <summary>Round a circle, turning with it.</summary>
    Tween Circle(TweenerData_Pos data)
    {
        Vector3 here = Transform.LocalPosition;
        // from holds radius, angle and sense, in that order. The sense has to be 1 or -1, or the
        // points stay at zero.
        Vector3[] points = BezierUtils.GetCirclePoint(new(here.X, here.Y), data.from.Y, data.from.Z, data.from.X, (int)data.to.X, out Vector3 middle);
        // The first point is the place where the object already stands, so one turn leaves 36 of
        // its 37 points.
        return Tween.Path(Transform, points[1..], data.duration).Ease(data.curve).OnUpdate(() =>
        {
            Vector3 way = Transform.LocalPosition - middle;
            float angle = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI + data.from.Y;
            // Either sense starts at angle 0. With from.Y at 0, the object lies to the right of
            // the middle (0 degrees) for sense 1, but to the left (180 degrees) for -1, hence the
            // 180 taken off.
            Transform.LocalAngles = new(0, 0, data.from.Z < 0 ? angle - 180 : angle);
        });
    }

    /// <summary>
    /// Targets are given in the world but motions run in the space of the parent; without a parent
    /// the two are the same.
    /// </summary>
    Vector3 ToParent(Vector3 world) => Transform.Parent?.ToLocal(world) ?? world;

    /// <summary>The place at the end of a way, which turns back at the edges of the screen if the mode says so.</summary>
    Vector3 Away(Vector3 from, Vector3 way, PosMode mode)
    {
        Vector3 to = from + way;
        // Without a camera that draws this layer there is no screen to compare with, and the plain
        // sum is returned.
        if (mode != PosMode.AutoScreen || Camera.ThatDraws(Object.Layer) is not { } camera)
            return to;
        IDevice screen = Host.Current.Platform.Device;
        // Each axis turns back on its own. If local units match pixels on a screen 1000 wide,
        // going 200 on from 900 would reach 1100, past the limit of 995, so it goes to 700
        // instead.
        if (IsOutside(camera.WorldToScreen(ToWorld(to)).X, screen.ScreenWidth))
            to.X = from.X - way.X;
        if (IsOutside(camera.WorldToScreen(ToWorld(to)).Y, screen.ScreenHeight))
            to.Y = from.Y - way.Y;
        return to;

        Vector3 ToWorld(Vector3 local) => Transform.Parent?.ToWorld(local) ?? local;
        static bool IsOutside(float at, float size) => at <= ScreenEdge || at >= size - ScreenEdge;
    }

    Tween? Scale(TweenerData_Scale data, float seconds)
    {
        Vector3 to;
        switch (data.scaleType)
        {
            case ScaleType.ScaleToShake: return Shake(TweenChannel.Scale, data, data.from, data.to, seconds);
            case ScaleType.ScaleToPunch: return Punch(TweenChannel.Scale, data, data.from, data.to, seconds);
            case ScaleType.ScaleToXYZ: return ScaleApart(data, m_scale * data.to, seconds);
            case ScaleType.ScaleToXYZTarget: return m_targets.Count == 0 ? null : ScaleApart(data, ToParent(m_targets[0]), seconds);
            case ScaleType.ScaleToEdge: return null;
            case ScaleType.ScaleToRelativeValue:
                // Growing from nothing is measured by m_scale, because the present scale may be
                // zero after an earlier step and its multiples would be zero too. With m_scale at
                // 2, a to of 1.5 ends at 3.
                Vector3 whole = data.from == default ? m_scale : Transform.LocalScale;
                (Transform.LocalScale, to) = (whole * data.from, whole * data.to);
                break;
            // The right side is read before anything is assigned, so to gets the caller's goal.
            // m_scaleTo then falls back to one, which is where a later step of this kind goes
            // unless a new goal is given.
            case ScaleType.ScaleToTarget:
                (Transform.LocalScale, to, m_scaleTo) = (m_scaleFrom, m_scaleTo, Vector3.One);
                break;
            default:
                (Transform.LocalScale, to) = (data.from, data.to);
                break;
        }
        return Tween.Scale(Transform, to, seconds).Ease(data.curve);
    }

    Tween ScaleApart(TweenerData_Scale data, Vector3 to, float seconds) => Tween.Join(
        Tween.To(Transform, static at => at.LocalScale.X, static (at, x) => at.LocalScale = at.LocalScale with { X = x }, to.X, seconds).Ease(data.curve),
        Tween.To(Transform, static at => at.LocalScale.Y, static (at, y) => at.LocalScale = at.LocalScale with { Y = y }, to.Y, seconds).Ease(data.curve1));

    Tween? Rotate(TweenerData_Rotation data, float seconds)
    {
        Vector3 to;
        switch (data.rotateType)
        {
            case RotateType.RotateToShake: return Shake(TweenChannel.Angles, data, data.from, data.to, seconds);
            case RotateType.RotateToPunch: return Punch(TweenChannel.Angles, data, data.from, data.to, seconds);
            case RotateType.RotateToTargetPosition:
                // The place serves one step and is cleared after it has been read.
                Vector3 way = m_rotateToPos - Transform.Position;
                m_rotateToPos = default;
                // Atan2 with x first measures clockwise from upwards, and z turns the other way,
                // hence the minus. A place straight to the right gives 90, so z becomes -90 plus
                // the offset, which is the caller's unless the preset has a from.
                to = new(0, 0, (data.from == default ? m_rotateOffset.Z : data.from.Z) - MathF.Atan2(way.X, way.Y) * 180 / MathF.PI);
                break;
            case RotateType.RotateToRelativeValue:
                Vector3 angles = Transform.LocalAngles;
                (Transform.LocalAngles, to) = (angles + data.from, angles + data.to);
                break;
            case RotateType.RotateToAbsoluteValue:
                (Transform.LocalAngles, to) = (data.from, data.to);
                break;
            default:
                (Transform.LocalAngles, to) = (m_rotateFrom, m_rotateTo);
                break;
        }
        // From 350 to 10 degrees, a full turn runs back through 340 degrees, while the near kinds
        // go on by 20.
        bool fullTurn = data.rotateType is not (RotateType.RotateToTargetNear or RotateType.RotateToTargetPosition);
        return Tween.Rotate(Transform, to, seconds, fullTurn).Ease(data.curve);
    }

    Tween? Fade(TweenerData_Alpha data, float seconds)
    {
        if (m_canvasGroup == null && m_drawables.Count == 0)
            return null;
        // Set here rather than by the tween, so that the starting alpha also shows during the
        // delay.
        SetAlpha(data.from);
        return Tween.Value(data.from, data.to, seconds, SetAlpha).Ease(data.curve);
    }

    Tween? Colour(TweenerData_Color data, float seconds)
    {
        if (m_drawables.Count == 0)
            return null;
        // Needed for the material variant alone, and before set writes the first colour.
        if (data.hdr)
            OwnMaterials();
        Action<Color> set = data.hdr ? SetMaterialColor : SetColor;
        set(data.from);
        return Tween.Value(data.from, data.to, seconds, set).Ease(data.curve);
    }

    /// <summary>
    /// how.X is cut to a whole number of swings, so 10.9 counts as 10; how.Y is the randomness.
    /// </summary>
    Tween Shake(TweenChannel channel, TweenerData data, Vector3 how, Vector3 power, float seconds) =>
        Tween.Shake(Transform, channel, power, seconds, (int)how.X, how.Y).Ease(data.curve);

    /// <summary>
    /// Reads how as a shake does, except that how.Y is the elasticity.
    /// </summary>
    Tween Punch(TweenChannel channel, TweenerData data, Vector3 how, Vector3 power, float seconds) =>
        Tween.Punch(Transform, channel, power, seconds, (int)how.X, how.Y).Ease(data.curve);
}
