namespace Pebblewick;

/// <summary>
/// The string-keyed message bus of the game. The listeners with values are called before those without, each kind in the order in
/// which it was added. One that throws is told once, and the others hear the message all the same.
/// </summary>
public static class MessageCenter
{
    public delegate void Message(object[] value);

    public delegate void MessageNoParam();

    static readonly Dictionary<string, List<Message>> dictMessage = [];
    static readonly Dictionary<string, List<MessageNoParam>> dictMessageNoParam = [];

    public static void AddListener(string key, Message message) => Add(dictMessage, key, message);
    public static void AddListener(string key, MessageNoParam message) => Add(dictMessageNoParam, key, message);
    public static void RemoveListener(string key, Message message) => Remove(dictMessage, key, message);
    public static void RemoveListener(string key, MessageNoParam message) => Remove(dictMessageNoParam, key, message);

    public static void SendMessage(string key, params object[] value)
    {
        foreach (Message message in Listeners(dictMessage, key))
            Neighbours.Run(key, static told => told.message(told.value), (message, value));
        foreach (MessageNoParam message in Listeners(dictMessageNoParam, key))
            Neighbours.Run(key, static message => message(), message);
    }

    public static void ClearMessage()
    {
        dictMessage.Clear();
        dictMessageNoParam.Clear();
    }

    static void Add<T>(Dictionary<string, List<T>> all, string key, T message)
    {
        if (!all.TryGetValue(key, out List<T>? listeners))
            all.Add(key, listeners = []);
        listeners.Add(message);
    }

    static void Remove<T>(Dictionary<string, List<T>> all, string key, T message)
    {
        if (all.TryGetValue(key, out List<T>? listeners) && listeners.LastIndexOf(message) is >= 0 and int last)
            listeners.RemoveAt(last);
    }

    /// <summary>A copy, since a listener may add and remove others.</summary>
    static T[] Listeners<T>(Dictionary<string, List<T>> all, string key) => all.TryGetValue(key, out List<T>? listeners) ? [.. listeners] : [];
}
