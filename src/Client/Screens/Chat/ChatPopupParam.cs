namespace Velmora;

/// <summary>Whether the player wants to whisper, and to whom; 0 is nobody yet.</summary>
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
