using Newtonsoft.Json.Linq;

namespace Pebblewick;

/// <summary>The size of a page and the order of its records, for requests that take them apart from a query.</summary>
public sealed class CloudPage(int size)
{
    readonly JObject mJson = new() { ["size"] = size };

    public CloudPage Asc(string fields) => Order(fields, "asc");
    public CloudPage Desc(string fields) => Order(fields, "desc");

    CloudPage Order(string fields, string type)
    {
        if (string.IsNullOrWhiteSpace(fields))
            throw new ArgumentOutOfRangeException(nameof(fields));
        if (mJson["orderBy"] is not JArray keys)
            mJson["orderBy"] = keys = [];
        keys.Add(new JObject { ["fields"] = fields, ["type"] = type });
        return this;
    }

    public JObject ToJson() => mJson;
}
