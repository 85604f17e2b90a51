/*
 * Turns the text of a clip's keys into a track and plays it back at a given time. Read splits the
 * text and lets Key parse each entry; Show then finds the keys around a time, blends their values
 * and hands the result to a ClipTarget. Keys stand in strictly rising time, which Read checks and
 * both Show and Length rely on.
 */
namespace Pebblewick.Engine;

enum ClipProperty { Position, X, Y, Scale, Angle, Alpha, Colour, Active, Sprite, Fill }

/// <param name="Ease">How the value comes here from the last key.</param>
readonly record struct ClipKey(float Time, Vector4 Value, Ease Ease, Sprite? Sprite = null);

/// <summary>What one property of one object does in a clip.</summary>
/// <param name="Path">Direct children from the player's object on; "." is that object itself.</param>
sealed record ClipTrack(string Path, ClipProperty Property, ClipKey[] Keys)
{
    public float Length => Keys[^1].Time;

    public static ClipTrack Read(string path, string property, string keys)
    {
        var kind = (ClipProperty)ValueReader.Read(typeof(ClipProperty), property);
        // Empty entries are dropped, so a semicolon at the end adds no key.
        ClipKey[] read = Array.ConvertAll(keys.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries), text => Key(kind, text));
        for (int i = 1; i < read.Length; i++)
        {
            // Show stops at the first key that lies after the time, so a key out of order would
            // hide those behind it.
            if (read[i].Time <= read[i - 1].Time)
                throw new FormatException($"Key {i + 1} is not later than the one before it.");
        }
        return read.Length > 0 ? new(path, kind, read) : throw new FormatException("A track needs a key.");
    }

    static ClipKey Key(ClipProperty property, string text)
    {
        string[] words = text.Split(' ');
        float time = SettingLines.Number(words[0]) / Clip.FrameRate;
        bool jumps = property is ClipProperty.Active or ClipProperty.Sprite;
        Ease ease = Ease.InOutSine;
        int end = words.Length;
        // The last word is an ease only if a value stands before it, as in "10 5 OutQuad". Sprite
        // and Active keep all words as their value, since a sprite's name begins with a letter
        // too.
        if (!jumps && end > 2 && char.IsLetter(words[^1][0]))
        {
            ease = (Ease)ValueReader.Read(typeof(Ease), words[^1]);
            end--;
        }
        string value = string.Join(' ', words, 1, end - 1);
        // A Scale with two numbers sets width and height apart; a single number fills all
        // components, so both get the same factor.
        return property switch
        {
            ClipProperty.Sprite => new(time, default, ease, Sprite.Named(value)),
            ClipProperty.Active => new(time, new((bool)ValueReader.Read(typeof(bool), value) ? 1 : 0), ease),
            ClipProperty.Colour => new(time, Color.Parse(value) is var colour ? new(colour.R, colour.G, colour.B, 1) : default, ease),
            ClipProperty.Position => new(time, new((Vector2)ValueReader.Read(typeof(Vector2), value), 0, 0), ease),
            ClipProperty.Scale when end == 3 => new(time, new((Vector2)ValueReader.Read(typeof(Vector2), value), 0, 0), ease),
            _ => new(time, new((float)ValueReader.Read(typeof(float), value)), ease),
        };
    }

    public void Show(ClipTarget target, float time)
    {
        int next = 0;
        while (next < Keys.Length && Keys[next].Time <= time)
            next++;
        // Before the first key its value already holds; after the last key that one stays.
        ref readonly ClipKey key = ref Keys[Math.Max(0, next - 1)];
        Vector4 value = key.Value;
        // Active must not blend: the target switches on at anything above 0, so going from 0 to 1
        // would show the object too early.
        if (next > 0 && next < Keys.Length && Property != ClipProperty.Active)
        {
            ref readonly ClipKey to = ref Keys[next];
            value = Vector4.Lerp(value, to.Value, to.Ease.At((time - key.Time) / (to.Time - key.Time)));
        }
        target.Show(Property, value, key.Sprite);
    }
}
