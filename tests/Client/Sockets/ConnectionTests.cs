using System.Net.Sockets;
using Orrik.Foundation;
using Velmora.Data.Packets;

namespace Velmora.Tests;

/// <summary>The game's lasting connections, with the real server at their other end.</summary>
public sealed class ConnectionTests : IDisposable
{
    readonly OnlineGame game;
    readonly List<ChatContextBase> lines = [];

    static NetworkManager Network => NetworkManager.Instance;
    static int Port => ServiceInfo.Instance.ChatServerPort;
    static ClientAuthInfo Me => ClientAuthInfo.Instance;

    public ConnectionTests()
    {
        Me.RegNation = "CN"; // a new player's chat begins there
        game = new();
        game.Ask(static request => request.getServiceInfo());
        game.Player.ChatManager.RegisterChatSubscriber(lines.Add);
    }

    public void Dispose()
    {
        Network.TurnOff();
        NetworkManager.Restart();
        game.Dispose();
    }

    [Fact]
    public void PlayersOfAChannelHearEachOther()
    {
        using var friend = Enter("friend");
        game.Login("me");
        game.Player.User.SetNickName("Lumi");
        Connect();

        game.Player.ChatManager.Chat("你好");
        Assert.Equal("你好", LineFor(friend));
        string[] words = ["一", "two 😀", "three"];
        foreach (var word in words)
            friend.Say(new Frontend.CS.GroupChat { Message = word });
        var heard = () => lines.OfType<ChattingContext>().Select(static line => line.Message).Intersect(words).ToList();
        game.Wait(() => heard().Count == 3);
        Assert.Equal(words, heard());
        Assert.Single(lines.OfType<ChattingMyContext>());
    }

    /// <summary>Not when she came.</summary>
    [Fact]
    public void FriendsSeeWhenSomebodyLeft()
    {
        var friend = Enter("friend");
        int guid = Me.Guid;
        game.Clock.Time += TimeSpan.FromHours(3);
        const string left = "20260501150000";
        friend.Dispose();
        game.Login("me");
        for (int i = 0; i < 100 && LastSeen() != left; i++)
            Thread.Sleep(10); // the server hears of it
        Assert.Equal(left, LastSeen());

        string? LastSeen() =>
            game.Ask(request => request.getGameUserInfo(guid))[WebProtocol.getGameUserInfo]
                .GetProperty("last_login")
                .GetString();
    }

    [Fact]
    public void WhispersReachTheirTargetOrComeBack()
    {
        game.Login("me");
        Connect();
        game.Player.ChatManager.PrivateChat(999, "Nobody", "Are you there?");
        game.Wait(() => lines.Exists(static line => line is ChattingNoticeContext));
        game.Player.ChatManager.PrivateChat(1_000_000_001, "Juniper", "And you?");
        game.Wait(() => lines.Exists(static line => line is ChattingPrivateReceiveContext));

        IReadOnlyList<int>? online = null;
        game.Player.ChatManager.ReqUserStatus(
            [999, Me.Guid, 1_000_000_001],
            answer => online = answer,
            static () => Assert.Fail("Nobody answers.")
        );
        game.Wait(() => online != null);
        Assert.Equal([Me.Guid, 1_000_000_001], online!);
    }

