using System.Net.Sockets;
using Orrik.Foundation;
using Velmora.Data.Packets;

namespace Velmora.Tests;

/// <summary>Tests the permanent connections of the game with the real server.</summary>
public sealed class ConnectionTests : IDisposable
{
    /// <summary>The accounts that the server invents have this ID or a higher one.</summary>
    const int FirstInventedGuid = 1_000_000_000;
    const int InventedFriend = 1_000_000_001;

    readonly OnlineGame game;
    readonly List<ChatContextBase> messages = [];

    static NetworkManager Network => NetworkManager.Instance;

    // The ports of the servers for the login, the chat, the search for opponents, and duels.
    static int LoginPort => ServiceInfo.Instance.ChatServerPort;
    static int ChatPort => LoginPort + 10;
    static int LobbyPort => LoginPort + 20;
    static int DuelPort => LoginPort + 30;

    static ClientAuthInfo AuthInfo => ClientAuthInfo.Instance;

    public ConnectionTests()
    {
        AuthInfo.RegNation = "CN"; // The chat of a new player starts in a channel of this country.
        game = new();
        game.Send(static request => request.getServiceInfo());
        game.Player.ChatManager.RegisterChatSubscriber(messages.Add);
    }

    public void Dispose()
    {
        Network.TurnOff();
        NetworkManager.Restart();
        game.Dispose();
    }

    [Fact]
    public void Players_in_the_same_channel_receive_each_others_messages()
    {
        using var friend = ConnectPlayer("friend");
        game.Login("me");
        game.Player.User.SetNickName("Lumi");
        Connect();

        game.Player.ChatManager.Chat("你好");
        Assert.Equal("你好", ReceiveChat(friend));
        string[] texts = ["一", "two 😀", "three"];
        foreach (var text in texts)
            friend.Send(new Frontend.CS.GroupChat { Message = text });
        game.Wait(() => GetReceivedTexts().Count == 3);
        Assert.Equal(texts, GetReceivedTexts());
        Assert.Single(messages.OfType<ChattingMyContext>());

        List<string> GetReceivedTexts() =>
            [.. messages.OfType<ChattingContext>().Select(static message => message.Message).Intersect(texts)];
    }

    [Fact]
    public void The_profile_shows_when_a_player_was_last_online()
    {
        var friend = ConnectPlayer("friend");
        int guid = AuthInfo.Guid;
        game.Clock.Time += TimeSpan.FromHours(3);
        const string logoutTime = "20260501150000";
        friend.Dispose();
        game.Login("me");
        for (int i = 0; i < 1000 && GetLastLogin() != logoutTime; i++)
            Thread.Sleep(10); // The server needs time to notice the end of the connection.
        Assert.Equal(logoutTime, GetLastLogin());

        string? GetLastLogin() =>
            game.Send(request => request.getGameUserInfo(guid))[WebProtocol.getGameUserInfo]
                .GetProperty("last_login")
                .GetString();
    }

    [Fact]
    public void Private_messages_reach_their_recipient_or_are_reported_as_undelivered()
    {
        game.Login("me");
        Connect();
        game.Player.ChatManager.PrivateChat(999, "Nobody", "Are you there?");
        game.Wait(() => messages.Exists(static message => message is ChattingNoticeContext));
        game.Player.ChatManager.PrivateChat(InventedFriend, "Juniper", "And you?");
        game.Wait(() => messages.Exists(static message => message is ChattingPrivateReceiveContext));

        IReadOnlyList<int>? online = null;
        game.Player.ChatManager.ReqUserStatus(
            [999, AuthInfo.Guid, InventedFriend],
            answer => online = answer,
            static () => Assert.Fail("The request has failed.")
        );
        game.Wait(() => online != null);
        Assert.Equal([AuthInfo.Guid, InventedFriend], online!);
    }

