using System.Globalization;
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>Single songs: which the player has, how she did, and her plays.</summary>
static class QuickPlayCommands
{
    [Command("quick.getQuickSongList")]
    static object GetQuickSongList(Player player) => new { quickSongList = player.All<OwnedSong>() };

    [Command("quick.getQuickRecordList")]
    static object GetQuickRecordList(Player player) => new { quickRecordList = player.All<ChartRecord>() };

    [Command("quick.getQuickMissionRecordList")]
    static object GetQuickMissionRecordList(Player player) =>
        new { quickMissionRecordList = player.All<SongMission>() };

    /// <summary>The last one stands for the gift for all of them.</summary>
    [Command("quick.getQuickSongMissionList")]
    static object GetQuickSongMissionList(Player player, int[] songIds)
    {
        const int allOfThem = 99;
        var quickPlay = player.Server.World.Tables.QuickPlayManager;
        return new
        {
            quickSongMissionList = songIds
                .Distinct()
                .Where(song => quickPlay.GetQuickPlayMissions(song).Count > 0)
                .SelectMany(song =>
                    quickPlay
                        .GetQuickPlayMissions(song)
                        .Select(static mission =>
                            Row(
                                mission.SongId,
                                mission.SongMissionId,
                                mission.QuickMissionId,
                                mission.GoalType.ToString(),
                                mission.GoalCount
                            )
                        )
                        .Append(Row(song, allOfThem, 0, "", 0))
                ),
        };

        static object Row(int song, int number, int mission, string goal, int count) =>
            new
            {
                season_id = 0,
                song_id = song,
                quick_mission_id = number,
                master_id = mission,
                goal_type = goal,
                goal_count = count.ToString(CultureInfo.InvariantCulture),
                reward_id = mission,
            };
    }

    /// <summary>They stay the same for a year.</summary>
    [Command("quick.getQuickDungeonList")]
    static object GetQuickDungeonList(Call call)
    {
        var (channels, now) = (call.Player.Server.World.Channels, call.Player.Now);
        var (first, last) = (new DateTime(now.Year, 1, 1), new DateTime(now.Year + 1, 12, 31));
        return new
        {
            status = true,
            openYN = channels.Any(channel => channel.IsOpenAt(now)) ? "Y" : "N",
            dungeonList = channels.Select(channel => new
            {
                dungeon_id = channel.Id,
                type = channel.Kind,
                start_date = first.ToDateDigits(),
                end_date = last.ToDateDigits(),
                currTime = now.ToDateDigits(),
                start_time = channel.StartTime,
                end_time = channel.EndTime,
                day_of_week = channel.Days,
                openTime = Math.Max(0, SongChannel.SecondsUntil(channel.StartTime, now)),
                closeTime = Math.Max(0, SongChannel.SecondsUntil(channel.EndTime, now)),
                openYN = channel.IsOpenAt(now) ? "Y" : "N",
                reward_id = channel.RewardId,
            }),
        };
    }

    /// <summary>How the player judges by hand, for plays that run by themselves.</summary>
    [Command("quick.getQuickUserPattern")]
    static object GetQuickUserPattern(Player player, int songId, StageDifficulty difficulty)
    {
        var record = player.Find<ChartRecord>(ChartRecord.IdOf(songId, difficulty)) ?? new();
        return new
        {
            awesome_plus = record.AwesomePlus,
            awesome = record.Awesome,
            good = record.Good,
            @break = record.Break,
        };
    }

    [Command("quick.getQuickPlaySongHistoryList")]
    static object GetQuickPlaySongHistoryList(Player player, int songId, StageDifficulty difficulty)
    {
        var history = player.Find<ChartHistory>(ChartRecord.IdOf(songId, difficulty)) ?? new();
        return new
        {
            count = history.Plays.Count,
            playSongMaxScoreInfo = history.Best,
            playSongHistoryList = history.Plays,
        };
    }

