using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>One setting of the game. <see cref="Type"/> is its name.</summary>
public sealed class ConfigBase
{
    [CsvColumn("srl")] public int Srl { get; set; }
    [CsvColumn("type")] public string Type { get; set; } = "";
    [CsvColumn("description")] public string Description { get; set; } = "";
    [CsvColumn("value")] public int Value { get; set; }
}

/// <summary>
/// A range of characters that players may write. Both ends belong to it and are hexadecimal code points.
/// </summary>
public sealed class UnicodeRangeForLoad
{
    [CsvColumn("start_unicode")] public string StartCode { get; set; } = "";
    [CsvColumn("end_unicode")] public string EndCode { get; set; } = "";
    [CsvColumn("status")] public CustomBoolean Status { get; set; }
}
// csharpier-ignore-end
