using System.Globalization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>Commands for single songs: which ones the player has, their records, and the plays.</summary>
static class QuickPlayCommands
{
    [Command("quick.getQuickSongList")]
    static GetQuickSongListResponse GetQuickSongList(Player player) =>
        new() { SongIds = [.. player.GetAll<OwnedSong>()] };

    [Command("quick.getQuickRecordList")]
    static GetQuickRecordListResponse GetQuickRecordList(Player player) =>
        new() { QuickRecordList = [.. player.GetAll<ChartRecord>()] };

    [Command("quick.getQuickMissionRecordList")]
    static GetQuickMissionRecordListResponse GetQuickMissionRecordList(Player player) =>
        new() { QuickMissionRecordList = [.. player.GetAll<SongMission>()] };

    /// <summary>
    /// Returns the missions of songs. The last row of each song is the reward for completing all of its missions.
    /// </summary>
    [Command("quick.getQuickSongMissionList")]
    static GetQuickSongMissionListResponse GetQuickSongMissionList(Player player, int[] songIds)
    {
        const int allMissionsId = 99;
        var quickPlay = player.Server.GameData.Tables.QuickPlayManager;
        return new()
        {
            QuickSongMissionList =
            [
                .. songIds
                    .Distinct()
                    .Where(song => quickPlay.GetQuickPlayMissions(song).Count > 0)
                    .SelectMany(song =>
                        quickPlay
                            .GetQuickPlayMissions(song)
                            .Select(static mission =>
                                CreateRow(
                                    mission.SongId,
                                    mission.SongMissionId,
                                    mission.QuickMissionId,
                                    GetGoalType(mission),
                                    mission.GoalCount
                                )
                            )
                            .Append(CreateRow(song, allMissionsId, masterId: 0, goalType: "", goalCount: 0))
                    ),
            ],
        };

        // The game only shows the progress of missions whose goal has this name.
        static string GetGoalType(QuickPlayMissionBase mission) =>
            mission is { GoalType: QuickPlaySongMissionGoalType.CLEAR, GoalCount: > 1 }
                ? "CLEAR_COUNT"
                : mission.GoalType.ToString();

        static QuickMission CreateRow(int songId, int missionId, int masterId, string goalType, int goalCount) =>
            new()
            {
                SongId = songId,
                MissionId = missionId,
                MasterId = masterId,
                GoalType = goalType,
                GoalCount = goalCount.ToString(CultureInfo.InvariantCulture),
                RewardId = masterId,
            };
    }

    /// <summary>
    /// Returns the event dungeons, which are song lists that are open at certain hours. They are valid until the end of
    /// next year.
    /// </summary>
    [Command("quick.getQuickDungeonList")]
    static GetQuickDungeonListResponse GetQuickDungeonList(Call call)
    {
        var channels = call.Player.Server.GameData.Channels;
        var now = call.Player.Now;
        var startDate = new DateTime(now.Year, 1, 1);
        var endDate = new DateTime(now.Year + 1, 12, 31);
        return new()
        {
            Status = true,
            IsOpen = channels.Any(channel => channel.IsOpenAt(now)),
            DungeonList =
            [
                .. channels.Select(channel => new QuickDungeon
                {
                    Id = channel.Id,
                    Type = channel.Kind,
                    CycleStartDate = startDate,
                    CycleEndDate = endDate,
                    ServerTimeStamp = now,
                    StartTime = channel.StartTime,
                    EndTime = channel.EndTime,
                    DayOfWeek = channel.Days,
                    OpenTimeSeconds = Math.Max(0, SongChannel.GetSecondsUntil(channel.StartTime, now)),
                    CloseTimeSeconds = Math.Max(0, SongChannel.GetSecondsUntil(channel.EndTime, now)),
                    IsOpen = channel.IsOpenAt(now),
                    RewardId = channel.RewardId,
                }),
            ],
        };
    }

    /// <summary>Returns how precisely the player hits the notes of a chart, which automatic plays imitate.</summary>
    [Command("quick.getQuickUserPattern")]
    static UserPattern GetQuickUserPattern(Player player, int songId, StageDifficulty difficulty)
    {
        var record = player.Find<ChartRecord>(ChartRecord.GetId(songId, difficulty)) ?? new();
        return new UserPattern().WithJudgementsOf(record);
    }

    [Command("quick.getQuickPlaySongHistoryList")]
    static GetQuickPlaySongHistoryListResponse GetQuickPlaySongHistoryList(
        Player player,
        int songId,
        StageDifficulty difficulty
    )
    {
        var history = player.Find<ChartHistory>(ChartRecord.GetId(songId, difficulty)) ?? new();
        return new()
        {
            Count = history.Plays.Count,
            PlaySongMaxScoreInfo = history.Best,
            PlaySongHistoryList = history.Plays,
        };
    }

    [Command("quick.getSuddenMission")]
    static GetSuddenMissionResponse GetSuddenMission(Player player)
    {
        if (
            player.GetOrStartChallenge() is not { } challenge
            || player.Server.GameData.FindInventedPlayer(challenge.Rival) is not { } rival
        )
            return new();
        return new()
        {
            SuddenMissionId = challenge.MissionId,
            TargetLevel = rival.Level,
            TargetNickname = rival.Name,
            TargetCharacterId = rival.Star,
        };
    }

