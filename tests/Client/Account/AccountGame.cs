/*
 * Drives the game's client code against a server that runs on its own copy of the tables, so that
 * tests can compare what both sides have counted. Enter must come first, because it fills Player,
 * which the play methods read. A play then goes through StartPlay, which puts the chart on the
 * server and pays, and AutoPlay, which steps the downloaded chart to its end. The result is sent
 * to the server, and the same play is applied to Player together with the reply. A failed play
 * skips AutoPlay and only reports the failure.
 */
using Orrik.Foundation;
using Velmora.Content.Charts;
using Velmora.Data;
using Velmora.Data.Charts;

namespace Velmora.Tests;

/// <summary>
/// Uses the real game server in the same way as the screens: logs in, and plays songs from the deck to the result.
/// </summary>
sealed partial class AccountGame : IDisposable
{
    /// <summary>
    /// Read once and shared by all instances. StartPlay looks charts up by the song's file name, an
    /// underscore and the lower-case difficulty. Two files with the same name would make
    /// ToDictionary throw.
    /// </summary>
    static readonly Dictionary<string, ChartFile> charts = new ChartFolder(Repository.Content)
        .ReadAll()
        .ToDictionary(static file => file.Name);

    readonly TestFolder tables = new();

    /// <summary>
    /// Uses tables with an achievement for every kind of goal. Therefore, tests notice each goal that only the client
    /// or only the server has counted. Prices and levels don't follow the sample content.
    /// </summary>
    public AccountGame()
    {
        // This call must come first: it copies the sample tables into the folder, and FixedEconomy
        // then rewrites some of the copies. In the other order, FixedEconomy would find no package
        // table to read. The server gets the folder only when both are done.
        GoalAchievements.WriteTables(tables);
        FixedEconomy.WriteTables(tables);
        Online = new(tables: tables.Path);
    }

    public OnlineGame Online { get; }
    public VL2UserManager Player => Online.Player;

    public void Dispose()
    {
        // The folder goes last, after the server that was started with its path.
        VLHostRenderer.DestroyRenderer(immediate: true);
        Online.Dispose();
        tables.Dispose();
    }

    /// <summary>
    /// Discards the client's data about the player, logs in and loads everything that the first screen needs.
    /// </summary>
    public void Enter(string accessToken = "somebody")
    {
        // Without the reset, values from before the login could hide a difference between client
        // and server. Tests call Enter a second time to see what the server has really stored.
        Online.ResetPlayer();
        Online.Login(accessToken);
        Assert.Empty(Online.Send(static request => LoginBatch.Add(request)).ErrorCodes);
        // StartPlay takes its deck from DeckManager, so the deck has to be loaded before a song
        // starts.
        Assert.Empty(Online.Send(static request => request.getCharacterDeckInfo("tour", 1)).ErrorCodes);
        Assert.Empty(
            Online
                .Send(static request =>
                    request
                        .getPlayEventList()
                        .getDayPaymentEvent()
                        .getPlayEventRecord(0, PlayEventType.NONE)
                        .getPlayEventRewardRecord(0, PlayEventType.NONE)
                        .getUserPuzzleEventValue()
                        .getTradeEventList()
                )
                .ErrorCodes
        );
    }

    /// <summary>Plays a song with auto-play, using the chart and the judgement settings from the server.</summary>
    public PlayedStage PlayQuick(int song, StageDifficulty difficulty)
    {
        // The start has to come before the download, because m_OnetimeURL is shared static state
        // that is only read once the play has been paid for.
        var (stage, deck) = StartQuickPlay(song, difficulty);
        var play = AutoPlay(stage.StageBase, deck, Online.Download(IngameBridgeData.m_OnetimeURL!).Bytes);
        // The notes are hit by auto-play, but the request says autoPlay: false, so the server is
        // told of a normal play.
        var reply = Online.Send(request =>
            request
                .quickResult(play, song, GetDifficultyName(difficulty), dungeonId: 0, clear: true, autoPlay: false, [])
                .getQuickSongMissionList(song)
        );
        ApplyResult(Json.Read<QuickResultResponse>(reply[WebProtocol.quickResult])!, play, stage);
        // The result page sends the same request.
        Online.Send(static request => request.getPlayEventRecord(0, PlayEventType.INGAME));
        return play;
    }

