using System.Collections;
using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Pebblewick;

/// <summary>A record in a table of the backend: its fields as the game wants them, and as the backend last had them.</summary>
public partial class CloudObject : IEnumerable<KeyValuePair<string, JToken?>>
{
    const string IdField = "_id", OwnerField = "_owner", CreatedField = "_createTime", ModifiedField = "_modified", VersionField = "_version";

    /// <summary>Asks the backend to refuse a save that doesn't know the last one.</summary>
    internal const string SafeField = "safetySave";

    JObject? m_clientdata = [];

    /// <summary>Null until the backend has told its fields.</summary>
    JObject? m_serverdata;

    string m_url = "";

    public CloudObject()
    {
    }

    public CloudObject(string url, CloudBucket belongBucket) => (m_url, BelongBucket) = (url, belongBucket);

    /// <summary>The table.</summary>
    public CloudBucket? BelongBucket { get; set; }

    /// <summary>Empty until the backend has given it one.</summary>
    public string Id => TextOf(IdField);

    /// <summary>The id of the user to whom it belongs.</summary>
    public string Owner
    {
        get => TextOf(OwnerField);
        set => this[OwnerField] = value;
    }

    public DateTime CreateTime => TextOf(CreatedField) is { Length: > 0 } text ? DateTime.Parse(text, CultureInfo.InvariantCulture) : default;

    public DateTime ModifyTime => Has(ModifiedField)
        ? DateTime.UnixEpoch.AddSeconds(long.TryParse(TextOf(ModifiedField), NumberStyles.Integer, CultureInfo.InvariantCulture, out long seconds) ? seconds : 0)
        : default;

    /// <summary>Counts the changes; -1 before the backend has told it.</summary>
    public int version => m_clientdata?[VersionField] is { } value ? (int)value : -1;

    public JToken? this[string key]
    {
        get => m_clientdata?[key];
        set => m_clientdata![key] = value;
    }

    /// <summary>Takes a record of an answer.</summary>
    public void LoadFrom(JObject data, CloudBucket belongBucket) =>
        (BelongBucket, m_clientdata, m_serverdata) = (belongBucket, data, (JObject)data.DeepClone());

    /// <summary>Shares the fields of another object from then on.</summary>
    /// <param name="coverHead">Its table, too.</param>
    public void LoadFromCloudObject(CloudObject obj, bool coverHead)
    {
        (m_clientdata, m_serverdata, m_url) = (obj.m_clientdata, obj.m_serverdata, obj.m_url);
        if (coverHead)
            BelongBucket = obj.BelongBucket;
    }

    public bool Has(string key) => m_clientdata?.ContainsKey(key) == true;
    public bool ContainsKey(string key) => m_clientdata!.ContainsKey(key);

    /// <summary>Removes a field here. The backend keeps what it has.</summary>
    public void Remove(string key)
    {
        m_clientdata!.Remove(key);
        m_serverdata?.Remove(key);
    }

    /// <summary>The field as a T, or the default when it is missing or something else.</summary>
    public T? Get<T>(string key) => CloudTool.Convert<T>(this[key], default);

    public T Get<T>(string key, T defaultValue) => CloudTool.Convert(this[key], defaultValue)!;

    /// <summary>Whether the field is there and of that type; see <see cref="CloudTool.CheckType"/>.</summary>
    public bool IsType<T>(string key) => this[key] is { } value && CloudTool.CheckType<T>(value.Type);

    public IEnumerator<KeyValuePair<string, JToken?>> GetEnumerator() => m_clientdata!.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    string TextOf(string key) => this[key]?.ToString() ?? "";
}
