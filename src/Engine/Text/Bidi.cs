/*
 * Gives each UTF-16 character of a paragraph a direction level, following the Unicode
 * bidirectional algorithm in a reduced form. Levels sorts the characters into kinds and takes the
 * paragraph's direction from the first strong one. Three passes then rewrite the kinds in place,
 * and their order matters: ResolveWeak settles marks, numbers and separators, ResolveBrackets the
 * pairs, and ResolveNeutral whatever is still ON. Only L, R and the number kinds EN and AN remain
 * to be turned into levels.
 */
using System.Globalization;
using System.Text;

namespace Pebblewick.Engine;

/// <summary>
/// Finds which parts of a paragraph run from right to left: the Unicode rules for texts without marks that embed one in another.
/// </summary>
static class Bidi
{
    /// <summary>
    /// Named like the classes of the Unicode standard: L, R and AL are strong, EN and AN are
    /// numbers, and ON is neutral.
    /// </summary>
    enum Kind : byte { L, R, AL, EN, AN, ES, ET, CS, NSM, WS, ON }

    /// <summary>Fills in a level for each character: even runs to the right, odd to the left. Returns that of the paragraph.</summary>
    public static byte Levels(ReadOnlySpan<char> text, Span<byte> levels)
    {
        // The early return relies on this: text that can't run left is level 0 throughout.
        // Otherwise levels must not be longer than the text, since it is filled by its own length.
        levels.Clear();
        if (!MayRunLeft(text))
            return 0;
        Kind[] kinds = new Kind[text.Length];
        for (int i = 0; i < text.Length;)
        {
            Rune.DecodeFromUtf16(text[i..], out Rune letter, out int length);
            // Both halves of a surrogate pair get the same kind, and so later the same level.
            kinds.AsSpan(i, length).Fill(KindOf(letter));
            i += length;
        }
        int firstStrong = kinds.AsSpan().IndexOfAny(Kind.L, Kind.R, Kind.AL);
        byte own = firstStrong >= 0 && kinds[firstStrong] != Kind.L ? (byte)1 : (byte)0;
        Kind around = own == 1 ? Kind.R : Kind.L;
        ResolveWeak(kinds, around);
        ResolveBrackets(text, kinds, around);
        ResolveNeutral(kinds, around);
        for (int i = 0; i < levels.Length; i++)
        {
            // Left-to-right text is 0 in a paragraph of level 0, but 2 inside one of level 1.
            // Numbers still standing as EN or AN get 2 in both.
            levels[i] = kinds[i] switch
            {
                Kind.L => (byte)(own * 2),
                Kind.R => 1,
                _ => 2,
            };
        }
        return own;
    }

    /// <summary>
    /// A cheap test that spares most work for other scripts. Whatever KindOf makes R or AL should
    /// pass here, or such text stays at level 0; the surrogates stand for the ranges above U+FFFF.
    /// </summary>
    static bool MayRunLeft(ReadOnlySpan<char> text)
    {
        foreach (char c in text)
        {
            if (c is >= '\u0590' and <= '\u08FF' or >= '\uFB1D' and <= '\uFEFC' or >= '\uD802' and <= '\uD803' or '\uD83A' or '\uD83B' or '\u200F')
                return true;
        }
        return false;
    }

