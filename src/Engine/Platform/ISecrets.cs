namespace Pebblewick.Engine;

/// <summary>Short texts that only this user of this machine can read back.</summary>
public interface ISecrets
{
    string? Get(string key);
    void Set(string key, string value);
    void Delete(string key);
}
