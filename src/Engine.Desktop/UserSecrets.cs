using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Pebblewick.Engine.Desktop;

/// <summary>
/// Keeps secrets in a file, encrypted with a key of this user. Windows protects the key for the user's account. Elsewhere it lies
/// in a file that only the user may read, which guards it from other users and from copies of the data folder without that file,
/// not from programs that the user runs.
/// </summary>
sealed class UserSecrets(string folder) : ISecrets
{
    const int NonceSize = 12, TagSize = 16;

    readonly string m_keyFile = Path.Combine(folder, "secrets.key"), m_file = Path.Combine(folder, "secrets");
    readonly Lock m_lock = new();
    Dictionary<string, string>? m_values;

    public string? Get(string key)
    {
        lock (m_lock)
        {
            try
            {
                return Load().GetValueOrDefault(key);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"The stored secrets are busy: {error.Message}");   // the next call reads them again
                return null;
            }
        }
    }

    public void Set(string key, string value)
    {
        lock (m_lock)
        {
            Load()[key] = value;
            Save();
        }
    }

    public void Delete(string key)
    {
        lock (m_lock)
        {
            if (Load().Remove(key))
                Save();
        }
    }

    Dictionary<string, string> Load()
    {
        if (m_values != null)
            return m_values;
        if (!File.Exists(m_file) || !File.Exists(m_keyFile))
            return m_values = [];
        try
        {
            byte[] box = File.ReadAllBytes(m_file), plain = new byte[box.Length - NonceSize - TagSize];
            using var aes = new AesGcm(ReadKey(), TagSize);
            aes.Decrypt(box.AsSpan(0, NonceSize), box.AsSpan(NonceSize + TagSize), box.AsSpan(NonceSize, TagSize), plain);
            m_values = JsonConvert.DeserializeObject<Dictionary<string, string>>(Encoding.UTF8.GetString(plain)) ?? [];
        }
        catch (Exception error) when (error is CryptographicException or OverflowException or JsonException)
        {
            // Damaged, or copied from another user. What was in it can be asked for again.
            File.Move(m_file, m_file + ".unreadable", overwrite: true);
            File.Move(m_keyFile, m_keyFile + ".unreadable", overwrite: true);
            Log.Warning($"The stored secrets can't be read ({error.Message}). They are set aside as {m_file}.unreadable.");
            m_values = [];
        }
        return m_values;
    }

    void Save()
    {
        byte[] plain = Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(m_values)), box = new byte[NonceSize + TagSize + plain.Length];
        RandomNumberGenerator.Fill(box.AsSpan(0, NonceSize));
        using var aes = new AesGcm(File.Exists(m_keyFile) ? ReadKey() : MakeKey(), TagSize);
        aes.Encrypt(box.AsSpan(0, NonceSize), plain, box.AsSpan(NonceSize + TagSize), box.AsSpan(NonceSize, TagSize));
        WriteOwn(m_file, box);
    }

    byte[] ReadKey()
    {
        byte[] stored = File.ReadAllBytes(m_keyFile);
        return OperatingSystem.IsWindows() ? ProtectedData.Unprotect(stored, null, DataProtectionScope.CurrentUser) : stored;
    }

    byte[] MakeKey()
    {
        byte[] key = RandomNumberGenerator.GetBytes(32);
        WriteOwn(m_keyFile, OperatingSystem.IsWindows() ? ProtectedData.Protect(key, null, DataProtectionScope.CurrentUser) : key);
        return key;
    }

    static void WriteOwn(string path, byte[] bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        string beside = path + "~";
        File.Delete(beside);
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var file = new FileStream(beside, options))
        {
            file.Write(bytes);
            file.Flush(flushToDisk: true);
        }
        File.Move(beside, path, overwrite: true);
    }
}
