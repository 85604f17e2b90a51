using System.Text;

namespace Pebblewick.Engine;

enum LineBreak : byte
{
    Never,

    /// <summary>Only where a single word is longer than the line.</summary>
    InWord,

    Allowed,
    Forced,
}

/// <summary>
/// Where a line may end. Chinese breaks between any two characters but keeps its punctuation; Japanese does so only where a phrase is
/// longer than the line. Thai, which writes no spaces between words either, breaks at the zero-width spaces that the content tool sets.
/// </summary>
static class LineBreaks
{
    const string NeverFirst =
        "!%),.:;?]}°·’”…‥›»、。〉》」』】〕〗〙〟！％），．：；？］｝～〜ーぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶ々ゝゞヽヾ・｡｣､･،؛؟ๆฯ";
    const string NeverLast = "([{$£¥€‘“‹«〈《「『【〔〖〘〝（［｛￥＄｢";

    /// <summary>Marks that have a space before them and still belong to their word.</summary>
    const string FrenchMarks = "!?:;»";

    /// <summary>Whether a text has kana, which only Japanese has.</summary>
    public static bool IsJapanese(ReadOnlySpan<char> text) => text.ContainsAnyInRange('ぁ', 'ヺ');

    /// <summary>Whether a line may end between two neighbours; <paramref name="before"/> stands in front of them, or is a space.</summary>
    public static LineBreak Between(Rune before, Rune a, Rune b, bool isJapanese)
    {
        if (a.Value is '\n' or '\r' or 0x2028 or 0x2029)
            return LineBreak.Forced;
        if (IsSpace(b) || IsGlue(a) || IsGlue(b))
            return LineBreak.Never;
        if (IsSpace(a))
            return Contains(FrenchMarks, b) || before.Value == '«' ? LineBreak.Never : LineBreak.Allowed;
        if (a.Value == 0x200B)
            return LineBreak.Allowed;
        if (Contains(NeverFirst, b) || Contains(NeverLast, a))
            return LineBreak.Never;
        if (IsIdeographic(a) || IsIdeographic(b))
            return isJapanese && !BeginsPhrase(a, b) ? LineBreak.InWord : LineBreak.Allowed;
        if (IsThai(a) != IsThai(b))
            return LineBreak.Allowed;
        if (a.Value is '-' or '/' or 0x2010 or 0x2013 or 0x2014 && Rune.IsLetter(before) && Rune.IsLetter(b))
            return LineBreak.Allowed;
        return LineBreak.InWord;
    }

    /// <summary>
    /// Whether a new phrase begins between two letters. Phrases end with particles and endings in hiragana, or with a mark. Those two at their
    /// beginning are polite.
    /// </summary>
    static bool BeginsPhrase(Rune a, Rune b) =>
        !Rune.IsLetterOrDigit(a) || !Rune.IsLetterOrDigit(b) || a.Value == 'を' || IsHiragana(a) && !IsHiragana(b) && a.Value is not ('お' or 'ご');

    public static bool IsSpace(Rune letter) => letter.Value is ' ' or '\t' or 0x3000 || letter.Value is >= 0x2000 and <= 0x200A and not 0x2007;

    static bool IsGlue(Rune letter) => letter.Value is 0xA0 or 0x202F or 0x2007 or 0x2060 or 0xFEFF;

    static bool IsThai(Rune letter) => letter.Value is >= 0xE00 and <= 0xE7F;

    static bool IsHiragana(Rune letter) => letter.Value is >= 'ぁ' and <= 'ゟ';

    static bool IsIdeographic(Rune letter) =>
        letter.Value is >= 0x2E80 and <= 0x312F or >= 0x31A0 and <= 0xA4CF or >= 0xF900 and <= 0xFAFF or >= 0xFE30 and <= 0xFE4F
            or >= 0xFF00 and <= 0xFF9F or >= 0x20000 and <= 0x3FFFF;

    static bool Contains(string letters, Rune letter) => letter.IsBmp && letters.Contains((char)letter.Value);
}
