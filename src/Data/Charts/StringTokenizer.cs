using System.Globalization;

namespace Velmora.Data.Charts;

/// <summary>Splits numbered file names such as "kick_12.wav" into a common part ("kick_.wav") and the number.</summary>
public static class StringTokenizer
{
    /// <summary>
    /// Returns the name without its number, and the number. Without a number, returns the whole name and -1.
    /// </summary>
    public static (string Token, int Number) Tokenize(string src)
    {
        string extension = Path.GetExtension(src);
        string name = src[..^extension.Length];
        string digits = name[name.AsSpan().TrimEnd("0123456789").Length..];

        // A number has no leading zeros. If the digits start with one, the number starts at their last digit that is
        // not 0.
        int numberStart = digits.StartsWith('0') ? Math.Max(0, digits.AsSpan().LastIndexOfAnyExcept('0')) : 0;
        string number = digits[numberStart..];
        bool hasNumber =
            int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out int value) && value > 0;
        if (!hasNumber || digits.Length == name.Length)
            return (src, -1);
        return (name[..^number.Length] + extension, value);
    }

    /// <summary>Restores a name that was split by <see cref="Tokenize"/>.</summary>
    public static string Merge(string src, int number)
    {
        if (number < 0)
            return src;
        string extension = Path.GetExtension(src);
        return src[..^extension.Length] + number.ToString(CultureInfo.InvariantCulture) + extension;
    }
}
