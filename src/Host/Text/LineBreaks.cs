namespace Orrik.Host;

/// <summary>
/// Where a line may end: Latin and Korean between words, Chinese between any two characters that may be parted.
/// </summary>
static class LineBreaks
{
    const string NeverFirst = ",.;:!?)]}%，。、；：！？）》】」』〉〕’”…—·～";
    const string NeverLast = "([{（《【「『〈〔‘“";

    public static bool IsSpace(int codePoint) => codePoint is ' ' or '\t' or 0x3000;

    /// <summary>Whether the second of two neighbours may begin a line.</summary>
    public static bool IsAllowedBetween(int first, int second)
    {
        if (IsSpace(second))
            return false;
        if (IsSpace(first))
            return true;
        if (first == '-')
            return second < 0x10000 && char.IsLetter((char)second);
        return (IsChinese(first) || IsChinese(second)) && !Contains(NeverFirst, second) && !Contains(NeverLast, first);
    }

    static bool Contains(string characters, int codePoint) =>
        codePoint < 0x10000 && characters.Contains((char)codePoint);

    // Ideographs, kana and full-width signs, without the letters of Korean.
    static bool IsChinese(int codePoint) =>
        codePoint
            is >= 0x2E80
                and < 0x3130
                or >= 0x3190
                and < 0xA000
                or >= 0xF900
                and < 0xFB00
                or >= 0xFF00
                and < 0xFFF0
                or >= 0x20000;
}
