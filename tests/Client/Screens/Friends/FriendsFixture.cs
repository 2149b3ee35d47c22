using System.Text.Json;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Opens the popup of friends with players that the test defines. The test also decides when the chat server answers
/// who is online.
/// </summary>
public sealed class FriendsFixture : IChatSender, IDisposable
{
    const int Kit = 146;

    public PopupGame Game { get; } = new();

    /// <summary>The requests for the online status of players, with the callbacks for the answers.</summary>
    public List<(IReadOnlyList<int> Players, Action<IReadOnlyList<int>> Reply)> StatusRequests { get; } = [];

    public FriendsPopup Popup { get; private set; } = null!;

    static VLUSocialManager Social => VL2Util.userDataManager!.SocialManager;

    /// <summary>The names of all players on the visible page, from top to bottom.</summary>
    public string Names =>
        string.Join(
            ' ',
            Popup
                .Object.FindAllInChildren<FriendRow>()
                .OrderByDescending(static row => row.Object.ToWorld(default).Y)
                .Select(static row => row.Object.FindAllInChildren<Label>().First().Text)
        );

    public static string Toasts =>
        string.Join(' ', Toast.Instance.Object.FindAllInChildren<Label>().Select(static label => label.Text));

    /// <param name="friends">
    /// IDs of the friends, which are also their names. Friends with a higher ID were online later.
    /// </param>
    /// <param name="gifts">IDs of the friends whose gift can be received.</param>
    /// <param name="taken">Number of gifts that the player has already received today.</param>
    /// <param name="given">IDs of the friends who have already got a gift today.</param>
    public void Open(
        int[] friends,
        int[]? gifts = null,
        int taken = 0,
        FriendsPopupParam? param = null,
        int[]? given = null
    )
    {
        ConnectChat();
        Game.Advance(5); // Until the toasts of earlier tests have disappeared.
        var popup = FriendsPopup.Create(param ?? new());
        Game.Show(popup, () => SetFriendsReply(friends, gifts, taken, given));
        Popup = popup;
        Settle();
    }

    /// <summary>Sets the server's reply to the next request for the list of friends.</summary>
    public void SetFriendsReply(int[] friends, int[]? gifts = null, int taken = 0, int[]? given = null) =>
        Game.Connection.Replies["getFriendList"] = CreateBatchReply(
            CreateFriendListReply(friends),
            (WebProtocol.sendReceiveStaminaList, CreateGiftsReply(gifts ?? [], taken, given: given))
        );

    /// <summary>Returns the reply to several commands that are sent together.</summary>
    public static string CreateBatchReply(string first, params (WebProtocol Command, string Answer)[] others) =>
        string.Join(
            ',',
            others.Select(static other => $"{{\"id\":{(int)other.Command},{other.Answer[1..]}").Prepend(first)
        );

    public static string CreateGiftsReply(int[] gifts, int taken, int remaining = 3600, int[]? given = null) =>
        $$$"""{"result":{"received_count":{{{taken}}},"remain_time":{{{remaining}}},"receive_list":{{{JsonSerializer.Serialize(gifts)}}},"send_list":{{{JsonSerializer.Serialize(given ?? [])}}}}}""";

    public static string CreateFriendListReply(params IEnumerable<int> players) =>
        $$$"""{"result":{"friendList":[{{{WriteJson(players)}}}]}}""";

    public static string CreateSearchReply(IEnumerable<int> players, int start, int count) =>
        $$$"""{"result":{"userList":[{{{WriteJson(players)}}}],"startNo":{{{start}}},"requestCount":100,"searchedCount":{{{count}}}}}""";

    public static void SetFriendStatus(FriendStatus status, params int[] players)
    {
        List<FriendInfo> list =
        [
            .. players.Select(static guid => new FriendInfo { Guid = guid, Nickname = $"{guid}" }),
        ];
        Social.ApplyFriendList(new() { FriendList = status == FriendStatus.Friend ? list : [] });
        Social.ApplySendRequestList(new() { FriendList = status == FriendStatus.WaitingAllow ? list : [] });
        Social.ApplyReceivedRequestList(new() { FriendList = status == FriendStatus.ReceiveRequest ? list : [] });
    }

    public void ConnectChat()
    {
        StatusRequests.Clear();
        var chat = VL2Util.userDataManager!.ChatManager;
        chat.SetChatSender(this);
        chat.OnChannelConnected(success: true, channelIdx: 35);
        chat.ReceiveChatBlockList([]);
    }

    /// <summary>Waits until all requests are completed.</summary>
    public void Settle()
    {
        Game.Advance();
        Game.Await(static () => !WebRequest2.webNetwork.IsActive);
        Game.Advance();
    }

    /// <summary>The buttons of the newest popup. Disabled ones are in parentheses.</summary>
    public static string Buttons =>
        string.Join(
            ", ",
            BootedGame
                .Popups[^1]
                .Object.FindAllInChildren<VL2ButtonDirection>()
                .Where(static button => button.Text != "")
                .Select(static button => button.EnabledFlag ? button.Text : $"({button.Text})")
        );

    public void Dispose() => Game.Dispose();

    void IChatSender.Chat(string message) { }

    void IChatSender.PrivateChat(int targetGuid, string message) { }

    void IChatSender.ChangeChannel(int nation, int channel) =>
        VL2Util.userDataManager!.ChatManager.OnChannelConnected(success: true, nation * 10 + channel);

    void IChatSender.ReqUserStatus(IReadOnlyList<int> guids, Action<IReadOnlyList<int>> result, Action? failed) =>
        StatusRequests.Add((guids, result));

    static string WriteJson(IEnumerable<int> players) =>
        string.Join(
            ',',
            players.Select(static guid =>
                $$"""{"guid":{{guid}},"nickname":"{{guid}}","level":9,"region_id":1,"character_id":{{Kit}},"character_level":5,"character_grade":3,"costume_id":0,"skill_level":1,"last_login":"{{20260101000000 + guid % 60}}"}"""
            )
        );
}
