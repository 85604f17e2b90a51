namespace Pebblewick;

/// <summary>What moves together for a time, and what that starts elsewhere.</summary>
public class AnimationData
{
    /// <summary>The name of the preset, and of its motions in the five tables.</summary>
    public string name = "";

    /// <summary>Objects of the scene that play a preset when the step ends, and the presets, side by side.</summary>
    public List<string> endTriggerObj = [], endTrigger = [];

    public int endTriggerCount;

    /// <summary>Objects of the scene that play a preset when the step begins, and the presets, side by side.</summary>
    public List<string> startTriggerObj = [], startTrigger = [];

    public int startTriggerCount;

    public bool usePos, useScale, useAlpha, useRotation, useColor;

    public TweenerData_Pos? posData;
    public TweenerData_Scale? scaleData;
    public TweenerData_Alpha? alphaData;
    public TweenerData_Rotation? rotateData;
    public TweenerData_Color? colorData;

    /// <summary>Whether it is worth playing.</summary>
    public bool Valid()
    {
        if (!usePos && !useScale && !useAlpha && !useRotation && !useColor)
            return false;
        return posData?.IsEmpty() != true || IsSeen(scaleData) || IsSeen(alphaData) || IsSeen(rotateData) || IsSeen(colorData);
        static bool IsSeen(TweenerData? data) => data?.IsEmpty() == false;
    }

    /// <summary>Seconds until all of it has ended.</summary>
    /// <param name="skiploop">Of what runs without end only its delay counts.</param>
    public float GetMaxTime(bool skiploop) =>
        Longest(skiploop ? static data => data.dely + (data.type == Style.Loop ? 0 : data.duration) : static data => data.dely + data.duration);

    /// <summary>Seconds of its longest motion, without the time until that begins.</summary>
    public float GetMaxPlayTime() => Longest(static data => data.duration);

    /// <summary>Seconds until the last motion begins.</summary>
    public float GetMaxDelyTime() => Longest(static data => data.dely);

    float Longest(Func<TweenerData, float> secondsOf)
    {
        float longest = 0;
        Take(useAlpha, alphaData);
        Take(useColor, colorData);
        Take(usePos, posData);
        Take(useRotation, rotateData);
        Take(useScale, scaleData);
        return longest;

        void Take(bool used, TweenerData? data)
        {
            if (used && data != null)
                longest = Math.Max(longest, secondsOf(data));
        }
    }
}

/// <summary>A step of a preset.</summary>
public sealed class AgileData : AnimationData
{
    /// <summary>A clip that plays along.</summary>
    public string clipName = "";

    public bool CanPlayPos() => CanPlay(usePos, posData);
    public bool CanPlayScale() => CanPlay(useScale, scaleData);
    public bool CanPlayRotate() => CanPlay(useRotation, rotateData);
    public bool CanPlayAlpha() => CanPlay(useAlpha, alphaData);
    public bool CanPlayColor() => CanPlay(useColor, colorData);

    static bool CanPlay(bool used, TweenerData? data) => used && data is { hanging: false };
}
