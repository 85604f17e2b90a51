using System.Globalization;

namespace Pebblewick;

/// <summary>What steps and triggers of one run hand on to later steps.</summary>
partial class FtueManager
{
    readonly Dictionary<string, object?> m_ftueParas = [];

    public void SetFtueDynamicParameter(string key, object? para) => m_ftueParas[key] = para;

    /// <summary>Keeps a value under the name of its own class.</summary>
    public void SetFtueDynamicParameter<T>(T param) where T : notnull => m_ftueParas[param.GetType().Name] = param;

    /// <summary>The default value when there is none.</summary>
    public T? GetFtueDynamicParameter<T>(string key) => m_ftueParas.GetValueOrDefault(key) switch
    {
        null => default,
        T value => value,
        var other => (T)Convert.ChangeType(other, typeof(T), CultureInfo.InvariantCulture),
    };

    public T? GetFtueDynamicParameter<T>() => GetFtueDynamicParameter<T>(typeof(T).Name);
}
