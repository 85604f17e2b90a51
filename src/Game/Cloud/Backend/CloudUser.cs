using System.Collections;
using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Pebblewick;

/// <summary>A user of the backend: fields by name, as the game wants them and as the backend last had them.</summary>
public sealed partial class CloudUser : IEnumerable<KeyValuePair<string, JToken?>>
{
    const string IdField = "_id", NumberField = "numid", AccountField = "account", PasswordField = "password", NameField = "userName";
    const string ModifiedField = "_modified", AutoField = "_autoFields";

    /// <summary>What stays when another login begins.</summary>
    static readonly string[] s_identity = [IdField, NumberField, AccountField, "createdAt", ModifiedField, NameField];

    readonly JObject m_userData = [], m_serverData = [];
    readonly List<AutoSyncField> m_autoSynFields = [];
    DateTime m_loginTime;

    /// <summary>A field that follows a value of the save.</summary>
    /// <param name="Type">"double", "int" or "float"; anything else is a text.</param>
    public readonly record struct AutoSyncField(string Key, string Type);

    /// <summary>Told the name of each field that a save has sent.</summary>
    public event Action<string>? OnFieldsChange;

    public HeadParameters HeadPars { get; private set; } = HeadParameters.Current();

    /// <summary>The token of the last login with a password.</summary>
    public string Token { get; private set; } = "";

    /// <summary>Null before the first login.</summary>
    public string? UserId
    {
        get => Get<string>(IdField);
        set => m_userData[IdField] = value;
    }

    public string? Account
    {
        get => Get<string>(AccountField);
        set => m_userData[AccountField] = value;
    }

    /// <summary>The password, only here from its setting to the end of the login.</summary>
    public string? Passward
    {
        get => Get<string>(PasswordField);
        set => m_userData[PasswordField] = value;
    }

    public string UserName
    {
        get => Get<string>(NameField) is var name && name == "User0" ? "User" : name ?? "";
        set => m_userData[NameField] = value;
    }

    public long NumberId => Get<long>(NumberField);

    /// <summary>The last change of the user.</summary>
    public DateTime LoginTime
    {
        get
        {
            if (m_loginTime == default && double.TryParse(m_userData[ModifiedField]?.ToString(), CultureInfo.InvariantCulture, out double milliseconds))
                m_loginTime = DateTime.UnixEpoch.AddMilliseconds(milliseconds);
            return m_loginTime;
        }
    }

    public JToken? this[string name]
    {
        get => m_userData[name];
        set => m_userData[name] = value;
    }

    public bool Has(string name) => m_userData.ContainsKey(name);

    /// <summary>The field as a T, or the default when it is missing or something else.</summary>
    public T? Get<T>(string name) => CloudTool.Convert<T>(m_userData[name], default);

    public string ToJson() => GameSerialization.ToArborJson(m_userData, false);

    public void LoadFrom(JObject data)
    {
        foreach ((string name, JToken? value) in data)
            (m_serverData[name], m_userData[name]) = (value, value);
    }

    public void LoadFrom(CloudUser user)
    {
        HeadPars = user.HeadPars;
        LoadFrom(user.m_userData);
    }

    /// <summary>Forgets all but who the user is.</summary>
    public void ClearCustomerData()
    {
        foreach (string name in m_userData.Properties().Select(static field => field.Name).Except(s_identity).ToList())
            m_userData.Remove(name);
    }

    /// <summary>Reads which fields follow the save: "Stars,int|NickName,string".</summary>
    public void SetAutoSyncFields(JObject reply)
    {
        if (!reply.TryGetValue(AutoField, out JToken? fields))
            return;
        m_autoSynFields.Clear();
        foreach (string field in fields.ToString().Split('|', StringSplitOptions.RemoveEmptyEntries))
        {
            if (field.Split(',', StringSplitOptions.RemoveEmptyEntries) is [var key, var type])
                m_autoSynFields.Add(new(key.Trim(), type.Trim()));
        }
    }

    public void SyncAutoFields()
    {
        foreach ((string key, string type) in m_autoSynFields)
        {
            if (DB.HasKey(key))
                m_userData[key] = ReadSave(key, type);
        }
    }

    static JToken ReadSave(string key, string type) => type switch
    {
        "double" => DB.GetDouble(key),
        "int" => DB.GetInt(key),
        "float" => DB.GetFloat(key),
        _ => DB.GetString(key),
    };

    public IEnumerator<KeyValuePair<string, JToken?>> GetEnumerator() => m_userData.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