    /// <summary>Starts a play and takes the stamina for it. If another play is still open, it ends.</summary>
    [Command("quick.quickPreview")]
    static PreviewResponse QuickPreview(
        Player player,
        int songId,
        StageDifficulty difficulty,
        int[][] deck,
        int leader,
        bool isAutoPlay,
        bool isRetry,
        int dungeonId
    )
    {
        var chartUrl = CreateOwnedChartUrl(player, songId, difficulty);
        player.CheckDeck(deck);
        if (dungeonId != 0 && !IsChannelOpen(player, dungeonId))
            throw new CommandException(ErrorCodes.SongListClosed, $"The song list {dungeonId} isn't open.");
        var stamina = player.GetRechargedAccount().Stamina;
        int cost = player.Server.GameData.Tables.ConfigManager.GetQuickPlayCost(inDungeon: dungeonId != 0);
        if (stamina.Value < cost)
            throw new CommandException(ErrorCodes.NoStamina, $"The player has {stamina.Value} of {cost} stamina.");
        stamina.Value -= cost;
        player.Report(QuestEvents.CurrencySpent(AssetType.Stamina, cost));
        player.Report(QuestEvents.SongStarted(isAutoPlay));

        var chart = player.Server.GameData.GetChart(songId, difficulty);
        var play = player.OpenPlay(GetPlayKind(player, dungeonId), dungeonId, chart);
        return new() { PatternUrl = [chartUrl], GameToken = play.Token };
    }

    static bool IsChannelOpen(Player player, int channelId) =>
        player.Server.GameData.Channels.FirstOrDefault(channel => channel.Id == channelId)?.IsOpenAt(player.Now)
        == true;

    static StageSubModeType GetPlayKind(Player player, int channelId)
    {
        if (channelId != 0)
            return StageSubModeType.Quick_Dungeon;
        return player.Server.Sockets.Duels.IsInDuel(player.Guid)
            ? StageSubModeType.LivePvp_Normal
            : StageSubModeType.Quick_Normal;
    }

    [Command("game.getPatternUrl")]
    static GetPatternUrlResponse GetPatternUrl(Call call, int songId, StageDifficulty difficulty) =>
        new() { PatternUrl = [CreateOwnedChartUrl(call.Player, songId, difficulty)] };

    /// <summary>
    /// Continues a failed play for gems. The command fails if the player can't pay, because the game continues after
    /// any other reply.
    /// </summary>
    [Command("game.continueIngame")]
    static StatusResponse ContinueIngame(Player player)
    {
        int cost = player.Server.GameData.Tables.ConfigManager.GetConfigValue("CONTINUE_INGAME_CASH", 0);
        var openPlay = player.GetAll<Play>().Find(static play => play.IsOpen);
        if (openPlay == null || !player.Pay(AssetType.Cash, cost))
            throw new CommandException(
                ErrorCodes.NotAvailable,
                "No play is open, or the player has too few gems to continue it."
            );
        openPlay.IsContinued = true;
        player.Put(openPlay);
        return new() { Status = true };
    }

    /// <summary>Ends a play. Plays of live duels end here, too.</summary>
    [Command("quick.quickResult")]
    static QuickResultResponse QuickResult(
        Player player,
        int songId,
        StageDifficulty difficulty,
        Outcome outcome,
        bool isAutoPlay,
        int[] frames,
        int dungeonId,
        string playLog
    ) =>
        player.ClosePlay(
            outcome.Token,
            play =>
                play.Mode is StageModeType.Quick or StageModeType.LivePvp
                && (play.SongId, play.Difficulty, play.Sequence) == (songId, difficulty, dungeonId),
            play =>
            {
                var chart = player.Server.GameData.GetChart(songId, difficulty);
                var stars = outcome.Check(player, chart);
                var finished = new FinishedQuickPlay(player, chart, outcome.Tally, outcome.IsClear, isAutoPlay, play);
                return finished.Save(stars, outcome.Leader);
            }
        );

    [Command("quick.quickResultFail")]
    static StatusResponse QuickResultFail(
        Player player,
        int songId,
        StageDifficulty difficulty,
        string token,
        bool isAutoPlay
    ) =>
        new()
        {
            Status = player.AbandonPlay(
                token,
                play => (play.Mode, play.SongId, play.Difficulty) == (StageModeType.Quick, songId, difficulty)
            ),
        };

    /// <summary>Returns the URL of a chart whose song the player owns.</summary>
    static string CreateOwnedChartUrl(Player player, int songId, StageDifficulty difficulty)
    {
        var chart = player.Server.GameData.GetChart(songId, difficulty);
        if (!player.Has<OwnedSong>(songId))
            throw CommandException.InvalidRequest($"The player doesn't own the song {songId}.");
        return CreateChartUrl(player, chart);
    }

    /// <summary>Provides a chart for one download, and returns its URL.</summary>
    internal static string CreateChartUrl(Player player, SongPatternBase chart)
    {
        string name =
            $"{chart.SongId}_{StageDifficultyConverter.ToDescriptionString(chart.Difficulty).ToLowerInvariant()}.orrik";
        return player.Server.GetUrl(OneTimeFiles.Add(player.Server.GameData.ReadChart(chart), name));
    }
}
