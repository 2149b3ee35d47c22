using Orrik.Foundation;
using Velmora.Data.Packets;

namespace Velmora.Tests;

/// <summary>The game's lasting connections, with the real server at their other end.</summary>
public sealed class ConnectionTests : IDisposable
{
    readonly OnlineGame game = new();
    readonly List<ChatContextBase> lines = [];

    static NetworkManager Network => NetworkManager.Instance;
    static int Port => ServiceInfo.Instance.ChatServerPort;
    static ClientAuthInfo Me => ClientAuthInfo.Instance;

    public ConnectionTests()
    {
        VL2Util.tableDataManager = PlayerWorld.Tables;
        game.Ask(static request => request.getServiceInfo());
        game.Player.ChatManager.RegisterChatSubscriber(lines.Add);
        Network.SetDataMappers(game.Player.User, game.Player.ChatManager);
    }

    public void Dispose()
    {
        Network.TurnOff();
        NetworkManager.Restart();
        VL2Util.tableDataManager = null;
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
        Assert.Equal("你好", friend.Hear<Frontend.SC.GroupChat>()!.Message);
        string[] words = ["一", "two 😀", "three"];
        foreach (var word in words) friend.Say(new Frontend.CS.GroupChat { Message = word });
        var heard = () => lines.OfType<ChattingContext>().Select(static line => line.Message).Intersect(words).ToList();
        game.Wait(() => heard().Count == 3);
        Assert.Equal(words, heard());
        Assert.Single(lines.OfType<ChattingMyContext>());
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
        game.Player.ChatManager.ReqUserStatus([999, Me.Guid, 1_000_000_001], answer => online = answer, static () => Assert.Fail("Nobody answers."));
        game.Wait(() => online != null);
        Assert.Equal([Me.Guid, 1_000_000_001], online!);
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

    [Theory]
    [InlineData("unknown")]
    [InlineData("used")]
    [InlineData("another's")]
    public void ACodeOpensTheChatOnceAndToItsOwnerAlone(string kind)
    {
        game.Login("me");
        ulong code = kind == "unknown" ? 7 : CodeOf(Me.Guid, Me.ApiToken);
        if (kind == "used") Register(code, Me.Guid).Dispose();
        using var friend = Register(code, kind == "another's" ? Me.Guid + 1 : Me.Guid);
        Assert.Equal(AuthResultPacketBody.AuthResult.ERROR, friend.Hear<Frontend.SC.WelcomeSession>()!.Result);
        Assert.Null(friend.Hear<Frontend.SC.ChannelInfo>());
    }

    [Fact]
    public void TwoWhoWaitPlayADuelToItsEnd()
    {
        using var friend = Enter("friend");
        uint friendGuid = (uint)Me.Guid;
        friend.Say(new Frontend.CS.ReqAuthForLobby());
        using var waiting = new Friend(Port + 20);
        waiting.Say(new Lobby.CS.RegisterSession { Guid = friendGuid, AuthCode = friend.Hear<Frontend.SC.ResAuthForLobby>()!.CertCode });
        Assert.Equal(AuthResultPacketBody.AuthResult.SUCCESS, waiting.Hear<Lobby.SC.WelcomeSession>()!.Result);

        game.Login("me");
        Connect();
        Lobby.SC.MatchComplete? match = null;
        var lobby = Network.LobbySession!;
        lobby.OnMatchCompleteCallback = found => match = found;
        lobby.TurnOn(static () => Assert.Fail("The lobby refuses."));
        game.Wait(() => lobby.Status == TcpSession.NetStatus.REGISTERED || match != null);
        for (int i = 0; i < 60; i++) game.Wait(static () => true); // the match comes before the screen is ready for it
        lobby.MatchReady();
        game.Wait(() => match != null);

        var pvp = Network.PVPSession!;
        var steps = new HeardSteps();
        pvp.PvpPacketHandler = steps;
        pvp.AuthResultPacketType = typeof(PVP.SC.WelcomeSession);
        pvp.OnMakeAuthPacket = () => new PVP.CS.RegisterSession { AuthCode = pvp.AuthToken, Guid = (uint)Me.Guid, RoomKey = match!.RoomKey };
        pvp.OnRequireExternalAuth = () => pvp.OnAuthComplete(1);
        pvp.TurnOn();
        using var rival = new Friend(Port + 30);
        rival.Say(new PVP.CS.RegisterSession { AuthCode = 1, Guid = friendGuid, RoomKey = waiting.Hear<Lobby.SC.MatchComplete>()!.RoomKey });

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

    /// <summary>Logs somebody in and connects her with the chat. The game itself forgets her login with the next one.</summary>
    Friend Enter(string name)
    {
        game.Login(name);
        var friend = Register(CodeOf(Me.Guid, Me.ApiToken), Me.Guid);
        Assert.Equal(AuthResultPacketBody.AuthResult.SUCCESS, friend.Hear<Frontend.SC.WelcomeSession>()!.Result);
        return friend;
    }

    static ulong CodeOf(int guid, string token)
    {
        using var login = new Friend(Port);
        login.Say(new Login.CS.RequestLogin { Guid = (uint)guid, ServerType = Login.CS.RequestLogin.ServerTypeEnum.DEV, ApiToken = token });
        return login.Hear<Login.SC.LoginResult>()!.CertCode;
    }

    static Friend Register(ulong code, int guid)
    {
        var friend = new Friend(Port + 10);
        friend.Say(new Frontend.CS.RegisterSession { AuthCode = code, Guid = (uint)guid, Nation = (byte)ClientAuthInfo.NationType.CN });
        return friend;
    }

    void Connect()
    {
        Me.RegNation = "CN";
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

        public override void pfEnterComplete(PVP.SC.EnterComplete body) => Said.Add($"enter {body.SelectedSong} {body.SelectedDifficulty}");
        public override void pfStartLoading(PVP.SC.StartLoading body) => Said.Add("load");
        public override void pfStartGame(PVP.SC.StartGame body) => Said.Add("start");
        public override void pfOpponentStatus(PVP.SC.OpponentStatus body) => Said.Add($"rival {body.Score}");
        public override void pfEndGame(PVP.SC.EndGame body) => Said.Add($"winner {body.WinnerId}");
    }
}
