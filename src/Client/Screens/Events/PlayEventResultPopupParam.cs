using Velmora.Data;

namespace Velmora;

/// <summary>What a play did for an event.</summary>
public sealed class PlayEventResultPopupParam : PopupParam
{
    public required PlayEventResultProcessor PlayEventResultProc { get; init; }
    public ClassType ClearClass { get; init; }
}
