/*
 * Cuts a font file down to the characters of some two-byte character sets, by calling the
 * subsetting functions of the native HarfBuzz library. Keep fills a native request with the
 * characters that Characters finds by decoding pair after pair of bytes, lets the library build a
 * smaller face from it, and copies the result into a managed array. Native objects are released by
 * hand, each after its last use.
 */
using System.Runtime.InteropServices;
using System.Text;
using HarfBuzzSharp;

namespace Pebblewick.ContentBuilder.Importers;

/// <summary>Leaves only some characters in a font file. One with all Chinese characters is larger than the rest of the game.</summary>
static class FontCutter
{
    const string Library = "libHarfBuzzSharp";

    /// <summary>The set of texts about the font that stay in it; its licence asks for them.</summary>
    const int Names = 4;
    const uint LastName = 25;

    /// <param name="sets">Names of two-byte character sets.</param>
    public static unsafe byte[] Keep(byte[] file, IEnumerable<string> sets)
    {
        fixed (byte* start = file)
        {
            // The blob points into the pinned array, so all work with the face has to end inside
            // the fixed block.
            using var blob = new Blob((nint)start, file.Length, MemoryMode.ReadOnly);
            using var face = new Face(blob, 0);
            // The set belongs to the input and goes away with it, so it isn't destroyed by itself.
            nint input = hb_subset_input_create_or_fail(), kept = hb_subset_input_unicode_set(input);
            foreach (string set in sets)
            {
                // Sets may overlap: adding a character twice changes nothing.
                foreach (Rune character in Characters(set))
                    hb_set_add(kept, (uint)character.Value);
            }
            hb_set_add_range(hb_subset_input_set(input, Names), 0, LastName);
            nint cut = hb_subset_or_fail(face.Handle, input);
            hb_subset_input_destroy(input);
            if (cut == 0)
                throw new InvalidDataException("The font file can't be cut down.");
            nint result = hb_face_reference_blob(cut);
            // The pointer leads into memory of the blob, so the bytes are copied before the blob
            // is destroyed.
            byte[] bytes = new ReadOnlySpan<byte>((void*)hb_blob_get_data(result, out uint length), (int)length).ToArray();
            hb_blob_destroy(result);
            hb_face_destroy(cut);
            return bytes;
        }
    }

    static IEnumerable<Rune> Characters(string set)
    {
        // The web calls a larger set by this name, too.
        Encoding encoding = CodePagesEncodingProvider.Instance.GetEncoding(set == "gb2312" ? "x-cp20936" : set)
            ?? throw new InvalidDataException($"There is no character set \"{set}\".");
        byte[] pair = new byte[2];
        // The high byte comes first: 0x8140 becomes the pair 0x81, 0x40.
        for (int code = 0x8140; code <= 0xFEFE; code++)
        {
            (pair[0], pair[1]) = ((byte)(code >> 8), (byte)code);
            foreach (Rune character in encoding.GetString(pair).EnumerateRunes())
            {
                // U+FFFD marks bytes that don't decode, so it isn't asked of the font.
                if (character != Rune.ReplacementChar)
                    yield return character;
            }
        }
    }

    [DllImport(Library)] static extern nint hb_subset_input_create_or_fail();
    [DllImport(Library)] static extern nint hb_subset_input_unicode_set(nint input);
    [DllImport(Library)] static extern nint hb_subset_input_set(nint input, int kind);
    [DllImport(Library)] static extern void hb_set_add_range(nint set, uint first, uint last);
    [DllImport(Library)] static extern void hb_subset_input_destroy(nint input);
    [DllImport(Library)] static extern void hb_set_add(nint set, uint value);
    [DllImport(Library)] static extern nint hb_subset_or_fail(nint face, nint input);
    [DllImport(Library)] static extern nint hb_face_reference_blob(nint face);
    [DllImport(Library)] static extern void hb_face_destroy(nint face);
    [DllImport(Library)] static extern nint hb_blob_get_data(nint blob, out uint length);
    [DllImport(Library)] static extern void hb_blob_destroy(nint blob);
}
