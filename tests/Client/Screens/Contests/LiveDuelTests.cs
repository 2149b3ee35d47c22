using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>A live duel from the lobby to its play, against whoever the real server finds.</summary>
public sealed class LiveDuelTests : IDisposable
{
    readonly FastClock clock = new();
    readonly DeckScreenFixture screen;

    public LiveDuelTests() => screen = new(clock);

    public void Dispose()
    {
        NetworkManager.Instance.TurnOff();
        screen.Dispose();
    }

    /// <summary>Its price is that of a song.</summary>
    [Fact]
    public void A_waiting_player_gets_an_opponent_and_can_play()
    {
        int before = DeckScreenFixture.Player.User.Stamina;
        var room = EnterRoom();
        Assert.Contains(
            room.Object.FindAllInChildren<Image>(),
            static image => image.Texture?.Name.Contains("_full") == true
        ); // her leader is there from the first duel on
        room.FindButton("READY").OnClickTrigger();
        screen.Await(GameDefine.ENUM_SCENE_INGAME_LOADING);
        int paid = DeckScreenFixture.Player.User.Stamina;
        new WebRequest2().getStaminaInfo().Request();
        screen.Settle();
        Assert.Equal((before - 5, before - 5), (paid, DeckScreenFixture.Player.User.Stamina));
    }

