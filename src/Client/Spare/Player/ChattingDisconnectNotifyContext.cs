using Orrik.Foundation;

namespace Velmora;

/// <summary>A notice that the player has left the chat.</summary>
public sealed record ChattingDisconnectNotifyContext : ChatContextBase
{
    public override string ChatString => Format("CHAT_DISCONNECT_CONTEXT".UiLocalize());
    public override string PreviewString => Format("CHAT_DISCONNECT_PREVIEW_CONTEXT".UiLocalize());
}
