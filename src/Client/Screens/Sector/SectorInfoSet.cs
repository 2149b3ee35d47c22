using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>A region with the texts of its card.</summary>
public sealed class SectorInfoSet(SectorInfoBase info)
{
    public SectorInfoBase Info => info;
    public string String_Title { get; } = Text("TITLE", info);
    public string String_DialogTitle { get; } = Text("SUBNAME", info);
    public string String_DialogDesc { get; } = Text("SUBDESC", info);

    /// <summary>What the guide of the region says.</summary>
    public string String_AdminDialog { get; } = Text("DESC", info);

    static string Text(string part, SectorInfoBase info) => $"AREA_SPACE{info.Id}_{part}".UiLocalize();
}