    /// <summary>Fails a song: the player runs out of HP, pays to continue, and runs out of HP again.</summary>
    public void FailQuickPlay(int song, StageDifficulty difficulty)
    {
        var (stage, _) = StartQuickPlay(song, difficulty);
        Assert.Empty(Online.Send(static request => request.continueIngame()).ErrorCodes);
        // The client subtracts the price itself, using the value from its tables. A missing entry
        // counts as 0 and costs nothing.
        Player.User.UsePrismPoint(PlayerFixture.Tables.ConfigManager.GetConfigValue("CONTINUE_INGAME_CASH", 0));
        Assert.True(
            TrySend(
                WebProtocol.quickResultFail,
                request => request.quickResultFail(song, GetDifficultyName(difficulty), autoPlay: false)
            )
        );
        // A failure applies no record, reward or mission on the client, so only the quests see it,
        // marked as game over.
        Player.QuestManager.CheckQuest(CreateResult(stage, StageModeType.Quick, 10_000) with { IsGameOver = true });
    }

    /// <summary>Plays a stage of the current adventure, or the boss on it.</summary>
    public void PlayAdventure(int stageId)
    {
        var stage = Player.AdventureManager.GetStageData(stageId)!;
        var row = (AdventureStageBase)stage.StageBase;
        var deck = StartPlay(stage, StageModeType.Adventure, StageSubModeType.Adventure_Normal);
        // AutoPlay doesn't set StageMode, so it is filled in here, before the play is sent and the
        // quests are checked.
        var play = AutoPlay(row, deck, Online.Download(IngameBridgeData.m_OnetimeURL!).Bytes) with
        {
            StageMode = StageModeType.Adventure,
        };
        var reply = Online.Send(request =>
            request.adventureResult(
                play,
                row.SeasonId,
                stageId,
                row.StageType,
                row.SongId,
                GetDifficultyName(row.Difficulty),
                clear: true,
                autoPlay: false
            )
        );
        var result = Json.Read<AdventureResultResponse>(reply[WebProtocol.adventureResult])!;
        // The old stars and HP are read before the record is updated, because the update and the
        // victory below both need them. The stage must already have an adventure record.
        var before = ((AdventureUserStage)stage.UserStage).AdventureRecord!;
        int starsBefore = before.StarCount;
        int hpBefore = before.RemainHp;
        int hpAfter = row.GetRemainingHp(hpBefore);

        var record = new StageRecordProcessor(play, stage.UserStage, play.Judgments);
        record.UpdateClearCount();
        record.UpdateAdventureStageRecord(result.StarCount, result.ClearYN, hpBefore, hpAfter, isAutoPlay: false);
        Player.AdventureManager.UpdateStageRecord(record.ExportStageRecord()!, calculateClearCount: true);
        Player.QuestManager.CheckQuest(play);
        // Only newly won stars count: 3 stars after 1 give 2, while 1 after 3 gives -2, which
        // becomes 0. The stage counts as defeated when no HP remain.
        Player.AdventureManager.RecordVictory(
            row,
            Math.Max(result.StarCount - starsBefore, 0),
            isDefeated: hpAfter == 0,
            Player.QuestManager
        );
    }

    (StageData Stage, StarDeckData Deck) StartQuickPlay(int song, StageDifficulty difficulty)
    {
        var stage = GetStage(song, difficulty);
        var deck = StartPlay(stage, StageModeType.Quick, StageSubModeType.Quick_Normal);
        return (stage, deck);
    }

    StarDeckData StartPlay(StageData stage, StageModeType mode, StageSubModeType kind)
    {
        var deck = Player.DeckManager.GetDeck();
        // A stage without a matching chart file throws here, before anything is paid.
        var file = charts[$"{stage.StageBase.Song!.FileName}_{GetDifficultyName(stage.StageBase.Difficulty)}"];
        // The chart is built from the content folder and has to be on the server before the play
        // starts, so that the later download returns this version.
        Online.Server.ReplaceChart(
            file.Folder,
            file.Difficulty,
            B2Writer.SaveToMemory(ChartBuilder.Build(file.Chart, file.Score))
        );
        // AutoPlay later takes the judgements from JudgementManager. The mode is QUICK for
        // adventure stages too; only the difficulty varies.
        Assert.Empty(Online.Send(request => request.getJudgment("QUICK", (int)stage.StageBase.Difficulty)).ErrorCodes);

        bool isPaid = false;
        new PlayProcessor(
            new() { StageMode = mode, StageSubMode = kind },
            deck,
            deck.LeaderIndex,
            Player.User,
            Player.CharacterManager,
            PlayerFixture.Tables.ShopManager,
            Player.AdventureManager,
            stage
        ).PlayGame(restart: false, auto: false, () => isPaid = true, null, null);
        // PlayGame reports the payment through its callback. Callers download the chart right
        // after this method, so it must not return earlier.
        Online.Wait(() => isPaid);
        return deck;
    }