    /// <summary>Wherever she is by then, she hears it and comes back to the lobby.</summary>
    [Theory]
    [InlineData(GameDefine.ENUM_SCENE_LIVE_PVP, "Connection lost")]
    [InlineData(GameDefine.ENUM_SCENE_LIVE_PVP_ROOM, "Connection lost")]
    [InlineData(GameDefine.ENUM_SCENE_INGAME, "The duel is over")]
    public void A_lost_connection_leads_back_to_the_lobby(int scene, string message)
    {
        if (scene == GameDefine.ENUM_SCENE_LIVE_PVP)
        {
            clock.Speed = 1; // no rival comes too early
            EnterLobby();
            screen.Await(scene);
        }
        else
        {
            var room = EnterRoom();
            if (scene == GameDefine.ENUM_SCENE_INGAME)
                room.FindButton("READY").OnClickTrigger();
            screen.Await(scene);
        }
        double before = Clock.Time;
        BreakConnection();
        screen.Await(() => DeckScreenFixture.Messages == message);
        Assert.InRange(Clock.Time - before, 0, 20);
        screen.Advance();
        screen.Answer();
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    /// <summary>She hears it once.</summary>
    [Fact]
    public void A_connection_that_is_lost_while_the_room_opens_is_reported_once()
    {
        EnterLobby();
        screen.Await(static () => NetworkManager.Instance.PVPSession!.Available);
        BreakConnection();
        screen.Await(static () => DeckScreenFixture.Messages == "Connection lost");
        screen.Advance();
        screen.Answer();
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    /// <summary>What becomes of the room is no matter of hers any more.</summary>
    [Fact]
    public void A_lost_connection_is_not_reported_after_the_player_has_left()
    {
        clock.Speed = 1; // no rival comes too early
        EnterLobby();
        screen.Await(GameDefine.ENUM_SCENE_LIVE_PVP);
        BootedGame.GetConfig<LivePVPSceneConfig>().GoToPVP(new() { RoomKey = 1 });
        var room = NetworkManager.Instance.PVPSession!;
        var reportLostConnection = room.OnDisconnectedCallback!;
        room.Leave(); // so that it isn't lost too early
        screen.OpenScene(GameDefine.ENUM_SCENE_SHOP);
        reportLostConnection();
        screen.Advance();
        Assert.Equal("", DeckScreenFixture.Messages);
    }

    /// <summary>Its result goes another way.</summary>
    [Fact]
    public void A_lost_connection_does_not_interrupt_the_song()
    {
        EnterRoom().FindButton("READY").OnClickTrigger();
        screen.Await(GameDefine.ENUM_SCENE_INGAME);
        var song = ((InGameScene)SceneManager.GetCurrentScene()!).LD!.m_ScorePlayer;
        screen.Await(() => song.State == ScorePlayerBase.STATE.Playing);
        BreakConnection();
        screen.Await(static () => NetworkManager.Instance.PVPSession!.Status == TcpSession.NetStatus.DISCONNECTED);
        screen.Advance();
        Assert.Equal(("", ScorePlayerBase.STATE.Playing), (DeckScreenFixture.Messages, song.State));
    }

    /// <summary>
    /// It is no quick play: no record stays, and no mission takes it for one. Its song can be sung again. Who gives
    /// that up is in the lobby: the duel is over.
    /// </summary>
    [Fact]
    public void A_completed_duel_does_not_count_as_a_quick_play()
    {
        var (records, quick) = (GetRecords(), GetQuickPlays());
        EnterRoom().FindButton("READY").OnClickTrigger();
        PlayFlowTests.PlayWithKeys(screen.Game);
        Assert.Equal((records, quick), (GetRecords(), GetQuickPlays()));
        var state = GetState();
        var request = new WebRequest2();
        LoginBatch.Add(request);
        request.Request();
        screen.Settle();
        Assert.Equal(state, GetState());

        PlayFlowTests.PressWhenShown(screen.Game, "Again");
        PlayFlowTests.AwaitSong(screen.Game).m_Program.AddHP(-1000);
        PlayFlowTests.PressWhenShown(screen.Game, "Give up");
        screen.Await(GameDefine.ENUM_SCENE_MAIN);

        static string GetRecords() =>
            string.Join(
                '\n',
                AccountGame
                    .StateOf(DeckScreenFixture.Player)
                    .Where(static line => line.StartsWith("best of song ", StringComparison.Ordinal))
            );
        static int GetQuickPlays() =>
            DeckScreenFixture
                .Player.QuestManager.CreateDailyMissionDataList()
                .Single(static mission => mission.Contents == "Clear 3 songs in quick play")
                .CurrentCount;

        // The first line has times in it, which go on.
        static string GetState() => string.Join('\n', AccountGame.StateOf(DeckScreenFixture.Player).Skip(1));
    }

    /// <summary>The room closes after a minute, here after six seconds.</summary>
    [Fact]
    public void The_room_closes_if_a_player_is_never_ready()
    {
        EnterRoom();
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    /// <summary>The first one's connection has ended with its play.</summary>
    [Fact]
    public void Each_duel_gets_its_own_room()
    {
        for (int duel = 0; duel < 2; duel++)
        {
            EnterRoom().FindButton("READY").OnClickTrigger();
            screen.Await(GameDefine.ENUM_SCENE_INGAME);
            screen.OpenScene(GameDefine.ENUM_SCENE_MAIN);
            Assert.Equal(TcpSession.NetStatus.DISCONNECTED, NetworkManager.Instance.PVPSession!.Status);
        }
    }

    /// <summary>Whoever of the two leaves, and whatever is open, the lobby is next.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(false, true)]
    public void The_room_closes_when_either_player_leaves(bool playerLeaves, bool hasMessage)
    {
        var room = EnterRoom();
        if (hasMessage)
        {
            WebRequest2.UI.ShowMessage("GHOST_ALREADY_WON");
            screen.Advance();
        }
        if (playerLeaves)
            room.OnPressedBackButton();
        else
            NetworkManager.Instance.PVPSession!.PvpPacketHandler!.pfCancelGame(new());
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
        Assert.Equal(TcpSession.NetStatus.DISCONNECTED, NetworkManager.Instance.PVPSession!.Status);
    }

    /// <summary>The server may say it once more, which must not lead back a second time.</summary>
    [Fact]
    public void A_cancelled_duel_disconnects_at_once()
    {
        EnterRoom();
        var session = NetworkManager.Instance.PVPSession!;
        session.PvpPacketHandler!.pfCancelGame(new());
        Assert.Equal(TcpSession.NetStatus.DISCONNECTED, session.Status);
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    /// <summary>The server would take her next song for that of the duel, and keep no record of it.</summary>
    [Fact]
    public void Returning_to_the_lobby_from_the_room_leaves_the_duel()
    {
        EnterRoom();
        TopFrameComponent.OnClickHome();
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
        Assert.Equal(TcpSession.NetStatus.DISCONNECTED, NetworkManager.Instance.PVPSession!.Status);
    }

    /// <summary>Nor may the other one wait for her.</summary>
    [Fact]
    public void Going_back_while_the_song_loads_leaves_the_duel()
    {
        EnterRoom().FindButton("READY").OnClickTrigger();
        screen.Await(GameDefine.ENUM_SCENE_INGAME_LOADING);
        IngameBridgeData.m_OnetimeURL = "http://127.0.0.1:1/"; // nobody has its chart
        screen.Await(static () => BootedGame.Popups.Length > 0);
        screen.Advance();
        BootedGame.Press("Back");
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
        Assert.Equal(TcpSession.NetStatus.DISCONNECTED, NetworkManager.Instance.PVPSession!.Status);
    }

    /// <summary>The server ends for a moment. That of another test may take its ports meanwhile.</summary>
    void BreakConnection()
    {
        screen.Server.Suspend(chatPort: 0);
        screen.Server.Resume();
    }

    LivePVPRoomSceneConfig EnterRoom()
    {
        EnterLobby();
        screen.Await(GameDefine.ENUM_SCENE_LIVE_PVP_ROOM);
        return BootedGame.GetConfig<LivePVPRoomSceneConfig>();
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
    public void Without_a_connection_live_duels_are_closed()
    {
        NetworkManager.Restart(); // another test may have connected it
        screen.OpenScene(GameDefine.ENUM_SCENE_LIVE_PVP);
        screen.Await(static () => DeckScreenFixture.Messages == "The arena is closed");
        screen.Advance();
        screen.Answer();
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    /// <summary>Nobody waits ten seconds.</summary>
    sealed class FastClock : TimeProvider
    {
        public int Speed { get; set; } = 10;

        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
            base.CreateTimer(callback, state, dueTime > TimeSpan.Zero ? dueTime / Speed : dueTime, period);
    }
}
