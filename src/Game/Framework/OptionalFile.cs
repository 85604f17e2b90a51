namespace Pebblewick;

/// <summary>Settings that only some installs and builds have: files beside the save or in the package.</summary>
static class OptionalFile
{
    /// <summary>Null without the file, and also when it can't be read, which is told.</summary>
    public static T? Read<T>(IFiles files, string name) where T : class
    {
        try
        {
            return files.Exists(name) ? EngineJson.Read<T>(files.Read(name)) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            GameDebug.LogError(nameof(OptionalFile), $"{name} can't be read: {error.Message}");
            return null;
        }
    }
}