    /// <summary>
    /// The lower-case name is used both to find chart files and in requests to the server.
    /// </summary>
    static string GetDifficultyName(StageDifficulty difficulty) =>
        StageDifficultyConverter.ToDescriptionString(difficulty).ToLowerInvariant();

    /// <summary>
    /// Single throws unless exactly one stage has this song and difficulty, so a wrong combination
    /// stops the test here.
    /// </summary>
    public StageData GetStage(int song, StageDifficulty difficulty) =>
        Player.QuickPlayManager.GetStageData(
            PlayerFixture
                .Tables.QuickPlayManager.GetAllStageList()
                .Single(stage => stage.SongId == song && stage.Difficulty == difficulty)
                .StageId
        )!;

    /// <summary>Applies the parts of a result that the scene of the play normally applies.</summary>
    void ApplyResult(QuickResultResponse result, PlayedStage play, StageData stage)
    {
        // The record is exported only after both updates, so that it includes the clear count and
        // the judgement.
        var record = new StageRecordProcessor(play, stage.UserStage, play.Judgments);
        record.UpdateClearCount();
        record.UpdateStageRecord(result.Judgement);
        Player.QuickPlayManager.UpdateStageRecord(record.ExportStageRecord()!, calculateClearCount: true);
        new QuickMissionProcessor(Player.QuickPlayManager).ProcessQuickMissionState(play.CurrentStage.SongId, result);
        // Rewards go before unlocks and quests, so that both checks see the player as the rewards
        // have left them.
        new RewardProcessor(Player.CharacterManager, play.Deck, Player.User).ProcessStageReward(result);
        Player.UnlockManager.ProcessUnlock();
        Player.QuestManager.CheckQuest(play);
    }

    PlayedStage AutoPlay(ICommonStageBase stage, StarDeckData deck, byte[] chart)
    {
        var play = new RealPlay();
        play.Config.IsAuto = true;
        // The manager is a shared instance, so whatever an earlier play left in it is reset first.
        // The rules and the player then use the same list.
        JudgementManager.Instance.ResetInGameJudgement();
        var rules = play.Player.m_Program;
        rules.m_JudgementList = play.Player.m_JudgementList = JudgementManager.Instance.Judgements;
        rules.SetProducerHP(Player.User.HP);
        rules.m_songElement = stage.Song!.Element;
        // Empty slots stay in the list as null, so that LeaderIndex still points to the same star.
        // In a deck of star, empty, star, the last one keeps index 2.
        rules.SetCharacters(
            [
                .. deck.Select(static star =>
                    star == null
                        ? null
                        : new TestStar(star.GetElement())
                        {
                            CharacterInvenIdx = star.InvenId,
                            Performance = stat => star.GetNote(stat),
                        }
                ),
            ],
            deck.LeaderIndex
        );
        play.Player.Open(
            ScoreLoadDataBytesParser.Parse(chart, stage.Song.FileName, "song.orrik", isUsingAudioPath: false, "")
        );
        // Wait until the field has turned to the lanes of the chart.
        for (int i = 0; i < 15; i++)
            play.Host.Step();
        play.Play();
        // There is no step limit: the loop relies on the chart reaching its end.
        while (!play.Player.End)
            play.Step();

        var player = play.Player;
        // The judgement and note counts come from the player, but score and HP come from the
        // rules.
        return new()
        {
            AwesomePerfectCount = player.m_AwesomePerfectCount,
            AwesomeCount = player.m_AwesomeCount,
            GoodCount = player.m_GoodCount,
            BreakCount = player.m_BreakCount,
            MaxCombo = player.m_MaxCombo,
            NormalNoteCount = player.m_NormalNoteCount,
            LongNoteCount = player.m_LongNoteCount,
            VibratoNoteCount = player.m_VibratoNoteCount,
            FlickNoteCount = player.m_FlickNoteCount,
            SlideNoteCount = player.m_SlideNoteCount,
            Score = rules.GetScore(),
            HP = rules.GetHP(),
            HPMax = rules.GetHPMax(),
            CurrentStage = stage,
            Deck = [.. deck],
        };
    }
}
