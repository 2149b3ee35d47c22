using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Stores the lines of the chat and the list of blocked players, and sends the player's messages.</summary>
public sealed partial class VLUChatManager : IUserChatMapper
{
    const int kRoomCountPerNation = 10;

    /// <summary>The longest message, in characters.</summary>
    public const int MaxMessageLength = 40;

    readonly List<ChatContextBase> chats = [];
    readonly OrderedDictionary<int, ChatBlockEntry> blockedPlayers = [];
    readonly ChatRateLimiter rateLimiter = new();

    IUserCharacterMapper userCharacterMapper = null!;
    ICharacterMapper characterMapper = null!;
    IInsultWordsMapper insultWordsMapper = null!;
    IUserStatusMapper userStatusMapper = null!;
    IChatSender? sender;
    bool isConnected;

    event Action<ChatContextBase>? LineAdded;
    event Action<int, int>? ChannelChanged;

    public int RoomCount => kRoomCountPerNation;
    public int PreviousConnectedNation { get; private set; }
    public int PreviousConnectedChannel { get; private set; }

    public void Initialize(
        IUserCharacterMapper userCharacterMapper,
        ICharacterMapper characterMapper,
        IInsultWordsMapper insultWordsMapper,
        IUserStatusMapper userStatusMapper
    )
    {
        this.userCharacterMapper = userCharacterMapper;
        this.characterMapper = characterMapper;
        this.insultWordsMapper = insultWordsMapper;
        this.userStatusMapper = userStatusMapper;
        PreviousConnectedNation = (int)ClientAuthInfo.Instance.NationId;
        PreviousConnectedChannel = 0;
    }

    public void SetChatSender(IChatSender sender) => this.sender = sender;

    public void RegisterChatSubscriber(Action<ChatContextBase> callback) => LineAdded += callback;

    public void UnregisterChatSubscriber(Action<ChatContextBase> callback) => LineAdded -= callback;

    public void RegisterChannelSubscriber(Action<int, int> callback)
    {
        if (isConnected)
            callback(PreviousConnectedNation, PreviousConnectedChannel);
        ChannelChanged += callback;
    }

    public void UnregisterChannelSubscriber(Action<int, int> callback) => ChannelChanged -= callback;

    public IReadOnlyList<ChatBlockEntry> GetBlockList() => [.. blockedPlayers.Values];

    public bool IsUserBlocked(int guid) => blockedPlayers.ContainsKey(guid);

    public void ReceiveChatBlockList(List<ChatBlockEntry> entries)
    {
        blockedPlayers.Clear();
        foreach (var entry in entries)
            AddChatBlockList(entry.Guid, entry.Nickname);
    }

    public void AddChatBlockList(int guid, string nickname) =>
        blockedPlayers[guid] = new() { Guid = guid, Nickname = nickname };

    public void DeleteChatBlockList(int guid) => blockedPlayers.Remove(guid);

    public IReadOnlyList<ChatContextBase> DumpCurrentChat() => [.. chats];

    public ChatContextBase GetChatPreviewContext() =>
        chats is [.., var newest] ? newest : new RawChattingContext("CHAT_PREVIEW_WELCOME".UiLocalize());

    public void ChangeChannel(int nation, int channel)
    {
        if (isConnected)
            sender?.ChangeChannel(nation, channel);
    }

    public void ReqUserStatus(IReadOnlyList<int> guids, Action<IReadOnlyList<int>> result, Action? failed)
    {
        if (isConnected && sender != null)
            sender.ReqUserStatus(guids, result, failed);
        else
            failed?.Invoke();
    }

    /// <summary>Called when the server has answered the request to join a channel.</summary>
    /// <param name="channelIdx">Number of the channel among those of all nations, from 1.</param>
    public void OnChannelConnected(bool success, int channelIdx)
    {
        if (!success)
        {
            AddNotice("CHAT_NOTICE_CHANNEL_CHANGE_FAIL");
            return;
        }
        PreviousConnectedNation = (channelIdx - 1) / kRoomCountPerNation;
        PreviousConnectedChannel = (channelIdx - 1) % kRoomCountPerNation + 1;
        ChannelChanged?.Invoke(PreviousConnectedNation, PreviousConnectedChannel);
        isConnected = true;
        Add(
            new ChattingConnectNotifyContext(
                ClientAuthInfo.GetNation(PreviousConnectedNation),
                PreviousConnectedChannel
            )
        );
    }

    public void OnDisconnected()
    {
        if (!isConnected)
            return;
        ChannelChanged?.Invoke(0, 0);
        isConnected = false;
    }

    public void Chat(string message)
    {
        if (!CanSend() || Prepare(message) is not { } text)
            return;
        sender.Chat(text);
        Add(new ChattingMyContext(userStatusMapper.Asset.NickName, text));
    }

    public void PrivateChat(int targetGuid, string nickname, string message)
    {
        if (!CanSend() || targetGuid == 0 || IsUserBlocked(targetGuid) || Prepare(message) is not { } text)
            return;
        sender.PrivateChat(targetGuid, text);
        Add(new ChattingPrivateSendContext(nickname, targetGuid, text));
    }

    /// <summary>Returns whether messages can be sent. If the chat is not connected, also tells the player.</summary>
    [MemberNotNullWhen(true, nameof(sender))]
    bool CanSend()
    {
        if (!isConnected)
            AddNotice("CHAT_NOTICE_NOT_CONNECTED_SERVER");
        return isConnected && sender != null;
    }

    /// <summary>
    /// Returns the message without markup, invalid characters and insults, cut to the maximum length. Returns null if
    /// nothing is left of it, or if the player writes too often.
    /// </summary>
    string? Prepare(string message)
    {
        string text = string.Concat(Markup.Strip(message).Replace('\n', ' ').Where(VL2Util.IsCharPermittedForChat));
        if (text == "")
            return null;
        if (rateLimiter.GetRejectionKey(text) is { } rejectionKey)
        {
            AddNotice(rejectionKey);
            return null;
        }
        return Truncate(insultWordsMapper.ReplaceInsult(text));
    }

    /// <summary>
    /// Cuts a text to the maximum length, but never within a character that consists of several code units.
    /// </summary>
    static string Truncate(string text)
    {
        int length = 0;
        while (length < text.Length)
        {
            int nextLength = length + StringInfo.GetNextTextElementLength(text, length);
            if (nextLength > MaxMessageLength)
                break;
            length = nextLength;
        }
        return text[..length];
    }

    void AddNotice(string key) => Add(new ChattingNoticeContext(key.UiLocalize()));

    /// <summary>Adds a line without any checks. The caller has to make sure that its markup is safe.</summary>
    public void Add(ChatContextBase line)
    {
        chats.Add(line);
        LineAdded?.Invoke(line);
    }
}
