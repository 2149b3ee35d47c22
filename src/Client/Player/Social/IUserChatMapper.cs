using Velmora.Data;

namespace Velmora;

/// <summary>Sends the player's messages to the chat server.</summary>
public interface IChatSender
{
    void ChangeChannel(int nation, int channel);
    void Chat(string message);
    void PrivateChat(int targetGuid, string message);

    /// <summary>Requests which of these players are online.</summary>
    void ReqUserStatus(IReadOnlyList<int> guids, Action<IReadOnlyList<int>> result, Action? failed);
}

/// <summary>Provides the chat to screens and to its connection.</summary>
public interface IUserChatMapper
{
    /// <summary>Number of channels of each nation.</summary>
    int RoomCount { get; }

    // The channel to which the player is connected, or was connected last.
    int PreviousConnectedNation { get; }
    int PreviousConnectedChannel { get; }

    void SetChatSender(IChatSender sender);

    /// <summary>Registers a callback for each new line.</summary>
    void RegisterChatSubscriber(Action<ChatContextBase> callback);

    void UnregisterChatSubscriber(Action<ChatContextBase> callback);

    /// <summary>
    /// Registers a callback for changes of the channel. The callback gets the nation and the channel, or 0 and 0 if the
    /// connection is lost. If there is a connection, it is also called immediately.
    /// </summary>
    void RegisterChannelSubscriber(Action<int, int> callback);

    void UnregisterChannelSubscriber(Action<int, int> callback);
    IReadOnlyList<ChatBlockEntry> GetBlockList();
    bool IsUserBlocked(int guid);

    /// <summary>Returns all lines since the game was started.</summary>
    IReadOnlyList<ChatContextBase> DumpCurrentChat();

    /// <summary>Returns the latest line, or a welcome message if there is none.</summary>
    ChatContextBase GetChatPreviewContext();

    void ChangeChannel(int nation, int channel);
    void Chat(string message);
    void PrivateChat(int targetGuid, string nickname, string message);
    void ReqUserStatus(IReadOnlyList<int> guids, Action<IReadOnlyList<int>> result, Action? failed);
    void OnChannelConnected(bool success, int channelIdx);
    void OnDisconnected();
}