    [Fact]
    public void A_channel_is_notified_when_a_player_awakens_a_star()
    {
        using var friend = ConnectPlayer("friend");
        game.Login("me");
        Connect();
        Awaken(); // This fails without materials, so nobody is notified.
        game.Server.UpdateAccounts(player =>
        {
            var tables = player.Server.GameData.Tables.CharacterManager;
            player.Account.Gold = 1_000_000;
            foreach (
                var stone in tables.GetAwakeningMaterialList(
                    tables.GetCharacterBase(player.Find<Server.Star>(1)!.CharacterId)!
                )
            )
                player.Give(stone.CostType, stone.CostId, stone.CostValue);
        });
        Awaken();
        Frontend.SC.GroupNotifyRaiseCharacter news;
        do news = friend.Receive<Frontend.SC.GroupNotifyRaiseCharacter>()!;
        while (news.SenderGuid >= FirstInventedGuid);
        Assert.Equal(
            ((uint)AuthInfo.Guid, Frontend.DisplayType.Awaken, true),
            (news.SenderGuid, news.Type, news.Awaken)
        );

        void Awaken() => game.Send(static request => request.awakeUpCharacter(1, 0, []));
    }

    [Fact]
    public void The_chat_reconnects_after_a_restart_of_the_server()
    {
        game.Login("me");
        Connect();
        game.Restart();
        game.Wait(() => !Network.FrontendSession!.Available);
        game.Player.ChatManager.Chat("Hello?");
        Assert.IsType<ChattingNoticeContext>(messages[^1]);

        game.Send(static request => request.getServiceInfo()); // The restarted server may have other ports.
        Connect();
        Network.TurnOff();
        Assert.Equal(TcpSession.NetStatus.DISCONNECTED, Network.FrontendSession!.Status);
    }

    /// <summary>The login request fails then, but that must not cause a request for another server address.</summary>
    [Fact]
    public void Turning_off_the_chat_during_the_login_sends_no_further_requests()
    {
        game.Login("me");
        Network.TurnOn();
        game.Wait(static () => Network.LoginSession!.Available);
        Network.TurnOff();
        Assert.Equal(
            (TcpSession.NetStatus.DISCONNECTED, false),
            (Network.FrontendSession!.Status, WebRequest2.webNetwork.IsActive)
        );
    }

    /// <summary>
    /// Another server, which does not know the player, uses the old ports. The game has to request the new address.
    /// </summary>
    [Fact]
    public void The_chat_reconnects_if_the_ports_of_the_server_have_changed()
    {
        game.Login("me");
        Connect();
        // No server chooses a port below 20,000 by itself. This one differs between processes that run this test at the
        // same time.
        int newPort = 10_000 + new Uri(game.Server.Address).Port % 10_000;
        game.Server.Suspend(newPort);
        game.Wait(() => !Network.FrontendSession!.Available);
        using var other = new TestServer();
        game.Server.Resume();
        game.Wait(() => Network.FrontendSession!.Available);
        Assert.Equal(newPort, LoginPort);
    }

    [Theory]
    [InlineData("unknown")]
    [InlineData("used")]
    [InlineData("too old")]
    [InlineData("another's")]
    public void A_chat_code_is_valid_once_and_only_for_its_owner(string kind)
    {
        game.Login("me");
        ulong code = kind == "unknown" ? 7 : RequestCode(AuthInfo.Guid, AuthInfo.ApiToken);
        if (kind == "used")
        {
            using var first = Register(code, AuthInfo.Guid);
            Assert.Equal(AuthResultPacketBody.AuthResult.SUCCESS, first.Receive<Frontend.SC.WelcomeSession>()!.Result);
        }
        if (kind == "too old")
            game.Clock.Time += TimeSpan.FromSeconds(61);
        using var friend = Register(code, kind == "another's" ? AuthInfo.Guid + 1 : AuthInfo.Guid);
        Assert.Equal(AuthResultPacketBody.AuthResult.ERROR, friend.Receive<Frontend.SC.WelcomeSession>()!.Result);
        Assert.Null(friend.Receive<Frontend.SC.ChannelInfo>());
    }

