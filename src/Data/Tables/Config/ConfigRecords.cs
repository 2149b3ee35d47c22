using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start

/// <summary>One setting of the game, by its key.</summary>
public sealed class ConfigBase
{
    [CsvColumn("srl")] public int Srl { get; set; }
    [CsvColumn("type")] public string Type { get; set; } = "";
    [CsvColumn("description")] public string Description { get; set; } = "";
    [CsvColumn("value")] public int Value { get; set; }
}

/// <summary>A range of letters that players may write, both ends in hexadecimal digits.</summary>
public sealed class UnicodeRangeForLoad
{
    [CsvColumn("start_unicode")] public string StartCode { get; set; } = "";
    [CsvColumn("end_unicode")] public string EndCode { get; set; } = "";
    [CsvColumn("status")] public CustomBoolean Status { get; set; }
}
// csharpier-ignore-end