    [Command("quick.getSuddenMission")]
    static object GetSuddenMission(Player player)
    {
        var open = player.OpenChallenge();
        var rival = open == null ? null : player.Server.World.FindPlayer(open.Rival);
        return rival == null
            ? new
            {
                sudden_mission_id = 0,
                target_level = 0,
                target_nickname = "",
                target_character_id = 0,
            }
            : new
            {
                sudden_mission_id = open!.MissionId,
                target_level = rival.Level,
                target_nickname = rival.Name,
                target_character_id = rival.Star,
            };
    }

    /// <summary>Takes the stamina. A play that was still open ends.</summary>
    [Command("quick.quickPreview")]
    static object QuickPreview(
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
        var address = ChartAddress(player, songId, difficulty);
        player.Own(deck);
        if (
            dungeonId != 0
            && player.Server.World.Channels.FirstOrDefault(channel => channel.Id == dungeonId)?.IsOpenAt(player.Now)
                != true
        )
            throw new Refusal(Refusal.ListClosed, "No such list of songs is open.");
        var stamina = player.Refilled().Stamina;
        int cost = player.Server.World.Tables.ConfigManager.QuickPlayCost(inDungeon: dungeonId != 0);
        if (stamina.Value < cost)
            throw new Refusal(Refusal.NoStamina, "There is too little stamina.");
        stamina.Value -= cost;
        player.Report(Deeds.Spend(AssetType.Stamina, cost));
        player.Report(Deeds.BeginSong(isAutoPlay));

        var kind =
            dungeonId != 0 ? StageSubModeType.Quick_Dungeon
            : player.Server.Sockets.Duels.Has(player.Guid) ? StageSubModeType.LivePvp_Normal
            : StageSubModeType.Quick_Normal;
        var play = player.OpenPlay(kind, dungeonId, player.Server.World.Chart(songId, difficulty));
        return new { pattern_url = new[] { address }, game_token = play.Token };
    }

    [Command("game.getPatternUrl")]
    static object GetPatternUrl(Call call, int songId, StageDifficulty difficulty) =>
        new { pattern_url = new[] { ChartAddress(call.Player, songId, difficulty) } };

    /// <summary>Any answer lets the play go on, so whoever can't pay is refused.</summary>
    [Command("game.continueIngame")]
    static object ContinueIngame(Player player)
    {
        int cost = player.Server.World.Tables.ConfigManager.GetConfigValue("CONTINUE_INGAME_CASH", 0);
        if (player.All<Play>().Find(static play => play.IsOpen) is not { } play || !player.Pay(AssetType.Cash, cost))
            throw new Refusal(Refusal.NotYet, "The play can't go on.");
        play.IsContinued = true;
        player.Put(play);
        return new { status = true };
    }

    /// <summary>That of a live duel comes here, too.</summary>
    [Command("quick.quickResult")]
    static object QuickResult(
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
                var chart = player.Server.World.Chart(songId, difficulty);
                var stars = outcome.Check(player, chart);
                return new QuickPlayed(player, chart, outcome.Tally, outcome.IsClear, isAutoPlay, play).Keep(
                    stars,
                    outcome.Leader
                );
            }
        );

    [Command("quick.quickResultFail")]
    static object QuickResultFail(
        Player player,
        int songId,
        StageDifficulty difficulty,
        string token,
        bool isAutoPlay
    ) =>
        new
        {
            status = player.LeavePlay(
                token,
                play => (play.Mode, play.SongId, play.Difficulty) == (StageModeType.Quick, songId, difficulty)
            ),
        };

    static string ChartAddress(Player player, int songId, StageDifficulty difficulty)
    {
        var chart = player.Server.World.Chart(songId, difficulty);
        if (!player.Has<OwnedSong>(songId))
            throw Refusal.Impossible("The player doesn't have the song.");
        return AddressOf(player, chart);
    }

    internal static string AddressOf(Player player, SongPatternBase chart)
    {
        string name =
            $"{chart.SongId}_{StageDifficultyConverter.ToDescriptionString(chart.Difficulty).ToLowerInvariant()}.orrik";
        return player.Server.AddressOf(OneTimeFiles.Add(player.Server.World.ReadChart(chart), name));
    }
}