    /// <param name="isMatchedFirst">Whether the opponent is found before the screen can handle the match.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Two_waiting_players_play_a_complete_duel(bool isMatchedFirst)
    {
        using var friend = ConnectPlayer("friend");
        uint friendGuid = (uint)AuthInfo.Guid;
        friend.Send(new Frontend.CS.ReqAuthForLobby());
        using var waiting = new TestPeer(LobbyPort);
        waiting.Send(
            new Lobby.CS.RegisterSession
            {
                Guid = friendGuid,
                AuthCode = friend.Receive<Frontend.SC.ResAuthForLobby>()!.CertCode,
            }
        );
        Assert.Equal(AuthResultPacketBody.AuthResult.SUCCESS, waiting.Receive<Lobby.SC.WelcomeSession>()!.Result);

        game.Login("me");
        Connect();
        Lobby.SC.MatchComplete? match = null;
        var lobby = Network.LobbySession!;
        bool isConnected = false;
        lobby.OnRegisteredCallback = () => isConnected = true;
        lobby.OnMatchCompleteCallback = found => match = found;
        lobby.TurnOn(static () => Assert.Fail("The server has rejected the request for a code."));
        if (!isMatchedFirst)
            lobby.MatchReady();
        // The game leaves the lobby when an opponent is found.
        game.Wait(() => isConnected && lobby.Status == TcpSession.NetStatus.DISCONNECTED);
        if (isMatchedFirst)
            lobby.MatchReady();
        game.Wait(() => match != null);

        var pvp = Network.PVPSession!;
        var steps = new RecordedSteps();
        pvp.PvpPacketHandler = steps;
        pvp.AuthResultPacketType = typeof(PVP.SC.WelcomeSession);
        pvp.OnMakeAuthPacket = () =>
            new PVP.CS.RegisterSession
            {
                AuthCode = pvp.AuthToken,
                Guid = (uint)AuthInfo.Guid,
                RoomKey = match!.RoomKey,
            };
        pvp.OnRequireExternalAuth = () => pvp.OnAuthComplete(1);
        pvp.TurnOn();
        using var opponent = new TestPeer(DuelPort);
        opponent.Send(
            new PVP.CS.RegisterSession
            {
                AuthCode = 1,
                Guid = friendGuid,
                RoomKey = waiting.Receive<Lobby.SC.MatchComplete>()!.RoomKey,
            }
        );

        game.Wait(() => steps.Steps.Count == 1);
        pvp.Ready();
        opponent.Send(new PVP.CS.Ready());
        game.Wait(() => steps.Steps.Count == 2);
        pvp.LoadingComplete();
        opponent.Send(new PVP.CS.LoadingComplete());
        game.Wait(() => steps.Steps.Count == 3);
        opponent.Send(new PVP.CS.SendNote { Score = 500 });
        game.Wait(() => steps.Steps.Count == 4);
        pvp.SongComplete(700, 30);
        opponent.Send(new PVP.CS.SongComplete { FinalScore = 600 });
        game.Wait(() => steps.Steps.Count == 5);
        Assert.Equal(["enter 1 3", "load", "start", "opponent 500", $"winner {AuthInfo.Guid}"], steps.Steps);
    }

    /// <summary>
    /// If a player leaves before the song has started, the duel is canceled, even if the opponent enters later. After
    /// that, the opponent wins.
    /// </summary>
    /// <param name="steps">The number of steps that the player completes before leaving.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void A_player_who_leaves_a_duel_cancels_or_loses_it(int steps)
    {
        var first = EnterLobby("first");
        var second = EnterLobby("second");
        using var leaving = EnterRoom(first);
        leaving.Receive<PVP.SC.WelcomeSession>();
        if (steps == 0)
        {
            leaving.Dispose();
            Thread.Sleep(100); // The server needs time to notice the end of the connection.
        }
        using var staying = EnterRoom(second);
        if (steps > 0)
            Assert.NotNull(staying.Receive<PVP.SC.EnterComplete>());
        if (steps > 1)
            leaving.Send(new PVP.CS.Ready());
        if (steps > 2)
        {
            staying.Send(new PVP.CS.Ready());
            Assert.NotNull(staying.Receive<PVP.SC.StartLoading>());
        }
        if (steps > 3)
        {
            foreach (var player in (TestPeer[])[leaving, staying])
                player.Send(new PVP.CS.LoadingComplete());
            Assert.NotNull(staying.Receive<PVP.SC.StartGame>());
        }
        leaving.Dispose();
        if (steps > 3)
            Assert.Equal((uint)second.Guid, staying.Receive<PVP.SC.EndGame>()!.WinnerId);
        else
        {
            Assert.NotNull(staying.Receive<PVP.SC.CancelGame>());
            // The screen may have opened too late for the first notification, so the server repeats it.
            staying.Send(new PVP.CS.Ready());
            Assert.NotNull(staying.Receive<PVP.SC.CancelGame>());
        }
    }

