/*
 * Tests how VLUQuestManager handles the missions of events: CheckQuest adds a condition to the
 * matching missions and returns the ones that it completes, and EvaluateTicker updates the badges
 * that InitTickerMarigo has created. Some tests supply handmade Event records through
 * MissionEvents, others apply server replies to the event manager of the fixture and so cover the
 * way from the reply to the badge. The events have to be known before InitTickerMarigo, because
 * the nodes of the badges have the event ID in their names. The nodes are looked up in the shared
 * TickerManager.Instance.
 */
using Velmora.Data;
using static Velmora.Data.GoalType;

namespace Velmora.Tests;

public sealed class EventMissionTests : IDisposable
{
    readonly PlayerFixture fixture = new();

    VLUQuestManager Missions => fixture.Player.QuestManager;

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// A minimal event whose days and dice can be changed after Run, to see how the badges react to
    /// the next evaluation. Without settings it has nothing to claim.
    /// </summary>
    sealed record Event(PlayEventType EventType, params PlayEventStruct[] Steps) : IMissionEvent
    {
        public int EventId { get; init; } = 12;
        public IReadOnlyList<PlayEventStruct> Missions => Steps;
        /// <summary>
        /// Contains one record for each mission, with the same detail ID, created once together
        /// with the event.
        /// </summary>
        public IReadOnlyList<PlayEventRecordStruct> MissonRecordList { get; } =
        [.. Steps.Select(static step => new PlayEventRecordStruct { EventDetailId = step.EventDetailId })];
        public IReadOnlyList<int> DaysToClaim { get; set; } = [];
        public int GetCompleteCount { get; set; }
        public int GetDiceCount { get; set; }
        public int RemainDiceCount { get; set; }
    }

    /// <summary>
    /// The reward is indirect unless stated otherwise, so a completed mission waits for the player
    /// to claim it and counts for the badge.
    /// </summary>
    static PlayEventStruct CreateMission(
        int id,
        GoalType goal,
        int count,
        RewardMethodType reward = RewardMethodType.INDIRECT,
        GoalSubType subType = default
    ) =>
        new()
        {
            EventId = 12,
            EventDetailId = id,
            GoalType = goal,
            GoalCount = count,
            RewardMethod = reward,
            GoalSubType = subType,
        };

    void Run(params IMissionEvent[] events)
    {
        // The manager gets a function that returns the same objects each time, so changes made by
        // a test are visible to it without another Run.
        Missions.MissionEvents = () => events;
        Missions.InitTickerMarigo();
        Missions.InitTickerMarigo(); // Replaces the badges that the first call has created.
        Missions.EvaluateTicker();
    }

    [Fact]
    public void Scores_add_up_and_completed_missions_count_for_their_own_event()
    {
        // With this subtype the points of several songs are added up.
        var score = CreateMission(1, GT_CLEAR_QUICK, 100_000, subType: GoalSubType.GST_SCORE_ACCUM);
        // Its goal is one completed mission of the event, so completing the score mission
        // completes this one too.
        var all = CreateMission(2, GT_MG_ACHIEVE_COUNT, 1, RewardMethodType.DIRECT);
        var other = new Event(PlayEventType.PUZZLE, CreateMission(3, GT_MG_ACHIEVE_COUNT, 1)) { EventId = 13 };
        Run(new Event(PlayEventType.MARIGO, score, all), other);

        // Plays a song with the given points and returns the texts of the missions completed by
        // it.
        string[] Play(int points) =>
            [
                .. Missions
                    .CheckQuest(
                        new QuestCondition(GT_CLEAR_QUICK, SubType: GoalSubType.GST_SCORE_ACCUM, GoalValue: points)
                    )!
                    .Select(static row => row.Content),
            ];
        Assert.Empty(Play(60_000));
        // 60,000 and 50,000 points pass the goal of 100,000. Both missions are completed by the
        // same call, and the one that counts missions is listed first.
        Assert.Equal(["Finish 1 event missions", "Score 100,000 points in quick play altogether"], Play(50_000));
        // The count is not limited to the goal. The direct mission has its status at once, and the
        // mission of the other event has not moved.
        Assert.Equal((110_000, true, 0), (score.CurrentGoalCount, all.Status, other.Steps[0].CurrentGoalCount));

        // Only the score mission counts, because the direct one is already finished. Setting the
        // status below has the effect of claiming the reward.
        Assert.Equal(1, TickerManager.Instance.FindNode("MARIGO_NODE_12").CalculateIncrmTickerCount());
        score.Status = true;
        Missions.EvaluateTicker();
        Assert.False(PlayerFixture.IsBadgeVisible(DefineTicker.MARIGO_NEW));
    }

    [Fact]
    public void Attendance_days_and_board_games_have_badges()
    {
        var days = new Event(PlayEventType.ATTEND) { DaysToClaim = [1, 3] };
        // The badge shows 3: two of the four dice, because only two throws remain, and one
        // completed lap.
        var board = new Event(PlayEventType.MARBLE)
        {
            EventId = 14,
            GetDiceCount = 4,
            RemainDiceCount = 2,
            GetCompleteCount = 1,
        };
        Run(days, board);
        Assert.Equal(
            (2, 3),
            (
                TickerManager.Instance.FindNode("ATTEND_MISSION_NEW_12").CalculateIncrmTickerCount(),
                TickerManager.Instance.FindNode("MARIGO_NODE_14").CalculateIncrmTickerCount()
            )
        );
        days.DaysToClaim = [];
        // Two throws still remain, but without dice they no longer count.
        board.GetDiceCount = 0;
        board.GetCompleteCount = 0;
        Missions.EvaluateTicker();
        Assert.False(PlayerFixture.IsBadgeVisible(DefineTicker.MAIN_INGAMEEVENT_NEW));
    }

