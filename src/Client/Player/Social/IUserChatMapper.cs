namespace Velmora;

/// <summary>The connection that carries the chat.</summary>
public interface IChatSender
{
    void ChangeChannel(int nation, int channel);
    void Chat(string message);
    void PrivateChat(int targetGuid, string message);

    /// <summary>Asks which of these players are there.</summary>
    void ReqUserStatus(IReadOnlyList<int> guids, Action<IReadOnlyList<int>> result, Action? failed);
}

/// <summary>What screens and the connection ask about the chat.</summary>
public interface IUserChatMapper
{
    /// <summary>Channels of each nation.</summary>
    int RoomCount { get; }

    int PreviousConnectedNation { get; }
    int PreviousConnectedChannel { get; }

    void SetChatSender(IChatSender sender);
    void RegisterChatSubscriber(Action<ChatContextBase> callback);
    void UnregisterChatSubscriber(Action<ChatContextBase> callback);

    /// <summary>Tells nation and channel, at once when there is one; 0 and 0 when the connection is lost.</summary>
    void RegisterChannelSubscriber(Action<int, int> callback);

    void UnregisterChannelSubscriber(Action<int, int> callback);
    IReadOnlyList<ChatBlockEntry> GetBlockList();
    bool IsUserBlocked(int guid);

    /// <summary>All lines since the game began.</summary>
    IReadOnlyList<ChatContextBase> DumpCurrentChat();

    /// <summary>The newest line.</summary>
    ChatContextBase GetChatPreviewContext();

    void ChangeChannel(int nation, int channel);
    void Chat(string message);
    void PrivateChat(int targetGuid, string nickname, string message);
    void ReqUserStatus(IReadOnlyList<int> guids, Action<IReadOnlyList<int>> result, Action? failed);
    void OnChannelConnected(bool success, int channelIdx);
    void OnDisconnected();
}
