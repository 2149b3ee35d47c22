using System.Diagnostics;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Tests live duels with a real server, which invents an opponent.</summary>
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

    /// <summary>A live duel costs as much stamina as a quick play.</summary>
    [Fact]
    public void A_waiting_player_gets_an_opponent_and_can_play()
    {
        int before = DeckScreenFixture.Player.User.Stamina;
        var room = EnterRoom();
        // The leader of the deck is displayed, even in the first duel.
        Assert.Contains(
            room.Object.FindAllInChildren<Image>(),
            static image => image.Texture?.Name.Contains("_full") == true
        );
        room.FindButton("READY").OnClickTrigger();
        screen.AwaitLoadingScreen();
        int paid = DeckScreenFixture.Player.User.Stamina;
        new WebRequest2().getStaminaInfo().Request();
        screen.Settle();
        Assert.Equal((before - 5, before - 5), (paid, DeckScreenFixture.Player.User.Stamina));
    }

    /// <summary>The player sees a message and then returns to the lobby.</summary>
    [Theory]
    [InlineData(GameDefine.ENUM_SCENE_LIVE_PVP, "Connection lost")]
    [InlineData(GameDefine.ENUM_SCENE_LIVE_PVP_ROOM, "Connection lost")]
    [InlineData(GameDefine.ENUM_SCENE_INGAME, "The duel is over")]
    public void A_lost_connection_leads_back_to_the_lobby(int scene, string message)
    {
        if (scene == GameDefine.ENUM_SCENE_LIVE_PVP)
        {
            clock.Speed = 0.01; // Delays the match until the test has finished.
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

    /// <summary>The message appears only once.</summary>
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

    /// <summary>The connection to the room is no longer relevant.</summary>
    [Fact]
    public void A_lost_connection_is_not_reported_after_the_player_has_left()
    {
        clock.Speed = 0.01; // Delays the match until the test has finished.
        EnterLobby();
        screen.Await(GameDefine.ENUM_SCENE_LIVE_PVP);
        BootedGame.GetConfig<LivePVPSceneConfig>().GoToPVP(new() { RoomKey = 1 });
        var room = NetworkManager.Instance.PVPSession!;
        var reportLostConnection = room.OnDisconnectedCallback!;
        room.Leave(); // So that the callback is only called below.
        screen.OpenScene(GameDefine.ENUM_SCENE_SHOP);
        reportLostConnection();
        screen.Advance();
        Assert.Equal("", DeckScreenFixture.Messages);
    }

    /// <summary>The result of the song is not sent over this connection.</summary>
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
    /// A live duel does not count as a quick play: it creates no record and advances no mission. The song can be played
    /// again afterwards. If the player gives up then, they return to the lobby.
    /// </summary>
    [Fact]
    public void A_completed_duel_does_not_count_as_a_quick_play()
    {
        string records = GetRecords();
        int quickPlays = GetQuickPlays();
        EnterRoom().FindButton("READY").OnClickTrigger();
        PlayFlowTests.PlayWithKeys(screen.Game);
        Assert.Equal((records, quickPlays), (GetRecords(), GetQuickPlays()));

        // The server has the same data as the game.
        string state = GetState();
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
                    .GetState(DeckScreenFixture.Player)
                    .Where(static line => line.StartsWith("best of song ", StringComparison.Ordinal))
            );
        static int GetQuickPlays() =>
            DeckScreenFixture
                .Player.QuestManager.CreateDailyMissionDataList()
                .Single(static mission => mission.Contents == "Clear 3 songs in quick play")
                .CurrentCount;

        // The first line contains times, which change.
        static string GetState() => string.Join('\n', AccountGame.GetState(DeckScreenFixture.Player).Skip(1));
    }

    /// <summary>The room closes after a minute, which this test reduces to six seconds.</summary>
    [Fact]
    public void The_room_closes_if_a_player_is_never_ready()
    {
        clock.MaxShortTime = TimeSpan.FromMinutes(1);
        EnterRoom();
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    /// <summary>The connection to the first room ends when its play starts.</summary>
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

    /// <summary>
    /// The player returns to the lobby, whether they or the opponent leave, and even if a message is open.
    /// </summary>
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

    /// <summary>The server may repeat the notification, which must not go back a second time.</summary>
    [Fact]
    public void A_canceled_duel_disconnects_at_once()
    {
        EnterRoom();
        var session = NetworkManager.Instance.PVPSession!;
        session.PvpPacketHandler!.pfCancelGame(new());
        Assert.Equal(TcpSession.NetStatus.DISCONNECTED, session.Status);
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    /// <summary>
    /// If the duel continued, the server would count the next song of the player as part of it and store no record.
    /// </summary>
    [Fact]
    public void Returning_to_the_lobby_from_the_room_leaves_the_duel()
    {
        EnterRoom();
        TopFrameComponent.OnClickHome();
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
        Assert.Equal(TcpSession.NetStatus.DISCONNECTED, NetworkManager.Instance.PVPSession!.Status);
    }

    /// <summary>If the duel continued, the opponent would wait for the player.</summary>
    [Fact]
    public void Going_back_while_the_song_loads_leaves_the_duel()
    {
        EnterRoom().FindButton("READY").OnClickTrigger();
        screen.AwaitLoadingScreen();
        IngameBridgeData.m_OnetimeURL = "http://127.0.0.1:1/"; // The chart cannot be loaded.
        screen.Await(static () => BootedGame.Popups.Length > 0);
        screen.Advance();
        BootedGame.Press("Back");
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
        Assert.Equal(TcpSession.NetStatus.DISCONNECTED, NetworkManager.Instance.PVPSession!.Status);
    }

    /// <summary>
    /// Restarts the server. It chooses its chat ports again, because another test may take the old ones in the
    /// meantime.
    /// </summary>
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
        NetworkManager.Restart(); // Another test may have left it connected.
        screen.OpenScene(GameDefine.ENUM_SCENE_LIVE_PVP);
        screen.Await(static () => DeckScreenFixture.Messages == "The duels are closed");
        screen.Advance();
        screen.Answer();
        screen.Await(GameDefine.ENUM_SCENE_MAIN);
    }

    /// <summary>
    /// Begins on a certain day, because the daily missions would start again if midnight came during a test. The server
    /// finds an opponent earlier than usual.
    /// </summary>
    sealed class FastClock : TimeProvider
    {
        static readonly DateTimeOffset start = new(2026, 12, 23, 12, 0, 0, TimeSpan.Zero);

        readonly Stopwatch elapsed = Stopwatch.StartNew();

        /// <summary>The speed of the short timers, where 1 is normal.</summary>
        public double Speed { get; set; } = 10;

        /// <summary>
        /// Longer timers have the normal speed, so that the room stays open on a slow computer. The time until an
        /// opponent is invented is ten seconds.
        /// </summary>
        public TimeSpan MaxShortTime { get; set; } = TimeSpan.FromSeconds(10);

        public override DateTimeOffset GetUtcNow() => start + elapsed.Elapsed;

        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
        {
            bool isShort = dueTime > TimeSpan.Zero && dueTime <= MaxShortTime;
            return base.CreateTimer(callback, state, isShort ? dueTime / Speed : dueTime, period);
        }
    }
}
