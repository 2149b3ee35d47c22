using Velmora.Data;

namespace Velmora.Server;

/// <summary>The songs with which a week of duels begins. They are free, and each is played once.</summary>
static class RehearsalCommands
{
    const int PeakPoints = 50;

    [Command("rehearsal.getRehearsalInfo")]
    static object GetRehearsalInfo(Player player)
    {
        var (week, done) = OfThisWeek(player);
        return new
        {
            rehearsalInfo = new
            {
                assetInfo = new
                {
                    yearweek = week.Number,
                    play_count = done.Songs.Count,
                    reward_yn = done.Songs.Count > 0 ? "Y" : "N",
                },
                recordInfo = week.RehearsalSongs(player.Server.World)
                    .Select(
                        (song, i) =>
                        {
                            var played = done.Songs.GetValueOrDefault(i + 1);
                            return new
                            {
                                yearweek = week.Number,
                                sequence = i + 1,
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
        player.Own(deck);
        var (week, done) = OfThisWeek(player);
        if (
            week.RehearsalSongs(player.Server.World).ElementAtOrDefault(sequence - 1) is not { } song
            || done.Songs.ContainsKey(sequence)
            || !Contests.Difficulties.Contains(difficulty)
        )
            throw Refusal.Impossible("There is nothing to rehearse.");
        var chart = player.Server.World.Chart(song.SongId, difficulty);
        return new
        {
            pattern_url = new[] { QuickPlayCommands.AddressOf(player, chart) },
            game_token = player.OpenPlay(StageSubModeType.GhostPvp_Rehearsal, sequence, chart).Token,
        };
    }

    /// <summary>Once its week is over, a rehearsal counts no more.</summary>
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
                var chart = player.Server.World.Chart(play.SongId, play.Difficulty);
                var stars = outcome.Check(player, chart);
                player.Record(chart, outcome, stars, log);
                var (week, done) = OfThisWeek(player);
                bool counts = week.RehearsalSongs(player.Server.World)[sequence - 1].SongId == play.SongId;
                bool isFirst = counts && done.Songs.Count == 0;
                if (counts)
                {
                    done.Songs[sequence] = new(difficulty, outcome.Tally.Score);
                    player.Put(done);
                }
                if (isFirst)
                    player.Earn(RewardType.RT_PEAK_POINT, 0, PeakPoints);
                return new
                {
                    status = counts,
                    rewardYN = isFirst ? "Y" : "N",
                    peak_point = isFirst ? PeakPoints : 0,
                };
            }
        );

    [Command("rehearsal.rehearsalResultFail")]
    static object RehearsalResultFail(Player player, int sequence, string token) =>
        new
        {
            status = player.LeavePlay(
                token,
                play => (play.Kind, play.Sequence) == (StageSubModeType.GhostPvp_Rehearsal, sequence)
            ),
        };

    static (ContestWeek Week, Rehearsal Done) OfThisWeek(Player player)
    {
        var week = ContestWeek.At(player.Now);
        return (
            week,
            player.Find<Rehearsal>(0) is { } done && done.Week == week.Number ? done : new() { Week = week.Number }
        );
    }
}