    [Fact]
    public void AChannelHearsOfGreatStars()
    {
        using var friend = Enter("friend");
        game.Login("me");
        Connect();
        Awaken(); // has no stones yet, and nobody hears of it
        game.Server.Change(player =>
        {
            var tables = player.Server.World.Tables.CharacterManager;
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
        do news = friend.Hear<Frontend.SC.GroupNotifyRaiseCharacter>()!;
        while (news.SenderGuid >= 1_000_000_000);
        Assert.Equal(((uint)Me.Guid, Frontend.DisplayType.Awaken, true), (news.SenderGuid, news.Type, news.Awaken));

        void Awaken() => game.Ask(static request => request.awakeUpCharacter(1, 0, []));
    }

    [Fact]
    public void TheChatComesBackAfterTheServer()
    {
        game.Login("me");
        Connect();
        game.Restart();
        game.Wait(() => !Network.FrontendSession!.Available);
        game.Player.ChatManager.Chat("Hello?");
        Assert.IsType<ChattingNoticeContext>(lines[^1]);

        game.Ask(static request => request.getServiceInfo()); // the new one has other ports
        Connect();
        Network.TurnOff();
        Assert.Equal(TcpSession.NetStatus.DISCONNECTED, Network.FrontendSession!.Status);
    }

    /// <summary>
    /// That the login has no answer any more is no fault of the server's, which is asked for nothing.
    /// </summary>
    [Fact]
    public void WhoLeavesBeforeTheChatOpensIsGone()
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
    /// Somebody else's server has taken the ports meanwhile, and doesn't know the player. The game asks where its own
    /// is now.
    /// </summary>
    [Fact]
    public void TheChatIsFoundAgainAtOtherPorts()
    {
        game.Login("me");
        Connect();
        int before = Port;
        game.Server.End(chatPort: 0);
        game.Wait(() => !Network.FrontendSession!.Available);
        using var other = new TestServer();
        game.Server.Begin();
        game.Wait(() => Network.FrontendSession!.Available);
        Assert.NotEqual(before, Port);
    }

    [Theory]
    [InlineData("unknown")]
    [InlineData("used")]
    [InlineData("too old")]
    [InlineData("another's")]
    public void ACodeOpensTheChatOnceAndToItsOwnerAlone(string kind)
    {
        game.Login("me");
        ulong code = kind == "unknown" ? 7 : CodeOf(Me.Guid, Me.ApiToken);
        if (kind == "used")
        {
            using var first = Register(code, Me.Guid);
            Assert.Equal(AuthResultPacketBody.AuthResult.SUCCESS, first.Hear<Frontend.SC.WelcomeSession>()!.Result);
        }
        if (kind == "too old")
            game.Clock.Time += TimeSpan.FromSeconds(61);
        using var friend = Register(code, kind == "another's" ? Me.Guid + 1 : Me.Guid);
        Assert.Equal(AuthResultPacketBody.AuthResult.ERROR, friend.Hear<Frontend.SC.WelcomeSession>()!.Result);
        Assert.Null(friend.Hear<Frontend.SC.ChannelInfo>());
    }

    /// <param name="comesFirst">The match comes before the screen is ready for it.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TwoWhoWaitPlayADuelToItsEnd(bool comesFirst)
    {
        using var friend = Enter("friend");
        uint friendGuid = (uint)Me.Guid;
        friend.Say(new Frontend.CS.ReqAuthForLobby());
        using var waiting = new Friend(Port + 20);
        waiting.Say(
            new Lobby.CS.RegisterSession
            {
                Guid = friendGuid,
                AuthCode = friend.Hear<Frontend.SC.ResAuthForLobby>()!.CertCode,
            }
        );
        Assert.Equal(AuthResultPacketBody.AuthResult.SUCCESS, waiting.Hear<Lobby.SC.WelcomeSession>()!.Result);

        game.Login("me");
        Connect();
        Lobby.SC.MatchComplete? match = null;
        var lobby = Network.LobbySession!;
        bool isIn = false;
        (lobby.OnRegisteredCallback, lobby.OnMatchCompleteCallback) = (() => isIn = true, found => match = found);
        lobby.TurnOn(static () => Assert.Fail("The lobby refuses."));
        if (!comesFirst)
            lobby.MatchReady();
        game.Wait(() => isIn && lobby.Status == TcpSession.NetStatus.DISCONNECTED); // the match ends the wait
        if (comesFirst)
            lobby.MatchReady();
        game.Wait(() => match != null);

        var pvp = Network.PVPSession!;
        var steps = new HeardSteps();
        pvp.PvpPacketHandler = steps;
        pvp.AuthResultPacketType = typeof(PVP.SC.WelcomeSession);
        pvp.OnMakeAuthPacket = () =>
            new PVP.CS.RegisterSession
            {
                AuthCode = pvp.AuthToken,
                Guid = (uint)Me.Guid,
                RoomKey = match!.RoomKey,
            };
        pvp.OnRequireExternalAuth = () => pvp.OnAuthComplete(1);
        pvp.TurnOn();
        using var rival = new Friend(Port + 30);
        rival.Say(
            new PVP.CS.RegisterSession
            {
                AuthCode = 1,
                Guid = friendGuid,
                RoomKey = waiting.Hear<Lobby.SC.MatchComplete>()!.RoomKey,
            }
        );

        game.Wait(() => steps.Said.Count == 1);
        pvp.Ready();
        rival.Say(new PVP.CS.Ready());
        game.Wait(() => steps.Said.Count == 2);
        pvp.LoadingComplete();
        rival.Say(new PVP.CS.LoadingComplete());
        game.Wait(() => steps.Said.Count == 3);
        rival.Say(new PVP.CS.SendNote { Score = 500 });
        game.Wait(() => steps.Said.Count == 4);
        pvp.SongComplete(700, 30);
        rival.Say(new PVP.CS.SongComplete { FinalScore = 600 });
        game.Wait(() => steps.Said.Count == 5);
        Assert.Equal(["enter 1 3", "load", "start", "rival 500", $"winner {Me.Guid}"], steps.Said);
    }

    /// <summary>
    /// Before the song that ends the duel, also for who comes in later; after that the other one has won.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void WhoLeavesADuelLeavesNobodyWaiting(int steps)
    {
        var (first, second) = (WaitForRival("first"), WaitForRival("second"));
        using var leaving = EnterRoom(first);
        leaving.Hear<PVP.SC.WelcomeSession>();
        if (steps == 0)
        {
            leaving.Dispose();
            Thread.Sleep(100); // the server hears of it
        }
        using var staying = EnterRoom(second);
        if (steps > 0)
            Assert.NotNull(staying.Hear<PVP.SC.EnterComplete>());
        if (steps > 1)
            leaving.Say(new PVP.CS.Ready());
        if (steps > 2)
        {
            staying.Say(new PVP.CS.Ready());
            Assert.NotNull(staying.Hear<PVP.SC.StartLoading>());
        }
        if (steps > 3)
        {
            foreach (var player in (Friend[])[leaving, staying])
                player.Say(new PVP.CS.LoadingComplete());
            Assert.NotNull(staying.Hear<PVP.SC.StartGame>());
        }
        leaving.Dispose();
        if (steps > 3)
            Assert.Equal((uint)second.Guid, staying.Hear<PVP.SC.EndGame>()!.WinnerId);
        else
        {
            Assert.NotNull(staying.Hear<PVP.SC.CancelGame>());
            staying.Say(new PVP.CS.Ready()); // her screen opened too late to hear it
            Assert.NotNull(staying.Hear<PVP.SC.CancelGame>());
        }
    }

    /// <summary>Her rival was told her number.</summary>
    [Fact]
    public void NobodyTakesAnotherOnesSeat()
    {
        var (first, second) = (WaitForRival("first"), WaitForRival("second"));
        using var thief = EnterRoom((first.Guid, second.Lobby));
        using var honest = EnterRoom(first);
        Assert.Equal(
            (AuthResultPacketBody.AuthResult.ERROR, AuthResultPacketBody.AuthResult.SUCCESS),
            (thief.Hear<PVP.SC.WelcomeSession>()!.Result, honest.Hear<PVP.SC.WelcomeSession>()!.Result)
        );
    }

    /// <summary>She connects once before the game asks for her name, and again with it.</summary>
    [Fact]
    public void ANewPlayerIsGreetedOnceSheHasAName()
    {
        game.Login("friend");
        game.Server.Change(static player => player.Rename("Lumi"));
        var (code, guid) = (CodeOf(Me.Guid, Me.ApiToken), Me.Guid);
        using var nameless = Enter("new");
        using var friend = Register(code, guid);
        Assert.True(friend.Hear<Frontend.SC.GroupChat>()!.SenderGuid >= 1_000_000_000);
        friend.Say(new Frontend.CS.GroupChat { Message = "Hello!" });
        Assert.Equal("Hello!", nameless.Hear<Frontend.SC.GroupChat>()!.Message);
    }

    [Fact]
    public void WhatNobodyShouldHearIsDropped()
    {
        using var listener = Enter("listener");
        using var friend = Enter("friend");
        string[] words = [new('x', 41), "", "a\nb", "1", "2", "3", "4", "the fifth"];
        foreach (var word in words)
            friend.Say(new Frontend.CS.GroupChat { Message = word });
        Assert.Equal(["1", "2", "3", "4"], Enumerable.Range(0, 4).Select(_ => LineFor(listener)));
        friend.Say(new Frontend.CS.ReqUserStatus());
        friend.Hear<Frontend.SC.ResUserStatus>(); // all before it was heard
        game.Clock.Time += TimeSpan.FromSeconds(10);
        friend.Say(new Frontend.CS.GroupChat { Message = "later" });
        Assert.Equal("later", LineFor(listener));

        friend.Say(new Frontend.CS.GroupChat { Message = new('x', 5000) });
        Assert.Null(friend.Hear<Frontend.SC.ResUserStatus>());
        using var stranger = new Friend(Port + 10);
        stranger.Say(new Frontend.CS.Heartbeat());
        Assert.Null(stranger.Hear<Frontend.SC.WelcomeSession>());
    }

    [Fact]
    public void WhoNeverStopsTalkingKeepsNobodyOut()
    {
        game.Login("me");
        var question = BinaryPacketStructure.Instance.Write(new Login.CS.RequestLogin { ApiToken = "x" });
        byte[] questions = [.. Enumerable.Repeat(question, 1000).SelectMany(static bytes => bytes)];
        using var flood = new TcpClient("127.0.0.1", Port);
        flood.GetStream().Write(questions); // they are there before the server looks
        var talking = Task.Run(() =>
        {
            for (int i = 0; i < 1000; i++)
                flood.GetStream().Write(questions);
        });
        _ = flood.GetStream().CopyToAsync(Stream.Null);

        Assert.NotEqual(0ul, CodeOf(Me.Guid, Me.ApiToken));
        Assert.False(talking.IsCompleted);
    }

    [Fact]
    public async Task WhoNeverListensIsLeft()
    {
        using var deaf = Enter("deaf");
        var question = new Frontend.CS.ReqUserStatus { GuidList = [.. Enumerable.Repeat(Me.Guid, 3000)] };
        var talking = Task.Run(() =>
        {
            for (int i = 0; i < 20_000; i++)
                deaf.Say(question);
        });

        await Assert.ThrowsAsync<IOException>(() => talking.WaitAsync(TimeSpan.FromSeconds(20)));
    }

    /// <summary>What the next player says. An invented one greets who comes, sooner or later.</summary>
    static string? LineFor(Friend listener)
    {
        Frontend.SC.GroupChat line;
        do line = listener.Hear<Frontend.SC.GroupChat>()!;
        while (line.SenderGuid >= 1_000_000_000);
        return line.Message;
    }

    /// <summary>
    /// Logs somebody in and connects her with the chat. The game itself forgets her login with the next one.
    /// </summary>
    Friend Enter(string name)
    {
        game.Login(name);
        var friend = Register(CodeOf(Me.Guid, Me.ApiToken), Me.Guid);
        Assert.Equal(AuthResultPacketBody.AuthResult.SUCCESS, friend.Hear<Frontend.SC.WelcomeSession>()!.Result);
        return friend;
    }

    (int Guid, Friend Lobby) WaitForRival(string name)
    {
        using var chat = Enter(name);
        chat.Say(new Frontend.CS.ReqAuthForLobby());
        var lobby = new Friend(Port + 20);
        lobby.Say(
            new Lobby.CS.RegisterSession
            {
                Guid = (uint)Me.Guid,
                AuthCode = chat.Hear<Frontend.SC.ResAuthForLobby>()!.CertCode,
            }
        );
        lobby.Hear<Lobby.SC.WelcomeSession>();
        return (Me.Guid, lobby);
    }

    static Friend EnterRoom((int Guid, Friend Lobby) player)
    {
        using var lobby = player.Lobby;
        var room = new Friend(Port + 30);
        room.Say(
            new PVP.CS.RegisterSession
            {
                AuthCode = 1,
                Guid = (uint)player.Guid,
                RoomKey = lobby.Hear<Lobby.SC.MatchComplete>()!.RoomKey,
            }
        );
        return room;
    }

    static ulong CodeOf(int guid, string token)
    {
        using var login = new Friend(Port);
        login.Say(
            new Login.CS.RequestLogin
            {
                Guid = (uint)guid,
                ServerType = Login.CS.RequestLogin.ServerTypeEnum.DEV,
                ApiToken = token,
            }
        );
        return login.Hear<Login.SC.LoginResult>()!.CertCode;
    }

    static Friend Register(ulong code, int guid)
    {
        var friend = new Friend(Port + 10);
        friend.Say(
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
        bool isIn = false;
        Action<int, int> entered = (_, channel) => isIn |= channel != 0;
        Network.TurnOn();
        game.Player.ChatManager.RegisterChannelSubscriber(entered);
        game.Wait(() => isIn);
        game.Player.ChatManager.UnregisterChannelSubscriber(entered);
    }

    sealed class HeardSteps : PVPPacketHandler
    {
        public List<string> Said { get; } = [];

        public override void pfEnterComplete(PVP.SC.EnterComplete body) =>
            Said.Add($"enter {body.SelectedSong} {body.SelectedDifficulty}");

        public override void pfStartLoading(PVP.SC.StartLoading body) => Said.Add("load");

        public override void pfStartGame(PVP.SC.StartGame body) => Said.Add("start");

        public override void pfOpponentStatus(PVP.SC.OpponentStatus body) => Said.Add($"rival {body.Score}");

        public override void pfEndGame(PVP.SC.EndGame body) => Said.Add($"winner {body.WinnerId}");
    }
}
