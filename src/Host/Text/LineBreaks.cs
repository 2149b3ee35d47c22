namespace Orrik.Host;

/// <summary>
/// Determines where lines can be broken: between words in Latin and Korean text, and between most characters in Chinese
/// and Japanese text.
/// </summary>
static class LineBreaks
{
    /// <summary>Characters that must not be at the start of a line.</summary>
    const string NeverFirst = ",.;:!?)]}%，。、；：！？）》】」』〉〕’”…—·～";

    /// <summary>Characters that must not be at the end of a line.</summary>
    const string NeverLast = "([{（《【「『〈〔‘“";

    public static bool IsSpace(int codePoint) => codePoint is ' ' or '\t' or 0x3000;

    /// <summary>Returns whether a line can be broken between two adjacent characters.</summary>
    public static bool IsAllowedBetween(int first, int second)
    {
        if (IsSpace(second))
            return false;
        if (IsSpace(first))
            return true;
        if (first == '-')
            return second < 0x10000 && char.IsLetter((char)second);
        if (!AllowsBreaksAround(first) && !AllowsBreaksAround(second))
            return false;
        return !Contains(NeverFirst, second) && !Contains(NeverLast, first);
    }

    static bool Contains(string characters, int codePoint) =>
        codePoint < 0x10000 && characters.Contains((char)codePoint);

    /// <summary>
    /// Whether a line can be broken before and after a character: an ideograph, a Japanese syllable or a full-width
    /// character, but not a Korean one.
    /// </summary>
    static bool AllowsBreaksAround(int codePoint) =>
        codePoint switch
        {
            >= 0x2E80 and < 0x3130 => true,
            >= 0x3190 and < 0xA000 => true,
            >= 0xF900 and < 0xFB00 => true,
            >= 0xFF00 and < 0xFFF0 => true,
            >= 0x20000 => true,
            _ => false,
        };
}
