namespace Pebblewick;

/// <summary>The data forms of the game: the field-based one of saves and tables, the general one of the backend, and tables with rows of several kinds.</summary>
public static class GameSerialization
{
    public static string ToEngineJson(object obj, bool prettyPrint) => throw new NotImplementedException();
    public static string ToArborJson(object obj, bool prettyPrint) => throw new NotImplementedException();
    public static byte[] ToGraphJson(object obj, bool prettyPrint) => throw new NotImplementedException();
    public static byte[] ToGraphBinary(object obj, bool prettyPrint) => throw new NotImplementedException();
    public static T? FromGraphJson<T>(byte[]? content) => throw new NotImplementedException();
    public static T? FromGraphBinary<T>(byte[]? content) => throw new NotImplementedException();
    public static T? FromEngineJson<T>(string? content) => throw new NotImplementedException();
    public static T? FromArborJson<T>(string? content) => throw new NotImplementedException();
}
