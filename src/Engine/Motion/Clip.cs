namespace Pebblewick.Engine;

/// <summary>Recorded motion: tracks of keys for the properties of an object and those below it.</summary>
public sealed class Clip : Asset
{
    /// <summary>Frames a second, by which clip files count.</summary>
    public const int FrameRate = 60;

    public float Length { get; private set; }

    public bool Loop { get; private set; }

    internal List<ClipTrack> Tracks { get; } = [];

    /// <summary>All that it shows.</summary>
    public IEnumerable<Sprite> Sprites => Tracks.SelectMany(static track => track.Keys).Select(static key => key.Sprite).OfType<Sprite>();

    /// <summary>Reads lines of an object, a property and its keys: "Icon scale 0 1; 6 1.2 outBack; 18 1".</summary>
    internal static Clip Read(AssetSource source)
    {
        var clip = new Clip { Name = source.Name };
        float end = 0;
        SettingLines.Read(source, words =>
        {
            switch (words)
            {
                case ["length", var frames]:
                    clip.Length = SettingLines.Number(frames) / FrameRate;
                    break;
                case ["loop"]:
                    clip.Loop = true;
                    break;
                case [var path, var property, _, ..]:
                    ClipTrack track = ClipTrack.Read(path, property, string.Join(' ', words, 2, words.Length - 2));
                    clip.Tracks.Add(track);
                    end = Math.Max(end, track.Length);
                    break;
                default:
                    throw new FormatException($"\"{string.Join(' ', words)}\" is neither \"length FRAMES\" nor \"loop\" nor \"OBJECT PROPERTY KEYS\".");
            }
        });
        if (clip.Length <= 0)
            clip.Length = end;
        return clip;
    }
}
