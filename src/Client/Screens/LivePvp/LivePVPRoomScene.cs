using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using Velmora.Data.Packets;

namespace Velmora;

/// <summary>Room of a live duel, in which two players get ready for the same song.</summary>
[Scene(GameDefine.ENUM_SCENE_LIVE_PVP_ROOM), LoadingBlockDefinition(typeof(ContestSceneLoadingBlock))]
public sealed class LivePVPRoomScene : SceneVL2<LivePVPRoomSceneConfig>;

/// <summary>Notifies the server when the player is ready, and opens the song when both players are.</summary>
public sealed class LivePVPRoomSceneConfig : LiveDuelConfig
{
    // All live duels use the same song and difficulty.
    const int SongId = 1;
    const StageDifficulty Difficulty = StageDifficulty.SD_HARD;
    const float ButtonWidth = 460;

    readonly VL2ButtonDirection readyButton = new(
        "LIVEPVP_READY".UiLocalize(),
        ButtonStyles.Primary,
        ButtonWidth,
        Theme.Buttons.MaxHeight
    )
    {
        Label = { Size = 56, Italic = true },
    };
    readonly Handler handler;

    public LivePVPRoomSceneConfig() => handler = new(this);

    static PVPServerSession? Session => NetworkManager.Instance.PVPSession;

    public override void OnStart()
    {
        base.OnStart();
        OnPressedBackButtonEvent += Leave;
        if (Session is not { } session)
            return;
        session.PvpPacketHandler = handler;
        RequireConnection(session);
    }

    public override void OnClose()
    {
        base.OnClose();
        if (Session is not { } session || session.PvpPacketHandler != handler)
            return; // The play uses the connection now.
        ReleaseSession();
        session.Leave();
    }

    /// <summary>
    /// Opens the song of the duel. Both players get the same song and difficulty, and play with their own decks.
    /// </summary>
    public void EnterInGame(bool writeLog)
    {
        var tables = SceneVL2!.InitData!.Tables;
        if (
            tables.QuickPlayManager.GetQuickPlaySongBySongId(SongId)?.StageBases.GetValueOrDefault(Difficulty)
            is not { } stage
        )
            return;
        IngameBridgeData.m_FolderName = stage.Song!.SpriteName;
        new WebRequest2()
            .getCharacterDeckInfo("tour", 1)
            .LoadingRequest(_ => RequestPlay(stage, writeLog), LeaveAfterPopups);
    }

    void RequestPlay(ICommonStageBase stage, bool writeLog)
    {
        Player.DeckManager.ClearDummyDeck(); // Both players use their own decks.
        string difficulty = StageDifficultyConverter.ToDescriptionString(Difficulty).ToLowerInvariant();
        new WebRequest2()
            .getQuickUserPattern(SongId, difficulty)
            .quickPreview(SongId, difficulty, dungeonId: 0, auto: false, retry: false)
            .LoadingRequest(_ => OpenPlay(stage, writeLog), LeaveAfterPopups);
    }

    /// <summary>Opens the song after the server has accepted the play, which costs stamina.</summary>
    void OpenPlay(ICommonStageBase stage, bool writeLog)
    {
        Player.User.UseStamina(SceneVL2!.InitData!.Tables.ConfigManager.GetQuickPlayCost(inDungeon: false));
        if (!IsAlive || Session is not { Available: true })
            return; // The player is leaving.
        ReleaseSession();
        SceneStack.Instance.Clear(); // The player cannot return to this duel.
        var param = new IngameLoadingSceneParam
        {
            StageKey = new()
            {
                StageMode = StageModeType.LivePvp,
                StageSubMode = StageSubModeType.LivePvp_Normal,
                StageId = stage.StageId,
            },
            StageData = new(new UserStage { StageId = stage.StageId, State = StageState.ST_UNLOCKED }, stage),
            WriteLog = writeLog,
        };
        m_Scene!.OpenScene(
            GameDefine.ENUM_SCENE_INGAME_LOADING,
            [param],
            beforeOpenScene: VL2AudioPlayer.StopOutgameBGM
        );
    }

    protected override void Build()
    {
        base.Build();
        Object.With(readyButton.OnClick(OnClickReady).At(0, 0));
    }

    void OnClickReady()
    {
        readyButton.SetEnabled(false);
        StatusLabel.Text = "LIVEPVP_WAITING_READY".UiLocalize();
        Session?.Ready();
    }

    /// <summary>Stops handling messages of the duel, because another screen does so from now on.</summary>
    static void ReleaseSession()
    {
        Session?.PvpPacketHandler = null;
        Session?.OnDisconnectedCallback = null;
    }

    /// <summary>Leaves the duel and clears the history, so that the back button leads to the lobby.</summary>
    bool Leave()
    {
        Session?.Leave();
        SceneStack.Instance.Clear();
        return false;
    }

    sealed class Handler(LivePVPRoomSceneConfig room) : PVPPacketHandler
    {
        public override void pfStartLoading(PVP.SC.StartLoading body) => room.EnterInGame(writeLog: false);

        /// <summary>
        /// Leaves the room because the opponent has left. An open popup is closed first, as the back button does.
        /// </summary>
        public override void pfCancelGame(PVP.SC.CancelGame body)
        {
            if (room.ScenePopupTrack.Running)
                room.OnPressedBackButton();
            room.LeaveAfterPopups();
        }
    }
}
