using Orrik.Foundation;

namespace Velmora;

/// <summary>She has left it.</summary>
public sealed record ChattingDisconnectNotifyContext : ChatContextBase
{
    public override string ChatString => Write("CHAT_DISCONNECT_CONTEXT".UiLocalize());
    public override string PreviewString => Write("CHAT_DISCONNECT_PREVIEW_CONTEXT".UiLocalize());
}
