using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>Something that is there for a time, by the server's clock. Dates have 14 digits.</summary>
public abstract class DatedRow
{
    [CsvColumn("start_date")]
    public string Start { get; set; } = "";

    [CsvColumn("end_date")]
    public string End { get; set; } = "";

    public bool IsValidAt(DateTime now) => Start.ParseDateTime() <= now && now < End.ParseDateTime();
}
// csharpier-ignore-start

/// <summary>A notice. Its text may hold links.</summary>
public sealed class NoticeRow : DatedRow
{
    [CsvColumn("id")] public int Id { get; set; }

    /// <summary>The lowest stands first.</summary>
    [CsvColumn("sequence")] public int Sequence { get; set; }

    /// <summary>Players who have read an older text see it as new.</summary>
    [CsvColumn("changed")] public string Changed { get; set; } = "";
    [CsvColumn("title")] public string Title { get; set; } = "";
    [CsvColumn("text")] public string Text { get; set; } = "";
}

/// <summary>A banner of the lobby, and where it leads.</summary>
public sealed class BannerRow : DatedRow
{
    [CsvColumn("id")] public int Id { get; set; }
    [CsvColumn("title")] public string Title { get; set; } = "";

    /// <summary>Its name among the made banners.</summary>
    [CsvColumn("picture")] public string Picture { get; set; } = "";
    [CsvColumn("type")] public ScrollEventType Type { get; set; }
    [CsvColumn("content")] public string Content { get; set; } = "";
    [CsvColumn("link")] public string Link { get; set; } = "";
}
// csharpier-ignore-end
