using System.Globalization;

namespace Velmora.Data.Charts;

/// <summary>Splits numbered file names ("kick_12.wav") into what they share and their number.</summary>
public static class StringTokenizer
{
    /// <summary>The name without its number, and that; the whole name and -1 when it has none.</summary>
    public static (string Token, int Number) Tokenize(string src)
    {
        string extension = Path.GetExtension(src);
        string name = src[..^extension.Length];
        string digits = name[name.AsSpan().TrimEnd("0123456789").Length..];

        // A number has no leading zeros: they stay with the name.
        string number = digits is ['0', ..] ? digits[Math.Max(0, digits.AsSpan().LastIndexOfAnyExcept('0'))..] : digits;
        return
            number is not ("" or ['0', ..])
            && digits.Length < name.Length
            && int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out int value)
            ? (name[..^number.Length] + extension, value)
            : (src, -1);
    }

    public static string Merge(string src, int number)
    {
        if (number < 0)
            return src;
        string extension = Path.GetExtension(src);
        return src[..^extension.Length] + number.ToString(CultureInfo.InvariantCulture) + extension;
    }
}
