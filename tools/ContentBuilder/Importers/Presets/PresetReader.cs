/*
 * Turns the lines of one preset into an Agile with its steps, and into rows of the tweener tables.
 * Read opens the first step, and ReadMotion builds the data for each line and passes it to Add,
 * which reads the timing, marks the kind as used in the step and stores the row. Steps and rows
 * belong together by the name of the step. Words are taken from the line as they are read, so
 * values come before timing. A reader serves one preset.
 */
using System.Numerics;
using Pebblewick.ContentBuilder.Recipes;
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Presets;

/// <summary>Reads the lines of a preset. "then" begins a step, and each line is one kind of motion in it.</summary>
sealed class PresetReader(string name, PresetTables tables)
{
    readonly Agile m_preset = new() { Name = name, Id = name };
    AgileData m_step = new();

    public void Read(IEnumerable<Words> lines)
    {
        BeginStep();
        foreach (Words line in lines)
        {
            // The rest of a line with "then" is already the first motion of the new step.
            if (line.Take("then"))
                BeginStep();
            ReadMotion(line);
            line.End();
        }
        // Reached only if no line threw. Rows of earlier lines are in their tables by then.
        tables.Agiles.Add(m_preset);
    }

    void BeginStep()
    {
        int number = m_preset.datas.Count + 1;
        // The first step has the name of the preset itself, and later ones add their number: Pop,
        // Pop_2, Pop_3.
        m_preset.datas.Add(m_step = new() { name = number == 1 ? name : $"{name}_{number}" });
    }

    void ReadMotion(Words line)
    {
        string kind = line.Text();
        switch (kind)
        {
            case "move":
                Move(line);
                break;
            case "scale":
                // Without "to" the one size given is the start, and the scale type says that the
                // motion ends at its target. "exactly" comes last and replaces either type.
                var scale = new TweenerData_Scale { from = Size(line) };
                if (!line.Take("to"))
                    scale.scaleType = ScaleType.ScaleToTarget;
                else
                    scale.to = Size(line);
                if (line.Take("exactly"))
                    scale.scaleType = ScaleType.ScaleToAbsoluteValue;
                Add(line, ref m_step.useScale, tables.Scales, scale);
                break;
            case "turn":
                var turn = new TweenerData_Rotation { from = Angle(line) };
                if (!line.Take("to"))
                    turn.rotateType = RotateType.RotateToTarget;
                else
                    turn.to = Angle(line);
                Add(line, ref m_step.useRotation, tables.Rotations, turn);
                break;
            case "alpha":
                var alpha = new TweenerData_Alpha { from = line.Number() ?? 1 };
                alpha.to = line.Take("to") ? line.Number() ?? 1 : throw line.Error("How clear does it become? Write \"to\" and a number from 0 to 1.");
                Add(line, ref m_step.useAlpha, tables.Alphas, alpha);
                break;
            case "colour" or "tint":
                var colour = new TweenerData_Color { from = Colour(line), hdr = kind == "tint" };
                colour.to = line.Take("to") ? Colour(line) : throw line.Error("Which colour does it become? Write \"to\" and RRGGBB.");
                Add(line, ref m_step.useColor, tables.Colors, colour);
                break;
            case "wait":
                // A pause is a scale from 1 to 1, so it can't share a step with "scale". Its
                // number is the duration, and "wait" without one fails in Add unless "in" follows.
                Add(line, ref m_step.useScale, tables.Scales, new() { from = Vector3.One, to = Vector3.One, duration = line.Number() ?? 0 });
                break;
            default:
                throw line.Error($"\"{kind}\" is no motion. There are: move, scale, turn, alpha, colour, tint, wait.");
        }
    }

    /// <summary>By a way of its own, or to the place that the game gives: straight, round a bend, or to the side and upwards in two ways.</summary>
    void Move(Words line)
    {
        var move = new TweenerData_Pos { from = Way(line) };
        if (line.Take("to"))
            move.to = Way(line);
        else
            move.posType = MoveType.MoveToTarget;
        if (line.Take("bend"))
            (move.useCurve, move.curveMoves) = (true, Way(line));
        if (line.Take("inside"))
            move.mode = PosMode.AutoScreen;
        // The row is already in the table here, but it is an object, so the changes below still
        // reach it. A second curve counts only for a move to the target: the first stays in curve
        // and the second goes to curve1.
        List<Curve> curves = Add(line, ref m_step.usePos, tables.Positions, move);
        if (curves.Count > 1 && move.posType == MoveType.MoveToTarget)
            (move.posType, move.curve1) = (MoveType.MoveToXYZTarget, curves[1]);
    }

    /// <summary>What the line says of its time.</summary>
    List<Curve> Add<T>(Words line, ref bool used, List<T> table, T data) where T : TweenerData
    {
        // The flag is a field of the current step, passed by reference: it both tells the step
        // which motions it has and stops a second one of the kind.
        if (used)
            throw line.Error("A step has one motion of a kind. \"then\" begins another step.");
        used = true;
        data.id = m_step.name;
        // A duration set before, as by "wait", stays if the line has no "in".
        data.duration = line.Number("in", data.duration);
        if (data.duration <= 0)
            throw line.Error("How long does it take? Write \"in\" and the seconds.");
        // Takes words as long as they name a curve. The second Find can't give null, as the first
        // has just found the same word.
        List<Curve> curves = [.. line.Several(word => Easing.Find(word) != null).Select(word => Easing.Find(word)!)];
        data.curve = curves.FirstOrDefault() ?? Easing.Find("outQuad")!;
        data.dely = line.Number("after", 0);
        if (line.Take("loop"))
            data.type = Style.Loop;
        table.Add(data);
        return curves;
    }

    static Vector3 Way(Words line) => new(line.Number() ?? 0, line.Number() ?? 0, 0);

    static Vector3 Size(Words line)
    {
        // One number scales both ways: "2" is 2 by 2, "2 3" is 2 by 3.
        float width = line.Number() ?? 1;
        return new(width, line.Number() ?? width, 1);
    }

    static Color Colour(Words line)
    {
        string colour = line.Text();
        try
        {
            return Color.Parse(colour);
        }
        catch (FormatException)
        {
            throw line.Error($"\"{colour}\" is no colour. Write RRGGBB or RRGGBBAA.");
        }
    }

    static Vector3 Angle(Words line) => new(0, 0, line.Number() ?? 0);
}
