namespace Pebblewick;

/// <summary>A shorter form of the saved boosters, for the cloud.</summary>
partial class UserBoosterManager
{
    sealed class D
    {
        public List<I> n = [], t = [];
    }

    sealed class I
    {
        /// <summary>Type, state, count, and the end of a timed one.</summary>
        public int t1, t2, c;
        public long e;
    }

    /// <summary>Empty for what can't be read.</summary>
    public static string ConvertToCloudData(string text) => Converted<UserBoosterData>(text, static data => new D
    {
        n = data.m_normalBoosters.ConvertAll(Short),
        t = data.m_timerBoosters.ConvertAll(Short),
    });

    /// <summary>Makes the saved form of the shorter one again. Empty for what can't be read.</summary>
    public static string ConverToClientData(string text) => Converted<D>(text, static data => new UserBoosterData
    {
        m_normalBoosters = data.n.ConvertAll(Long),
        m_timerBoosters = data.t.ConvertAll(Long),
    });

    static string Converted<T>(string text, Func<T, object> convert)
    {
        try
        {
            return GameSerialization.FromEngineJson<T>(text) is { } data ? GameSerialization.ToEngineJson(convert(data), false) : "";
        }
        catch (InvalidDataException)
        {
            return "";
        }
    }

    static I Short(BoosterItem item) => new() { t1 = (int)item.type, t2 = (int)item.state, c = item.count, e = item.endTime };
    static BoosterItem Long(I item) => new() { type = (BoosterType)item.t1, state = (BoosterState)item.t2, count = item.c, endTime = item.e };
}
