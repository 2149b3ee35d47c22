using Velmora.Data;

namespace Velmora;

/// <summary>Parameters of the popup that shows the event points earned by playing a song.</summary>
public sealed class PlayEventResultPopupParam : PopupParam
{
    public required PlayEventResultProcessor PlayEventResultProc { get; init; }
    public ClassType ClearClass { get; init; }
}
