using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using Velmora.Data;

namespace Velmora.Server;

public enum CodeKind
{
    Coupon,
    Migration,
}
// csharpier-ignore-start

/// <summary>What a code brings. One that brings several things has a row for each.</summary>
public sealed class CodeRow : GiftRow
{
    [CsvColumn("kind")] public CodeKind Kind { get; set; }
    [CsvColumn("code")] public string Code { get; set; } = "";

    /// <summary>Eight digits, such as 20991231.</summary>
    [CsvColumn("last_day")] public int LastDay { get; set; }

    /// <summary>How many accounts can use it; 0 for all.</summary>
    [CsvColumn("uses")] public int Uses { get; set; }
}
// csharpier-ignore-end

/// <summary>Codes that the server makes itself, and how it finds them again.</summary>
static class Codes
{
    const string Letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789"; // none that looks like another
    const int Length = 10;

    public static string Create() => RandomNumberGenerator.GetString(Letters, Length);

    /// <summary>Letter case doesn't count. The number tells nothing of the code.</summary>
    public static long GetNumber(string code) =>
        BinaryPrimitives.ReadInt64LittleEndian(SHA256.HashData(Encoding.UTF8.GetBytes(code.ToUpperInvariant())));
}
