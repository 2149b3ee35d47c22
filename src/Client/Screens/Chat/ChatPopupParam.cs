namespace Velmora;

/// <summary>Whether the chat opens for messages to a single player, and to whom. An ID of 0 means nobody yet.</summary>
public sealed class ChatPopupParam : PopupParam
{
    public bool IsWhisperMode { get; init; }
    public int WhisperTargetGuid { get; init; }
    public string WhisperTargetNickname { get; init; } = "";
}

public sealed class ChatPopupInitData : PopupInitData
{
    public required ChatPopupParam Param { get; init; }
}

public sealed class ChatPopupLoadingBlock : PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        new ChatPopupInitData { Param = param as ChatPopupParam ?? new() };
}
