/*
 * Tests the weekly rank mode directly on a VLURankPlayManager, without a server. StartWeek plays
 * the server's part: it applies a status with three songs, and the tests then check stages,
 * scores, ranks and the badge. The manager gets its tables from the sample data, and the fixture
 * supplies the clock that ends a day.
 */
using Velmora.Data;
using static Velmora.Tests.PlayerFixture;

namespace Velmora.Tests;

public sealed class RankPlayTests : IDisposable
{
    const string Badge = "GP_RANKMODE_NEW";
    const int Week = 202_619;

    readonly PlayerFixture fixture = new();
    readonly TestMenuContents menu = new();
    readonly VLURankPlayManager rank = new();

    public RankPlayTests() =>
        rank.Initialize(
            PlayerFixture.Tables.ConfigManager,
            PlayerFixture.Tables.SongManager,
            PlayerFixture.Tables.SongManager,
            menu
        );

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// The songs are out of order and have different states: 3 is played with ClearType 1, 1 is
    /// unplayed, and 2 has a score but no ClearType. The scores add up to 500 + 0 + 70 = 570, and
    /// the day ends after 100 seconds.
    /// </summary>
    void StartWeek(int day, StageDifficulty difficulty = StageDifficulty.SD_EASY) =>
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
        StartWeek(day: 3);
        Assert.Equal([1, 2, 3], rank.GetSequenceList());
        // Day 3 is today and costs one ticket instead of two. Sequence 2 counts as cleared with
        // its score of 70, but without a ClearType it has no autoplay.
        Assert.Equal(
            [(2, false, false), (2, true, false), (1, true, true)],
            rank.GetSequenceList()
                .Select(day => rank.GetStage(day)!)
                .Select(static stage => (stage.RequiredTicketCount, stage.IsCleared, stage.IsAutoplayEnabled))
        );
        Assert.Equal(570, rank.GetTotalScore());
    }

    [Fact]
    public void A_week_without_a_difficulty_shows_the_selected_one()
    {
        StartWeek(day: 1, StageDifficulty.SD_NONE);
        Assert.Null(rank.GetStageBase(1)!.CurrentPattern);
        // The selection changes the stages at once, but GetDifficulty stays SD_NONE until
        // LockDifficulty.
        rank.SelectDifficulty(StageDifficulty.SD_HARD);
        Assert.Equal(
            (StageDifficulty.SD_HARD, StageDifficulty.SD_NONE),
            (rank.GetStageBase(1)!.Difficulty, rank.GetDifficulty())
        );
        rank.LockDifficulty();
        Assert.Equal(StageDifficulty.SD_HARD, rank.GetDifficulty());
    }

    [Fact]
    public void A_play_updates_only_the_record_of_its_day()
    {
        StartWeek(day: 3);
        rank.UpdateStageRecord(new RankStageRecord(900, 2) { Sequence = 1 }, calculateClearCount: true);
        // Sequence 6 isn't part of the week, so this record is dropped without an exception. The
        // total becomes 900 + 500 + 70 = 1470.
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
    public void The_first_rank_is_an_improvement_and_ranks_of_other_weeks_are_ignored()
    {
        StartWeek(day: 1);
        // The processor has to be created before the new rank is applied, because it keeps the old
        // rank from then. Without a rank this is int.MaxValue, so 57 counts as better.
        var first = new RankUpProcessor(rank);
        // The reply to a play also contains the new rank, which is applied first.
        rank.ApplyMyRank(
            new()
            {
                YearWeek = Week,
                Difficulty = StageDifficulty.SD_EASY,
                Ranking = 57,
                Total = 80,
            }
        );
        first.Process(57);
        Assert.Equal(new(int.MaxValue, 57), first.Result);
        var next = new RankUpProcessor(rank);
        // Process also stores the rank in the manager: GetCurrentRank returns 60 below although no
        // reply contained it, while the total stays 80.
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
    public void Each_day_except_the_last_one_shows_the_badge()
    {
        StartWeek(day: 5);
        Assert.True(IsBadgeVisible(Badge));
        rank.ApplyRankTickerHolder();
        rank.EvaluateRankPlayTicker();
        Assert.False(IsBadgeVisible(Badge));

        var dayEndCount = 0;
        rank.SetRemainTimeOverListener(() => dayEndCount++);
        // Together 103 seconds, more than the RemainTime of 100, so the day changes from 5 to 6
        // and the badge returns.
        fixture.Advance(101);
        fixture.Advance(2);
        Assert.Equal((6, 1, true), (rank.GetCurrentDay(), dayEndCount, IsBadgeVisible(Badge)));

        // The listener stays registered and is called again, but day 7 is the last, so the day
        // doesn't advance and no badge appears.
        StartWeek(day: 7);
        Assert.False(IsBadgeVisible(Badge));
        fixture.Advance(101);
        fixture.Advance(2);
        Assert.Equal((7, 2, false), (rank.GetCurrentDay(), dayEndCount, IsBadgeVisible(Badge)));
    }
}
