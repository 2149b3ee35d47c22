using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// Commands for rehearsals: songs that the player can play at the beginning of a week of duels. They are free, and each
/// can be played once.
/// </summary>
static class RehearsalCommands
{
    const int PeakPoints = 50;

    [Command("rehearsal.getRehearsalInfo")]
    static object GetRehearsalInfo(Player player)
    {
        var (week, rehearsal) = GetThisWeek(player);
        return new
        {
            rehearsalInfo = new
            {
                assetInfo = new
                {
                    yearweek = week.Number,
                    play_count = rehearsal.Songs.Count,
                    reward_yn = rehearsal.Songs.Count > 0 ? "Y" : "N",
                },
                recordInfo = week.GetRehearsalSongs(player.Server.GameData)
                    .Select(
                        (song, index) =>
                        {
                            var played = rehearsal.Songs.GetValueOrDefault(index + 1);
                            return new
                            {
                                yearweek = week.Number,
                                sequence = index + 1,
                                song_id = song.SongId,
                                difficulty = StageDifficultyConverter.ToDescriptionString(
                                    played?.Difficulty ?? StageDifficulty.SD_NONE
                                ),
                                score = played?.Score ?? 0,
                                play_yn = played != null ? "Y" : "N",
                            };
                        }
                    ),
            },
        };
    }

    [Command("rehearsal.rehearsalPreview")]
    static object RehearsalPreview(Player player, int sequence, StageDifficulty difficulty, int[][] deck, int leader)
    {
        Duel.CheckOpen(player);
        player.CheckDeck(deck);
        var (week, rehearsal) = GetThisWeek(player);
        if (
            week.GetRehearsalSongs(player.Server.GameData).ElementAtOrDefault(sequence - 1) is not { } song
            || rehearsal.Songs.ContainsKey(sequence)
            || !ContestRules.Difficulties.Contains(difficulty)
        )
            throw CommandException.InvalidRequest(
                $"The song {sequence} can't be rehearsed, or not at the difficulty {difficulty}."
            );
        var chart = player.Server.GameData.GetChart(song.SongId, difficulty);
        return new
        {
            pattern_url = new[] { QuickPlayCommands.CreateChartUrl(player, chart) },
            game_token = player.OpenPlay(StageSubModeType.GhostPvp_Rehearsal, sequence, chart).Token,
        };
    }

    /// <summary>Ends a rehearsal. It only counts if it ends in the week in which it began.</summary>
    [Command("rehearsal.rehearsalResult")]
    static object RehearsalResult(
        Player player,
        int sequence,
        StageDifficulty difficulty,
        Outcome outcome,
        int[] frames,
        string log
    ) =>
        player.ClosePlay(
            outcome.Token,
            play =>
                (play.Kind, play.Sequence, play.Difficulty)
                == (StageSubModeType.GhostPvp_Rehearsal, sequence, difficulty),
            play =>
            {
                var chart = player.Server.GameData.GetChart(play.SongId, play.Difficulty);
                var stars = outcome.Check(player, chart);
                player.SaveDuelRecord(chart, outcome, stars, log);
                var (week, rehearsal) = GetThisWeek(player);
                bool isCounted = week.GetRehearsalSongs(player.Server.GameData)[sequence - 1].SongId == play.SongId;
                bool isFirst = isCounted && rehearsal.Songs.Count == 0;
                if (isCounted)
                {
                    rehearsal.Songs[sequence] = new(difficulty, outcome.Tally.Score);
                    player.Put(rehearsal);
                }
                if (isFirst)
                    player.Earn(RewardType.RT_PEAK_POINT, 0, PeakPoints);
                return new
                {
                    status = isCounted,
                    rewardYN = isFirst ? "Y" : "N",
                    peak_point = isFirst ? PeakPoints : 0,
                };
            }
        );

    [Command("rehearsal.rehearsalResultFail")]
    static object RehearsalResultFail(Player player, int sequence, string token) =>
        new
        {
            status = player.AbandonPlay(
                token,
                play => (play.Kind, play.Sequence) == (StageSubModeType.GhostPvp_Rehearsal, sequence)
            ),
        };

    /// <summary>Returns the current week and the player's rehearsals in it.</summary>
    static (ContestWeek Week, Rehearsal Rehearsal) GetThisWeek(Player player)
    {
        var week = ContestWeek.At(player.Now);
        var rehearsal = player.Find<Rehearsal>(0);
        if (rehearsal?.Week != week.Number)
            rehearsal = new() { Week = week.Number };
        return (week, rehearsal);
    }
}
