using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>A table row that is valid for a limited time on the server's clock. Dates have 14 digits.</summary>
public abstract class DatedRow
{
    [CsvColumn("start_date")]
    public string Start { get; set; } = "";

    [CsvColumn("end_date")]
    public string End { get; set; } = "";

    public bool IsValidAt(DateTime now) => Start.ParseDateTime() <= now && now < End.ParseDateTime();
}

// csharpier-ignore-start
/// <summary>A notice for all players. The text may contain links.</summary>
public sealed class NoticeRow : DatedRow
{
    [CsvColumn("id")] public int Id { get; set; }

    /// <summary>Position in the list of notices, lowest first.</summary>
    [CsvColumn("sequence")] public int Sequence { get; set; }

    /// <summary>
    /// Date of the last change, or empty. The game marks the notice as new for players who have only read an older
    /// version.
    /// </summary>
    [CsvColumn("changed")] public string Changed { get; set; } = "";
    [CsvColumn("title")] public string Title { get; set; } = "";
    [CsvColumn("text")] public string Text { get; set; } = "";
}

/// <summary>A banner in the lobby, and where it leads.</summary>
public sealed class BannerRow : DatedRow
{
    [CsvColumn("id")] public int Id { get; set; }
    [CsvColumn("title")] public string Title { get; set; } = "";

    /// <summary>Name of the banner's image file, without its extension.</summary>
    [CsvColumn("picture")] public string Picture { get; set; } = "";
    [CsvColumn("type")] public ScrollEventType Type { get; set; }
    [CsvColumn("content")] public string Content { get; set; } = "";
    [CsvColumn("link")] public string Link { get; set; } = "";
}
// csharpier-ignore-end
