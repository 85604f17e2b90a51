/*
 * Shortens SHA-256 to its first 16 bytes, told as 32 lower-case hex digits.
 */
using System.Security.Cryptography;

namespace Pebblewick.ContentBuilder;

static class Hash
{
    public static string Of(ReadOnlySpan<byte> bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes).AsSpan(0, 16));
}