    /// <summary>The opponent knows the player's account ID, but not the player's room key.</summary>
    [Fact]
    public void A_player_cannot_enter_a_duel_as_somebody_else()
    {
        var first = EnterLobby("first");
        var second = EnterLobby("second");
        using var thief = EnterRoom((first.Guid, second.Lobby));
        using var honest = EnterRoom(first);
        Assert.Equal(
            (AuthResultPacketBody.AuthResult.ERROR, AuthResultPacketBody.AuthResult.SUCCESS),
            (thief.Receive<PVP.SC.WelcomeSession>()!.Result, honest.Receive<PVP.SC.WelcomeSession>()!.Result)
        );
    }

    /// <summary>The game connects before a new player has a name, and again afterwards.</summary>
    [Fact]
    public void A_new_player_is_greeted_after_choosing_a_name()
    {
        game.Login("friend");
        game.Server.UpdateAccounts(static player => player.Rename("Lumi"));
        var code = RequestCode(AuthInfo.Guid, AuthInfo.ApiToken);
        var guid = AuthInfo.Guid;
        using var nameless = ConnectPlayer("new");
        using var friend = Register(code, guid);
        Assert.True(friend.Receive<Frontend.SC.GroupChat>()!.SenderGuid >= FirstInventedGuid);
        friend.Send(new Frontend.CS.GroupChat { Message = "Hello!" });
        Assert.Equal("Hello!", nameless.Receive<Frontend.SC.GroupChat>()!.Message);
    }

    [Fact]
    public void Invalid_and_too_frequent_messages_are_discarded()
    {
        using var listener = ConnectPlayer("listener");
        using var friend = ConnectPlayer("friend");
        string[] texts = [new('x', 41), "", "a\nb", "1", "2", "3", "4", "the fifth"];
        foreach (var text in texts)
            friend.Send(new Frontend.CS.GroupChat { Message = text });
        Assert.Equal(["1", "2", "3", "4"], Enumerable.Range(0, 4).Select(_ => ReceiveChat(listener)));
        friend.Send(new Frontend.CS.ReqUserStatus());
        friend.Receive<Frontend.SC.ResUserStatus>(); // The server has handled all earlier messages now.
        game.Clock.Time += TimeSpan.FromSeconds(10);
        friend.Send(new Frontend.CS.GroupChat { Message = "later" });
        Assert.Equal("later", ReceiveChat(listener));

        friend.Send(new Frontend.CS.GroupChat { Message = new('x', 5000) });
        Assert.Null(friend.Receive<Frontend.SC.ResUserStatus>());
        using var stranger = new TestPeer(ChatPort);
        stranger.Send(new Frontend.CS.Heartbeat());
        Assert.Null(stranger.Receive<Frontend.SC.WelcomeSession>());
    }

    [Fact]
    public void A_client_that_floods_the_server_does_not_block_others()
    {
        game.Login("flood");
        var registration = new Frontend.CS.RegisterSession
        {
            AuthCode = RequestCode(AuthInfo.Guid, AuthInfo.ApiToken),
            Guid = (uint)AuthInfo.Guid,
        };
        var heartbeat = BinaryPacketStructure.Instance.Write(new Frontend.CS.Heartbeat()); // It has no reply.
        byte[] heartbeats = [.. Enumerable.Repeat(heartbeat, 1000).SelectMany(static bytes => bytes)];
        byte[] firstMessages = [.. BinaryPacketStructure.Instance.Write(registration), .. heartbeats];
        using var flood = new TestPeer(ChatPort);
        flood.Send(firstMessages); // They arrive before the server reads the first one.
        var sending = Task.Run(() =>
        {
            while (true)
                flood.Send(heartbeats);
        });

        using var friend = ConnectPlayer("friend");
        Assert.False(sending.IsCompleted);
    }

