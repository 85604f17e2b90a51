using System.Security.Cryptography;
using System.Text;

namespace Pebblewick.Engine.Desktop;

/// <summary>
/// Bytes that always come again for one user, one machine and one folder of saves, even when the folder was deleted. Neither the machine nor
/// bytes for another purpose can be told from them. Who can't read the machine's id can't guess them; other users of the machine can.
/// </summary>
/// <param name="folder">The folder of the saves: two of them are two players.</param>
sealed class OwnMark(string folder)
{
    readonly Lazy<string?> m_machine = new(Machine.Id);

    /// <returns>32 bytes; null when the machine has no id.</returns>
    public byte[]? Make(string purpose) => m_machine.Value is { } machine
        ? HMACSHA256.HashData(Encoding.UTF8.GetBytes(machine), Encoding.UTF8.GetBytes($"Pebblewick\n{purpose}\n{Environment.UserName}\n{Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder))}"))
        : null;
}
