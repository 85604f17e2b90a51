/*
 * Builds the JSON of a condition through static methods, as the constructor is private.
 * Comparisons end in Keyed, which refuses a null key and writes type, field and values. Ne wraps
 * an Eq in a "not", while And and Or put finished clauses under one node. ToJson hands out the
 * clause's own tree, so changing that changes the clause. Bad arguments throw while the clause is
 * built, before any request.
 */
using Newtonsoft.Json.Linq;

namespace Pebblewick;

/// <summary>
/// A condition on the records of a table, which the backend evaluates. Values are texts, truths, whole and fractional numbers, and dates;
/// they turn into <see cref="JToken"/>s by themselves.
/// </summary>
public sealed class CloudClause
{
    const string NoKey = "key is null", NoValue = "value is null";

    readonly JObject mJson;

    CloudClause(JObject json) => mJson = json;

    public JObject ToJson() => mJson;

    /// <summary>
    /// The value isn't checked, so null goes out as a JSON null. Eq("level", 5) gives type "eq",
    /// field "level" and value 5.
    /// </summary>
    public static CloudClause Eq(string key, JToken? value) => Keyed("eq", key, ("value", value));

    public static CloudClause Ne(string key, JToken? value)
    {
        Need(key, NoKey);
        // Stricter than Eq: null and dates throw here. So do arrays and objects, which are no
        // JValue and arrive as null.
        CheckInstance1((value as JValue)?.Value);
        return new(new() { ["type"] = "not", ["clause"] = Eq(key, value).mJson });
    }

    /// <summary>
    /// Each of these sets one limit; a span takes And of two. Gte("level", 5) with Lt("level", 10)
    /// includes 5 and excludes 10.
    /// </summary>
    public static CloudClause Gt(string key, JToken value) => Keyed("range", key, ("lowerLimit", value), ("lowerIncluded", false));
    public static CloudClause Gte(string key, JToken value) => Keyed("range", key, ("lowerLimit", value), ("lowerIncluded", true));
    public static CloudClause Lt(string key, JToken value) => Keyed("range", key, ("upperLimit", value), ("upperIncluded", false));
    public static CloudClause Lte(string key, JToken value) => Keyed("range", key, ("upperLimit", value), ("upperIncluded", true));

    public static CloudClause InDouble(string key, double[] values) => In(key, values);
    public static CloudClause InInt(string key, int[] values) => In(key, values);
    public static CloudClause InLong(string key, long[] values) => In(key, values);
    public static CloudClause InString(string key, string[] values) => In(key, values);

    static CloudClause In<T>(string key, T[]? values)
    {
        Need(key, NoKey);
        if (values is null or [])
            throw new ArgumentException(NoValue);
        // Only InString can fail here, since numbers are never null. The exception differs from
        // the one for a missing or empty array.
        if (Array.Exists(values, static value => value == null))
            throw new InvalidOperationException("Invalid param given!", new ArgumentException(NoValue));
        return Keyed("in", key, ("values", new JArray(values)));
    }

    public static CloudClause StartsWith(string key, string prefix)
    {
        Need(key, NoKey);
        Need(prefix, NoValue);
        return Keyed("prefix", key, ("prefix", prefix));
    }

    public static CloudClause And(params CloudClause[] clauses) => Join("and", clauses);
    public static CloudClause Or(params CloudClause[] clauses) => Join("or", clauses);

    static CloudClause Join(string type, CloudClause[]? clauses)
    {
        if (clauses == null)
            throw new ArgumentException("Clause can not be null");
        if (clauses.Length == 0)
            throw new ArgumentException("No clause found");
        // A lone clause needs no node around it: And(a) returns a itself.
        if (clauses.Length == 1)
            return clauses[0];
        if (Array.Exists(clauses, static clause => clause == null))
            throw new ArgumentException("Invalid arugment.", new ArgumentException("clause is null"));
        // Json.NET copies a token that already has a parent, so one clause may stand in several
        // joined ones.
        return new(new() { ["type"] = type, ["clauses"] = new JArray(clauses.Select(static clause => clause.mJson)) });
    }

    static CloudClause Keyed(string type, string key, params (string Name, JToken? Value)[] rest)
    {
        Need(key, NoKey);
        JObject json = new() { ["type"] = type, ["field"] = key };
        foreach ((string name, JToken? value) in rest)
            json[name] = value;
        return new(json);
    }

    /// <summary>Refuses all values but texts, numbers and truths.</summary>
    public static void CheckInstance1(object? value)
    {
        if (value is not bool)
            CheckInstance2(value);
    }

    /// <summary>Refuses all values but texts and numbers.</summary>
    public static void CheckInstance2(object? value)
    {
        if (value == null)
            throw new ArgumentException(NoValue);
        if (value is not (int or long or double or string))
            throw new ArgumentException($"Unsupported type: {value.GetType().Name}");
    }

    /// <summary>
    /// Refuses null only; an empty text passes.
    /// </summary>
    static void Need(string? text, string message)
    {
        if (text == null)
            throw new ArgumentException(message);
    }
}