    [Fact]
    public async Task A_client_that_never_reads_is_disconnected()
    {
        using var client = ConnectPlayer("deaf");
        var request = new Frontend.CS.ReqUserStatus { GuidList = [.. Enumerable.Repeat(AuthInfo.Guid, 3000)] };
        var sending = Task.Run(() =>
        {
            for (int i = 0; i < 20_000; i++)
                client.Send(request);
        });

        await Assert.ThrowsAsync<IOException>(() => sending.WaitAsync(TimeSpan.FromSeconds(20)));
    }

    /// <summary>
    /// Returns the next message of a real player. Skips those of invented players, who greet new players at any time.
    /// </summary>
    static string? ReceiveChat(TestPeer listener)
    {
        Frontend.SC.GroupChat message;
        do message = listener.Receive<Frontend.SC.GroupChat>()!;
        while (message.SenderGuid >= FirstInventedGuid);
        return message.Message;
    }

    /// <summary>
    /// Logs in as a player and connects that player to the chat, independently of the game's own connection.
    /// </summary>
    TestPeer ConnectPlayer(string name)
    {
        game.Login(name);
        var friend = Register(RequestCode(AuthInfo.Guid, AuthInfo.ApiToken), AuthInfo.Guid);
        Assert.Equal(AuthResultPacketBody.AuthResult.SUCCESS, friend.Receive<Frontend.SC.WelcomeSession>()!.Result);
        return friend;
    }

    (int Guid, TestPeer Lobby) EnterLobby(string name)
    {
        using var chat = ConnectPlayer(name);
        chat.Send(new Frontend.CS.ReqAuthForLobby());
        var lobby = new TestPeer(LobbyPort);
        lobby.Send(
            new Lobby.CS.RegisterSession
            {
                Guid = (uint)AuthInfo.Guid,
                AuthCode = chat.Receive<Frontend.SC.ResAuthForLobby>()!.CertCode,
            }
        );
        lobby.Receive<Lobby.SC.WelcomeSession>();
        return (AuthInfo.Guid, lobby);
    }

    static TestPeer EnterRoom((int Guid, TestPeer Lobby) player)
    {
        using var lobby = player.Lobby;
        var room = new TestPeer(DuelPort);
        room.Send(
            new PVP.CS.RegisterSession
            {
                AuthCode = 1, // Any code is accepted, because the room key identifies the player.
                Guid = (uint)player.Guid,
                RoomKey = lobby.Receive<Lobby.SC.MatchComplete>()!.RoomKey,
            }
        );
        return room;
    }

    static ulong RequestCode(int guid, string token)
    {
        using var login = new TestPeer(LoginPort);
        login.Send(
            new Login.CS.RequestLogin
            {
                Guid = (uint)guid,
                ServerType = Login.CS.RequestLogin.ServerTypeEnum.DEV,
                ApiToken = token,
            }
        );
        return login.Receive<Login.SC.LoginResult>()!.CertCode;
    }

    static TestPeer Register(ulong code, int guid)
    {
        var friend = new TestPeer(ChatPort);
        friend.Send(
            new Frontend.CS.RegisterSession
            {
                AuthCode = code,
                Guid = (uint)guid,
                Nation = (byte)ClientAuthInfo.NationType.CN,
            }
        );
        return friend;
    }

    void Connect()
    {
        bool isConnected = false;
        Action<int, int> entered = (_, channel) => isConnected |= channel != 0;
        Network.TurnOn();
        game.Player.ChatManager.RegisterChannelSubscriber(entered);
        game.Wait(() => isConnected);
        game.Player.ChatManager.UnregisterChannelSubscriber(entered);
    }

    sealed class RecordedSteps : PVPPacketHandler
    {
        public List<string> Steps { get; } = [];

        public override void pfEnterComplete(PVP.SC.EnterComplete body) =>
            Steps.Add($"enter {body.SelectedSong} {body.SelectedDifficulty}");

        public override void pfStartLoading(PVP.SC.StartLoading body) => Steps.Add("load");

        public override void pfStartGame(PVP.SC.StartGame body) => Steps.Add("start");

        public override void pfOpponentStatus(PVP.SC.OpponentStatus body) => Steps.Add($"opponent {body.Score}");

        public override void pfEndGame(PVP.SC.EndGame body) => Steps.Add($"winner {body.WinnerId}");
    }
}