    static void ResolveWeak(Span<Kind> kinds, Kind around)
    {
        Kind last = around, strong = around;
        for (int i = 0; i < kinds.Length; i++)
        {
            // A mark takes the kind of the character before it, or the paragraph's direction at
            // the start. Digits after an Arabic letter become AN, which the next loops depend on.
            if (kinds[i] == Kind.NSM)
                kinds[i] = last;
            else if (kinds[i] is Kind.L or Kind.R or Kind.AL)
                strong = kinds[i];
            else if (kinds[i] == Kind.EN && strong == Kind.AL)
                kinds[i] = Kind.AN;
            last = kinds[i];
        }
        for (int i = 0; i < kinds.Length; i++)
        {
            // One separator between two numbers of the same kind joins them, as in "1,2". In
            // "1,,2" neither comma has numbers on both sides, so both stay separators.
            if (kinds[i] == Kind.AL)
                kinds[i] = Kind.R;
            else if (kinds[i] is Kind.ES or Kind.CS && i > 0 && i + 1 < kinds.Length && kinds[i - 1] == kinds[i + 1]
                && (kinds[i - 1] == Kind.EN || kinds[i - 1] == Kind.AN && kinds[i] == Kind.CS))
                kinds[i] = kinds[i - 1];
        }
        for (int i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] != Kind.ET)
                continue;
            int end = i;
            while (end < kinds.Length && kinds[end] == Kind.ET)
                end++;
            // Signs touching a number on either side belong to it, as in "$10" or "10%"; the whole
            // run is decided at once.
            bool number = i > 0 && kinds[i - 1] == Kind.EN || end < kinds.Length && kinds[end] == Kind.EN;
            kinds[i..end].Fill(number ? Kind.EN : Kind.ON);
            i = end - 1;
        }
        strong = around;
        for (int i = 0; i < kinds.Length; i++)
        {
            // Has to come last: the loops above still look for EN, which disappears here wherever
            // the last strong character was L.
            if (kinds[i] is Kind.L or Kind.R)
                strong = kinds[i];
            else if (kinds[i] == Kind.EN && strong == Kind.L)
                kinds[i] = Kind.L;
            else if (kinds[i] is Kind.ES or Kind.CS or Kind.WS)
                kinds[i] = Kind.ON;
        }
    }

    /// <summary>Gives brackets their direction. Both of a pair go with what stands between them, or else with what stands before them.</summary>
    static void ResolveBrackets(ReadOnlySpan<char> text, Span<Kind> kinds, Kind around)
    {
        for (int open = 0; open < text.Length; open++)
        {
            int pair = "([{".IndexOf(text[open]);
            if (pair < 0)
                continue;
            int close = Partner(text, open, ")]}"[pair]);
            if (close < 0)
                continue;
            bool same = false, other = false;
            for (int i = open + 1; i < close; i++)
            {
                if (kinds[i] == Kind.ON)
                    continue;
                // One character inside that runs with the paragraph is enough to give the pair the
                // paragraph's direction. If all run against it, the nearest settled character
                // before the pair decides. Pairs with nothing but neutrals inside are left to
                // ResolveNeutral.
                if (Side(kinds[i]) == around)
                    same = true;
                else
                    other = true;
            }
            if (!same && !other)
                continue;
            Kind before = around;
            for (int i = open - 1; i >= 0 && !same; i--)
            {
                if (kinds[i] == Kind.ON)
                    continue;
                before = Side(kinds[i]);
                break;
            }
            kinds[open] = kinds[close] = same ? around : before;
        }
    }

    /// <summary>
    /// Counts nested brackets of the same sort only: in "(a(b)c)" the first one closes at index 6,
    /// and in "([)]" the "(" still finds its ")".
    /// </summary>
    static int Partner(ReadOnlySpan<char> text, int open, char close)
    {
        for (int i = open + 1, depth = 0; i < text.Length; i++)
        {
            if (text[i] == text[open])
                depth++;
            else if (text[i] == close && depth-- == 0)
                return i;
        }
        return -1;
    }

    static void ResolveNeutral(Span<Kind> kinds, Kind around)
    {
        for (int i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] != Kind.ON)
                continue;
            int end = i;
            while (end < kinds.Length && kinds[end] == Kind.ON)
                end++;
            // Neutrals between two equal sides join them, others follow the paragraph, whose
            // direction also stands in beyond both ends. A blank between Hebrew and a number gets
            // R, as numbers count as R.
            Kind left = i > 0 ? Side(kinds[i - 1]) : around, right = end < kinds.Length ? Side(kinds[end]) : around;
            kinds[i..end].Fill(left == right ? left : around);
            i = end - 1;
        }
    }

    /// <summary>Numbers count as running to the left here.</summary>
    static Kind Side(Kind kind) => kind == Kind.L ? Kind.L : Kind.R;

    /// <summary>
    /// The order of the tests matters: Arabic digits, signs and vowel marks lie inside the letter
    /// ranges below and must be picked out first.
    /// </summary>
    static Kind KindOf(Rune letter)
    {
        int c = letter.Value;
        if (c is >= '0' and <= '9' or >= 0x6F0 and <= 0x6F9)
            return Kind.EN;
        if (c is >= 0x660 and <= 0x669 or 0x66B or 0x66C or 0x6DD)
            return Kind.AN;
        if (c is '+' or '-' or 0x2212)
            return Kind.ES;
        if (c is ',' or '.' or '/' or ':' or 0xA0 or 0x60C)
            return Kind.CS;
        if (c is '#' or '%' or 0xB0 or 0x66A or 0x2030)
            return Kind.ET;
        switch (Rune.GetUnicodeCategory(letter))
        {
            case UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark:
                return Kind.NSM;
            case UnicodeCategory.CurrencySymbol:
                return Kind.ET;
            case UnicodeCategory.SpaceSeparator or UnicodeCategory.Control or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator:
                return Kind.WS;
            case UnicodeCategory.Format:
                // The two direction marks act as strong letters; other format characters follow
                // what stands before them.
                return c switch { 0x200E => Kind.L, 0x200F => Kind.R, _ => Kind.NSM };
        }
        // Must precede the next test, whose wider range includes 0x1EE00 to 0x1EEFF and would make
        // those R.
        if (c is >= 0x600 and <= 0x7BF or >= 0x860 and <= 0x8FF or >= 0xFB50 and <= 0xFDFF or >= 0xFE70 and <= 0xFEFF or >= 0x1EE00 and <= 0x1EEFF)
            return c is 0x606 or 0x607 or 0x60E or 0x60F or 0x6DE or 0x6E9 or 0xFD3E or 0xFD3F ? Kind.ON : Kind.AL;
        if (c is >= 0x590 and <= 0x85F or >= 0xFB1D and <= 0xFB4F or >= 0x10800 and <= 0x10FFF or >= 0x1E800 and <= 0x1EFFF)
            return Kind.R;
        return Rune.IsLetterOrDigit(letter) || Rune.GetUnicodeCategory(letter) == UnicodeCategory.SpacingCombiningMark ? Kind.L : Kind.ON;
    }
}
