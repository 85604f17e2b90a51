using Newtonsoft.Json.Linq;

namespace Pebblewick;

/// <summary>Says which records of a table are wanted, in which order, and which of their fields. The calls chain; <see cref="Where"/> comes first.</summary>
public sealed class CloudQuery
{
    const string InvalidArgument = "Invalid arugment.", EmptyKey = "Empty key is not acceptable.";

    /// <summary>The clause for all records of a table.</summary>
    public static readonly JObject ALLCLAUSE = new() { ["type"] = "all" };

    JObject mJson = [];

    public CloudQuery(CloudClause? clause = null) => Where(clause);

    /// <summary>Null for all records.</summary>
    public CloudClause? Clause { get; private set; }

    /// <summary>Begins anew with this clause; null for all records.</summary>
    public CloudQuery Where(CloudClause? clause)
    {
        mJson = new() { ["clause"] = clause?.ToJson() ?? ALLCLAUSE };
        Clause = clause;
        return this;
    }

    /// <summary>How many records an answer may hold.</summary>
    public CloudQuery Page(int size)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(size);
        mJson["Page"] = size;
        return this;
    }

    /// <param name="pageNext">What the last answer said; see <see cref="CloudRequestState.pageNext"/>.</param>
    public CloudQuery PageNext(JObject pageNext)
    {
        ArgumentNullException.ThrowIfNull(pageNext);
        mJson["PageNext"] = pageNext.DeepClone();
        return this;
    }

    public CloudQuery SortByAsc(string key) => SortBy(key, 1);
    public CloudQuery SortByDesc(string key) => SortBy(key, -1);
    public CloudQuery Include(List<string> fields) => Choose("include", fields);
    public CloudQuery Exclude(List<string> fields) => Choose("exclude", fields);

    CloudQuery SortBy(string key, int direction)
    {
        if (string.IsNullOrEmpty(key))
            throw new ArgumentException(EmptyKey);
        if (mJson["orderBy"] is not JArray keys)
            mJson["orderBy"] = keys = [];
        keys.Add(new JObject { ["fields"] = key, ["type"] = direction });
        return this;
    }

    CloudQuery Choose(string option, List<string>? fields)
    {
        if (fields == null)
            throw new ArgumentException(EmptyKey);
        if (mJson.ContainsKey(option))
            throw new ArgumentException(InvalidArgument, new ArgumentException($"\"{option}\" is set already."));
        mJson[option] = new JArray(fields);
        return this;
    }

    public JObject toJson() => new() { ["bucketQuery"] = mJson };

    /// <summary>The query as it is sent.</summary>
    public override string ToString() => toJson().ToString();
}
