using Velmora.Data;

namespace Velmora;

/// <summary>The chat, and whom the player does not want to hear.</summary>
public sealed partial class VLUChatManager : IUserChatMapper
{
    public void Initialize(IUserCharacterMapper userCharacterMapper, IInsultWordsMapper insultWordsMapper, IUserStatusMapper userStatusMapper) { }

    public void ReceiveChatBlockList(List<ChatBlockEntry>? blocked) { }
    public void AddChatBlockList(int guid, string? nickname) { }
    public void DeleteChatBlockList(int guid) { }
}
