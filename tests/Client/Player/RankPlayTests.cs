using Velmora.Data;
using static Velmora.Tests.PlayerWorld;

namespace Velmora.Tests;

public sealed class RankPlayTests : IDisposable
{
    const string Badge = "GP_RANKMODE_NEW";
    const int Week = 202_619;

    readonly PlayerWorld world = new();
    readonly OpenMenu menu = new();
    readonly VLURankPlayManager rank = new();

    public RankPlayTests() =>
        rank.Initialize(
            PlayerWorld.Tables.ConfigManager,
            PlayerWorld.Tables.SongManager,
            PlayerWorld.Tables.SongManager,
            menu
        );

    public void Dispose() => world.Dispose();

    void Begin(int day, StageDifficulty difficulty = StageDifficulty.SD_EASY) =>
        rank.ApplyRankStatus(
            new()
            {
                YearWeek = Week,
                Day = day,
                Difficulty = difficulty,
                RemainTime = 100,
                SongList =
                [
                    new()
                    {
                        Sequence = 3,
                        SongId = 3,
                        Score = 500,
                        ClearType = 1,
                    },
                    new() { Sequence = 1, SongId = 1 },
                    new()
                    {
                        Sequence = 2,
                        SongId = 9999,
                        Score = 70,
                    },
                ],
            }
        );

    [Fact]
    public void The_song_of_the_day_is_cheaper()
    {
        Assert.Empty(rank.GetSequenceList());
        Begin(day: 3);
        Assert.Equal([1, 2, 3], rank.GetSequenceList());
        Assert.Equal(
            [(2, false, false), (2, true, false), (1, true, true)],
            rank.GetSequenceList()
                .Select(day => rank.GetStage(day)!)
                .Select(static stage => (stage.RequiredTicketCount, stage.IsCleared, stage.IsAutoplayEnabled))
        );
        Assert.Equal(570, rank.GetTotalScore());
    }

    [Fact]
    public void A_week_without_a_difficulty_shows_the_one_that_is_looked_at()
    {
        Begin(day: 1, StageDifficulty.SD_NONE);
        Assert.Null(rank.GetStageBase(1)!.CurrentPattern);
        rank.SelectDifficulty(StageDifficulty.SD_HARD);
        Assert.Equal(
            (StageDifficulty.SD_HARD, StageDifficulty.SD_NONE),
            (rank.GetStageBase(1)!.Difficulty, rank.GetDifficulty())
        );
        rank.KeepDifficulty();
        Assert.Equal(StageDifficulty.SD_HARD, rank.GetDifficulty());
    }

    [Fact]
    public void A_play_raises_the_record_of_its_day_alone()
    {
        Begin(day: 3);
        rank.UpdateStageRecord(new RankStageRecord(900, 2) { Sequence = 1 }, calculateClearCount: true);
        rank.UpdateStageRecord(new RankStageRecord(900, 2) { Sequence = 6 }, calculateClearCount: true);
        Assert.Equal(
            (900, 500, 1470),
            (rank.GetStageRecord(1)!.Score, rank.GetStageRecord(3)!.Score, rank.GetTotalScore())
        );
        Assert.Throws<InvalidOperationException>(() =>
            rank.UpdateStageRecord(new QuickStageRecord(), calculateClearCount: true)
        );
    }

    [Fact]
    public void The_first_place_counts_as_a_better_one_and_other_weeks_say_nothing()
    {
        Begin(day: 1);
        var first = new RankUpProcessor(rank);
        rank.ApplyMyRank(
            new()
            {
                YearWeek = Week,
                Difficulty = StageDifficulty.SD_EASY,
                Ranking = 57,
                Total = 80,
            }
        ); // comes in the same answer
        first.Process(57);
        Assert.Equal(new(int.MaxValue, 57), first.Result);
        var next = new RankUpProcessor(rank);
        next.Process(60);
        Assert.Equal(new(57, 60), next.Result);

        rank.ApplyMyRank(
            new()
            {
                YearWeek = Week - 1,
                Difficulty = StageDifficulty.SD_EASY,
                Ranking = 1,
                Total = 1,
            }
        );
        rank.ApplyMyRank(
            new()
            {
                YearWeek = Week,
                Difficulty = StageDifficulty.SD_HARD,
                Ranking = 1,
                Total = 1,
            }
        );
        Assert.Equal((60, 80), (rank.GetCurrentRank(), rank.GetTotalCount()));
        rank.ApplyMyRank(
            new()
            {
                YearWeek = Week,
                Difficulty = StageDifficulty.SD_EASY,
                Ranking = 5,
                Total = 81,
            }
        );
        Assert.Equal((5, 81), (rank.GetCurrentRank(), rank.GetTotalCount()));
    }

    [Fact]
    public void Each_day_lights_the_badge_but_the_last()
    {
        Begin(day: 5);
        Assert.True(IsLit(Badge));
        rank.ApplyRankTickerHolder();
        rank.EvaluateRankPlayTicker();
        Assert.False(IsLit(Badge));

        var told = 0;
        rank.SetRemainTimeOverListener(() => told++);
        world.Pass(101);
        world.Pass(2);
        Assert.Equal((6, 1, true), (rank.GetCurrentDay(), told, IsLit(Badge)));

        Begin(day: 7);
        Assert.False(IsLit(Badge));
        world.Pass(101);
        world.Pass(2);
        Assert.Equal((7, 2, false), (rank.GetCurrentDay(), told, IsLit(Badge)));
    }
}