    /// <summary>The server sends an event and the player's progress. Then the player casts stars.</summary>
    [Theory]
    [InlineData(PlayEventType.MARIGO)]
    [InlineData(PlayEventType.PUZZLE)]
    public void Missions_continue_from_the_progress_that_the_server_has_sent(PlayEventType type)
    {
        var cast = CreateMission(1, GT_GACHA, 3);
        var tomorrow = CreateMission(2, GT_GACHA, 1);
        // A date far in the future, so this mission must not count yet, although it has the same
        // goal.
        tomorrow.tmpDay = "20990101";
        // The wide range of dates keeps the event open at any time at which the test runs.
        fixture.Player.EventManager.ApplyHalvexPlayEvent(
            new()
            {
                PlayEventList =
                [
                    new()
                    {
                        EventId = 12,
                        EventType = type,
                        StartDate = new(2000, 1, 1),
                        EndDate = DateTime.MaxValue,
                        ExposeDate = DateTime.MaxValue,
                        PlayEventList = [cast, tomorrow],
                    },
                ],
            }
        );
        Missions.InitTickerMarigo();
        // The progress refers to missions by their IDs, so the event has to be applied first. The
        // count is written into the same mission object that the test has passed in.
        fixture.Player.EventManager.ApplyHalvexPlayEventRecord(
            new()
            {
                PlayEventRecordList =
                [
                    new()
                    {
                        EventId = 12,
                        EventDetailId = 1,
                        Count = 1,
                    },
                    new() { EventId = 12, EventDetailId = 2 },
                ],
            }
        );

        Assert.Equal(1, cast.CurrentGoalCount);
        // Casting continues from 1: the first cast gives 2 of 3 and completes nothing, the second
        // reaches the goal.
        Assert.Empty(Missions.CheckQuest(new QuestCondition(GT_GACHA))!);
        Assert.Single(Missions.CheckQuest(new QuestCondition(GT_GACHA))!);
        Assert.Equal((3, 0), (cast.CurrentGoalCount, tomorrow.CurrentGoalCount));
        // The badge appears without a call of EvaluateTicker in this test.
        Assert.True(PlayerFixture.IsBadgeVisible(DefineTicker.MARIGO_NEW));
    }

    /// <summary>
    /// The badge counts days whose reward has not been received, and only those dice that can still be thrown today.
    /// </summary>
    [Fact]
    public void Badges_count_unclaimed_days_and_available_dice()
    {
        var events = fixture.Player.EventManager;
        // Day 1 is claimed, and day 3 lies beyond the current count of 2 although its status is
        // Earned. That leaves day 2 for the badge.
        events.ApplyHalvexAttendanceEvent(
            new()
            {
                EventId = 12,
                DayList =
                [
                    new()
                    {
                        Day = 1,
                        CurrentCount = 2,
                        Status = RewardStatus.Claimed,
                    },
                    new()
                    {
                        Day = 2,
                        CurrentCount = 2,
                        Status = RewardStatus.Earned,
                    },
                    new()
                    {
                        Day = 3,
                        CurrentCount = 2,
                        Status = RewardStatus.Earned,
                    },
                ],
            }
        );
        // Day 1 has reached its goal of 60 and counts. Day 2 is still open.
        events.ApplyHalvexChargeEvent(
            new()
            {
                EventId = 13,
                DayList =
                [
                    new()
                    {
                        Day = 1,
                        CurrentCount = 60,
                        GoalCount = 60,
                        Status = RewardStatus.Earned,
                    },
                    new()
                    {
                        Day = 2,
                        GoalCount = 60,
                        Status = RewardStatus.Open,
                    },
                ],
            }
        );
        events.ApplyMarbleEvent(new() { EventId = 14 });
        // Four dice are in stock, but 8 of the 10 daily throws are used up, so the badge shows 2.
        events.ApplyEventMarble(
            14,
            new()
            {
                PointCurr = 4,
                PointToday = 8,
                CompleteCount = 1,
            }
        );
        Missions.InitTickerMarigo();
        Missions.EvaluateTicker();
        Assert.Equal(
            (1, 1, 2, 1),
            (
                GetBadgeCount("ATTEND_MISSION_NEW_12"),
                GetBadgeCount("CHARGE_MISSION_NEW_13"),
                GetBadgeCount("MARBLE_MARBLE_DICE_COUNT_NEW_14"),
                GetBadgeCount("MARBLE_MARBLE_COMPLETE_COUNT_NEW_14")
            )
        );

        // Claiming day 2 and the charge reward leaves nothing to count. Day 3 still does not
        // appear.
        events.ApplyAttandanceReward(12, 2);
        events.ApplyChargeReward(13, 1);
        Missions.EvaluateTicker();
        Assert.Equal((0, 0), (GetBadgeCount("ATTEND_MISSION_NEW_12"), GetBadgeCount("CHARGE_MISSION_NEW_13")));

        static int GetBadgeCount(string badge) => TickerManager.Instance.FindNode(badge).CalculateIncrmTickerCount();
    }
}
