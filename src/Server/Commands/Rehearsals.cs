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
    static GetRehearsalInfoResponse GetRehearsalInfo(Player player)
    {
        var (week, rehearsal) = GetThisWeek(player);
        return new()
        {
            RehearsalInfo = new()
            {
                Asset = new()
                {
                    YearWeek = week.Number,
                    PlayCount = rehearsal.Songs.Count,
                    RewardYN = rehearsal.Songs.Count > 0,
                },
                Record =
                [
                    .. from entry in week.GetRehearsalSongs(player.Server.GameData).Index()
                    let played = rehearsal.Songs.GetValueOrDefault(entry.Index + 1)
                    select new RehearsalRecordInfo
                    {
                        YearWeek = week.Number,
                        Sequence = entry.Index + 1,
                        SongId = entry.Item.SongId,
                        Difficulty = StageDifficultyConverter.ToDescriptionString(
                            played?.Difficulty ?? StageDifficulty.SD_NONE
                        ),
                        Score = played?.Score ?? 0,
                        PlayYN = played != null,
                    },
                ],
            },
        };
    }

    [Command("rehearsal.rehearsalPreview")]
    static PreviewResponse RehearsalPreview(
        Player player,
        int sequence,
        StageDifficulty difficulty,
        int[][] deck,
        int leader
    )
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
        return new()
        {
            PatternUrl = [QuickPlayCommands.CreateChartUrl(player, chart)],
            GameToken = player.OpenPlay(StageSubModeType.GhostPvp_Rehearsal, sequence, chart).Token,
        };
    }

    /// <summary>Ends a rehearsal. It only counts if it ends in the week in which it began.</summary>
    [Command("rehearsal.rehearsalResult")]
    static RehearsalResultResponse RehearsalResult(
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
                return new RehearsalResultResponse
                {
                    Status = isCounted,
                    RewardYN = isFirst,
                    PeakPoint = isFirst ? PeakPoints : 0,
                };
            }
        );

    [Command("rehearsal.rehearsalResultFail")]
    static StatusResponse RehearsalResultFail(Player player, int sequence, string token) =>
        new()
        {
            Status = player.AbandonPlay(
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
