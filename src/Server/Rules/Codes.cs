using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>Where players enter a gift code.</summary>
public enum CodeKind
{
    Coupon,
    Migration,
}

// csharpier-ignore-start
/// <summary>A reward for a gift code. A code with several rewards has a row for each.</summary>
public sealed class CodeRow : GiftRow
{
    [CsvColumn("kind")] public CodeKind Kind { get; set; }
    [CsvColumn("code")] public string Code { get; set; } = "";

    /// <summary>Last day on which the code is valid, in eight digits such as 20991231.</summary>
    [CsvColumn("last_day")] public int LastDay { get; set; }

    /// <summary>Number of accounts that can use the code; 0 for any number.</summary>
    [CsvColumn("uses")] public int Uses { get; set; }
}
// csharpier-ignore-end

/// <summary>Creates codes, and converts them to the numbers under which they are stored.</summary>
static class Codes
{
    // Letters and digits that are easy to tell apart.
    const string Letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    const int Length = 10;

    public static string Create() => RandomNumberGenerator.GetString(Letters, Length);

    /// <summary>
    /// Returns the number under which a code is stored, which is part of its hash. The code can't be read from it.
    /// Upper and lower case are the same.
    /// </summary>
    public static long GetNumber(string code) =>
        BinaryPrimitives.ReadInt64LittleEndian(SHA256.HashData(Encoding.UTF8.GetBytes(code.ToUpperInvariant())));
}
