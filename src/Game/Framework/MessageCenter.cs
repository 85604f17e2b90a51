namespace Pebblewick;

/// <summary>The string-keyed message bus of the game.</summary>
public static class MessageCenter
{
    public delegate void Message(object[] value);

    public delegate void MessageNoParam();

    public static void AddListener(string key, Message message) => throw new NotImplementedException();
    public static void AddListener(string key, MessageNoParam message) => throw new NotImplementedException();
    public static void RemoveListener(string key, Message message) => throw new NotImplementedException();
    public static void RemoveListener(string key, MessageNoParam message) => throw new NotImplementedException();
    public static void SendMessage(string key, params object[] value) => throw new NotImplementedException();
    public static void ClearMessage() => throw new NotImplementedException();
}
