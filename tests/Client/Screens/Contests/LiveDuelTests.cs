using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>A live duel from the lobby to its play, against whoever the real server finds.</summary>
public sealed class LiveDuelTests : IDisposable
{
    readonly HastyClock clock = new();
    readonly DeckScreen screen;

    public LiveDuelTests() => screen = new(clock);

    public void Dispose()
    {
        NetworkManager.Instance.TurnOff();
        screen.Dispose();
    }

    /// <summary>Its price is that of a song.</summary>
    [Fact]
    public void Who_waits_gets_a_rival_and_a_play()
    {
        int before = DeckScreen.Player.User.Stamina;
        var room = EnterRoom();
        Assert.Contains(
            room.Object.AllBelow<Image>(),
            static picture => picture.Picture?.Name.Contains("_full") == true
        ); // her leader is there from the first duel on
        room.Button("READY").OnClickTrigger();
        screen.Await(GameDefine.ENUM_SCENE_INGAME_LOADING);
        int paid = DeckScreen.Player.User.Stamina;
        new WebRequest2().getStaminaInfo().Request();
        screen.Settle();
        Assert.Equal((before - 5, before - 5), (paid, DeckScreen.Player.User.Stamina));
    }

    /// <summary>Wherever she is by then, she hears it and comes back to the lobby.</summary>
    [Theory]
    [InlineData(GameDefine.ENUM_SCENE_LIVE_PVP, "Connection lost")]
    [InlineData(GameDefine.ENUM_SCENE_LIVE_PVP_ROOM, "Connection lost")]
    [InlineData(GameDefine.ENUM_SCENE_INGAME, "The duel is over")]
    public void Who_loses_the_connection_is_led_out(int scene, string told)
    {
        if (scene == GameDefine.ENUM_SCENE_LIVE_PVP)
        {
            clock.Haste = 1; // no rival comes too early
            EnterLobby();
            screen.Await(scene);
        }
        else
        {
            var room = EnterRoom();
            if (scene == GameDefine.ENUM_SCENE_INGAME)
                room.Button("READY").OnClickTrigger();
            screen.Await(scene);
        }
        double before = Clock.Time;
        BreakConnection();
        screen.Await(() => DeckScreen.Messages == told);
        Assert.InRange(Clock.Time - before, 0, 20);
        screen.Pass();
        screen.Answer();
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    /// <summary>She hears it once.</summary>
    [Fact]
    public void The_connection_may_go_while_the_room_opens()
    {
        EnterLobby();
        screen.Await(static () => NetworkManager.Instance.PVPSession!.Available);
        BreakConnection();
        screen.Await(static () => DeckScreen.Messages == "Connection lost");
        screen.Pass();
        screen.Answer();
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    /// <summary>What becomes of the room is no matter of hers any more.</summary>
    [Fact]
    public void Who_has_gone_back_hears_nothing()
    {
        clock.Haste = 1; // no rival comes too early
        EnterLobby();
        screen.Await(GameDefine.ENUM_SCENE_LIVE_PVP);
        BootedGame.Screen<LivePVPSceneConfig>().GoToPVP(new() { RoomKey = 1 });
        var room = NetworkManager.Instance.PVPSession!;
        var lose = room.OnDisconnectedCallback!;
        room.Leave(); // so that it isn't lost too early
        screen.Go(GameDefine.ENUM_SCENE_SHOP);
        lose();
        screen.Pass();
        Assert.Equal("", DeckScreen.Messages);
    }

    /// <summary>Its result goes another way.</summary>
    [Fact]
    public void A_song_needs_the_connection_no_more()
    {
        EnterRoom().Button("READY").OnClickTrigger();
        screen.Await(GameDefine.ENUM_SCENE_INGAME);
        var song = ((InGameScene)SceneManager.GetCurrentScene()!).LD!.m_ScorePlayer;
        screen.Await(() => song.State == ScorePlayerBase.STATE.Playing);
        BreakConnection();
        screen.Await(static () => NetworkManager.Instance.PVPSession!.Status == TcpSession.NetStatus.DISCONNECTED);
        screen.Pass();
        Assert.Equal(("", ScorePlayerBase.STATE.Playing), (DeckScreen.Messages, song.State));
    }

    /// <summary>
    /// It is no quick play: no record stays, and no mission takes it for one. Its song can be sung again. Who gives
    /// that up is in the lobby: the duel is over.
    /// </summary>
    [Fact]
    public void A_duel_that_was_sung_has_counted()
    {
        var (records, quick) = (Records(), QuickPlays());
        EnterRoom().Button("READY").OnClickTrigger();
        PlayRoadTests.PlayWithKeys(screen.Game);
        Assert.Equal((records, quick), (Records(), QuickPlays()));
        var known = Counted();
        var request = new WebRequest2();
        LoginBatch.Add(request);
        request.Request();
        screen.Settle();
        Assert.Equal(known, Counted());

        PlayRoadTests.Leave(screen.Game, "Again");
        PlayRoadTests.AwaitSong(screen.Game).m_Program.AddHP(-1000);
        PlayRoadTests.Leave(screen.Game, "Give up");
        screen.Await(GameDefine.ENUM_SCENE_MAIN);

        static string Records() =>
            string.Join(
                '\n',
                AccountGame
                    .StateOf(DeckScreen.Player)
                    .Where(static line => line.StartsWith("best of song ", StringComparison.Ordinal))
            );
        static int QuickPlays() =>
            DeckScreen
                .Player.QuestManager.CreateDailyMissionDataList()
                .Single(static mission => mission.Contents == "Clear 3 songs in quick play")
                .CurrentCount;

        // The first line has times in it, which go on.
        static string Counted() => string.Join('\n', AccountGame.StateOf(DeckScreen.Player).Skip(1));
    }

    /// <summary>The room closes after a minute, here after six seconds.</summary>
    [Fact]
    public void Nobody_waits_for_good_for_who_is_never_ready()
    {
        EnterRoom();
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    /// <summary>The first one's connection has ended with its play.</summary>
    [Fact]
    public void Each_duel_gets_a_room()
    {
        for (int duel = 0; duel < 2; duel++)
        {
            EnterRoom().Button("READY").OnClickTrigger();
            screen.Await(GameDefine.ENUM_SCENE_INGAME);
            screen.Go(GameDefine.ENUM_SCENE_MAIN);
            Assert.Equal(TcpSession.NetStatus.DISCONNECTED, NetworkManager.Instance.PVPSession!.Status);
        }
    }

    /// <summary>Whoever of the two leaves, and whatever is open, the lobby is next.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(false, true)]
    public void Without_the_other_one_the_room_closes(bool isOwnWish, bool hasMessage)
    {
        var room = EnterRoom();
        if (hasMessage)
        {
            WebRequest2.Front.ShowMessage("GHOST_ALREADY_WON");
            screen.Pass();
        }
        if (isOwnWish)
            room.OnPressedBackButton();
        else
            NetworkManager.Instance.PVPSession!.PvpPacketHandler!.pfCancelGame(new());
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
        Assert.Equal(TcpSession.NetStatus.DISCONNECTED, NetworkManager.Instance.PVPSession!.Status);
    }

    /// <summary>The server may say it once more, which must not lead back a second time.</summary>
    [Fact]
    public void A_cancelled_duel_ends_its_connection_at_once()
    {
        EnterRoom();
        var session = NetworkManager.Instance.PVPSession!;
        session.PvpPacketHandler!.pfCancelGame(new());
        Assert.Equal(TcpSession.NetStatus.DISCONNECTED, session.Status);
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    /// <summary>The server would take her next song for that of the duel, and keep no record of it.</summary>
    [Fact]
    public void Who_goes_home_from_the_room_has_left_the_duel()
    {
        EnterRoom();
        TopFrameComponent.OnClickHome();
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
        Assert.Equal(TcpSession.NetStatus.DISCONNECTED, NetworkManager.Instance.PVPSession!.Status);
    }

    /// <summary>Nor may the other one wait for her.</summary>
    [Fact]
    public void Who_goes_back_while_the_song_loads_has_left_the_duel()
    {
        EnterRoom().Button("READY").OnClickTrigger();
        screen.Await(GameDefine.ENUM_SCENE_INGAME_LOADING);
        IngameBridgeData.m_OnetimeURL = "http://127.0.0.1:1/"; // nobody has its chart
        screen.Await(static () => BootedGame.Popups.Length > 0);
        screen.Pass();
        BootedGame.Press("Back");
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
        Assert.Equal(TcpSession.NetStatus.DISCONNECTED, NetworkManager.Instance.PVPSession!.Status);
    }

    /// <summary>The server ends for a moment. That of another test may take its ports meanwhile.</summary>
    void BreakConnection()
    {
        screen.Server.End(chatPort: 0);
        screen.Server.Begin();
    }

    LivePVPRoomSceneConfig EnterRoom()
    {
        EnterLobby();
        screen.Await(GameDefine.ENUM_SCENE_LIVE_PVP_ROOM);
        return BootedGame.Screen<LivePVPRoomSceneConfig>();
    }

    void EnterLobby()
    {
        if (NetworkManager.Instance.FrontendSession is not { Available: true })
        {
            NetworkManager.Instance.TurnOn();
            screen.Await(static () => NetworkManager.Instance.FrontendSession!.Available);
        }
        new LivePVPEnterProcessor(
            NetworkManager.Instance.LobbySession!,
            NetworkManager.Instance.PVPSession!
        ).EnterLobby();
    }

    [Fact]
    public void Without_a_connection_the_arena_is_closed()
    {
        NetworkManager.Restart(); // another test may have connected it
        screen.Go(GameDefine.ENUM_SCENE_LIVE_PVP);
        screen.Await(static () => DeckScreen.Messages == "The arena is closed");
        screen.Pass();
        screen.Answer();
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    /// <summary>Nobody waits ten seconds.</summary>
    sealed class HastyClock : TimeProvider
    {
        public int Haste { get; set; } = 10;

        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
            base.CreateTimer(callback, state, dueTime > TimeSpan.Zero ? dueTime / Haste : dueTime, period);
    }
}
