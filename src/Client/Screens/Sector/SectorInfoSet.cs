using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>A region with all that its card says.</summary>
public sealed class SectorInfoSet(SectorInfoBase info)
{
    public SectorInfoBase Info => info;
    public string String_Title { get; } = Text("TITLE", info);
    public string String_DialogTitle { get; } = Text("SUBNAME", info);
    public string String_DialogDesc { get; } = Text("SUBDESC", info);

    /// <summary>What its guide says.</summary>
    public string String_AdminDialog { get; } = Text("DESC", info);

    static string Text(string part, SectorInfoBase info) => $"AREA_SPACE{info.Id}_{part}".UiLocalize();
}
