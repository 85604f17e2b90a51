namespace Pebblewick;

/// <summary>How far a save is in the game. Of two saves the further one is the better one.</summary>
public readonly record struct SaveProgress(int Level, int Exp) : IComparable<SaveProgress>
{
    const string LevelKey = "MergeLevel", ExpKey = "MergeExp";

    /// <summary>The progress of the save that is played.</summary>
    public static SaveProgress Local => new(DB.GetInt(LevelKey, 1), DB.GetInt(ExpKey));

    /// <exception cref="InvalidDataException">The bytes are no save, or a damaged one.</exception>
    public static SaveProgress Of(byte[] save) => new(DB.ReadFromRaw(save, LevelKey, 1), DB.ReadFromRaw(save, ExpKey, 0));

    public int CompareTo(SaveProgress other) => (Level, Exp).CompareTo((other.Level, other.Exp));

    /// <summary>The better one of two saves as the cloud holds them; of equal ones the first. A blank or damaged one is worse than any.</summary>
    public static string Further(string one, string other)
    {
        if (string.IsNullOrWhiteSpace(one) || string.IsNullOrWhiteSpace(other))
            return string.IsNullOrWhiteSpace(one) ? other : one;
        return Find(other).CompareTo(Find(one)) > 0 ? other : one;
    }

    /// <summary>Whether a newer build has written it. This one must neither play nor replace it.</summary>
    public static bool IsNewer(byte[] save) => DB.ReadFromRaw(save, DB.BuildKey, 0) > GameApp.BuildVersionNum;

    /// <summary>The same of a save as the cloud holds it. A blank or damaged one is not.</summary>
    public static bool IsNewer(string text) => Read(text, IsNewer);

    static SaveProgress Find(string text) => Read(text, Of);

    static T Read<T>(string text, Func<byte[], T> read) where T : struct
    {
        try
        {
            return read(Convert.FromBase64String(text));
        }
        catch (Exception error) when (error is FormatException or InvalidDataException)
        {
            return default;
        }
    }
}
