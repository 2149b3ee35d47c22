using Orrik.Foundation;
using Velmora.Data;
using static Velmora.Tests.PlayerFixture;

namespace Velmora.Tests;

public sealed class PlayEventTests : IDisposable
{
    const GoalType Points = GoalType.GT_EVENT_POINT_TOTAL;
    const GoalType Plays = GoalType.GT_EVENT_COUNT_TOTAL;

    readonly PlayerFixture fixture = new();
    readonly VLUEventManager events = new();
    readonly DateTime now = ServerTimeHelper.GetTime();

    public PlayEventTests() => events.Initialize(new TestMenuContents());

    public void Dispose() => fixture.Dispose();

    EventList CreateEvent(int id, PlayEventType type = PlayEventType.INGAME) =>
        new()
        {
            EventId = id,
            EventType = type,
            StartDate = now.AddHours(-1),
            EndDate = now.AddHours(1),
            ExposeDate = now.AddHours(2),
            PlayEventList =
            [
                CreateStep(1, Points, 100),
                CreateStep(2, Points, 200),
                CreateStep(3, Plays, 20),
                CreateStep(4, Plays, 30),
            ],
        };

    static PlayEventStruct CreateStep(int id, GoalType goal, int count) =>
        new()
        {
            EventDetailId = id,
            GoalType = goal,
            GoalCount = count,
        };

    void Receive(params EventList[] list) => events.ApplyHalvexPlayEvent(new() { PlayEventList = [.. list] });

    void SetProgress(int id, int points, int plays) =>
        events.ApplyHalvexPlayEventRecord(
            new()
            {
                PlayEventRecordList =
                [
                    new()
                    {
                        EventId = id,
                        GoalType = Points,
                        Count = points,
                    },
                    new()
                    {
                        EventId = id,
                        GoalType = Plays,
                        Count = plays,
                    },
                ],
            }
        );

    [Fact]
    public void A_new_event_shows_a_badge_until_the_player_has_seen_it()
    {
        Receive(CreateEvent(12), CreateEvent(15));
        events.ApplyEventIdHolder();
        Assert.False(IsBadgeVisible(DefineTicker.MAIN_INGAMEEVENT_NEW));
        Receive(CreateEvent(12), CreateEvent(15), CreateEvent(18));
        Assert.True(IsBadgeVisible(DefineTicker.MAIN_INGAMEEVENT_NEW));
        events.ApplyEventIdHolder();
        Assert.False(IsBadgeVisible(DefineTicker.MAIN_INGAMEEVENT_NEW));
    }

    [Fact]
    public void An_unclaimed_reward_shows_a_badge()
    {
        Receive(CreateEvent(12));
        events.ApplyEventIdHolder();
        SetProgress(12, 0, 30);
        events.ApplyHalvexPlayEventRewardReceived(12, 3);
        Assert.True(IsBadgeVisible(DefineTicker.MAIN_PLAYEVENT_NEW));
        events.ApplyHalvexPlayEventRewardReceived(12, 4);
        Assert.False(IsBadgeVisible(DefineTicker.MAIN_PLAYEVENT_NEW));
        // All steps are completed, so the last one is returned.
        Assert.Equal(4, events.GetNextStep(Plays)!.EventDetailId);
    }

    [Fact]
    public void A_reward_of_a_past_event_shows_no_badge()
    {
        Receive(CreateEvent(12));
        SetProgress(12, 0, 30);
        Assert.True(IsBadgeVisible(DefineTicker.MAIN_PLAYEVENT_NEW));
        Receive(CreateEvent(18));
        Assert.False(IsBadgeVisible(DefineTicker.MAIN_PLAYEVENT_NEW));
    }

    [Theory]
    [InlineData(50, 150, 1, 2)]
    [InlineData(150, 150, 2, null)]
    [InlineData(150, 250, 2, null)]
    [InlineData(250, 300, null, null)]
    public void The_result_of_a_play_contains_the_progress_to_the_next_step(
        int before,
        int after,
        int? stepBefore,
        int? stepAfter
    )
    {
        Receive(CreateEvent(12));
        SetProgress(12, before, 1);
        var result = events.ExportPlayEventStatus();
        SetProgress(12, after, 2);
        events.SetStatusPlayEventAfterValues(result);
        var play = Assert.Single(result!);
        Assert.Equal((after - before, 1, 2), (play.EarnedPoint, play.BeforeTotalCount, play.AfterTotalCount));
        Assert.Equal((stepBefore, stepAfter), (play.BeforeNextStep?.EventDetailId, play.AfterNextStep?.EventDetailId));
    }

    [Fact]
    public void Events_stay_visible_for_some_time_after_their_end()
    {
        Receive(CreateEvent(12));
        Assert.Equal((PlayEventType.INGAME, 12), (events.OpenPlayEventType(), events.GetCurrentPlayEventId()));
        fixture.Advance(1.5 * 3600);
        Assert.Equal(
            (PlayEventType.NONE, 0, true, 1),
            (
                events.OpenPlayEventType(),
                events.GetCurrentPlayEventId(),
                events.CanExposePlayEvent(PlayEventType.NONE),
                events.GetEventList().Count
            )
        );
        Assert.Null(events.ExportPlayEventStatus());
        fixture.Advance(3600);
        Assert.Empty(events.GetEventList());
        Assert.Empty(events.GetCurrentPlayEventList(GoalType.MAX_GOAL_TYPE));
    }

    [Fact]
    public void Events_of_other_types_are_added_to_the_list()
    {
        Receive(CreateEvent(12), CreateEvent(13));
        // These values exist only if a single event is running.
        Assert.Equal((default, 0), (events.GetPlayEventEndDate(), events.GetCurrentPlayEventPoint(Points)));
        for (int i = 0; i < 2; i++)
            events.ApplyMarbleEvent(
                new()
                {
                    EventId = 20,
                    StartDate = now.AddHours(-1),
                    EndDate = now.AddHours(1),
                    ExposeDate = now.AddHours(1),
                }
            );
        Assert.Equal([12, 13, 20], events.GetEventList().Select(static entry => entry.EventId));
        Assert.True(events.IsOpenPlayEvent(PlayEventType.MARBLE));
        events.ApplyHalvexPlayEvent(new());
        Assert.Empty(events.GetEventList());
    }

    [Fact]
    public void The_purchases_of_a_day_add_up_to_its_goal()
    {
        events.ApplyHalvexChargeEvent(
            new()
            {
                EventId = 30,
                DayList =
                [
                    new()
                    {
                        Day = 1,
                        UserDay = -1,
                        Status = RewardStatus.Open,
                        GoalCount = 10,
                    },
                ],
            }
        );
        events.CheckChargeMission(6, 6);
        Assert.Empty(fixture.UI.Shown);
        events.CheckChargeMission(6, 6);
        Assert.Equal([$"Mission done!: {"HX_EVENT_CHARGE_DAY".UiLocalize(1)}"], fixture.UI.Shown);
        events.ApplyChargeReward(30, 1);
        Assert.Equal(RewardStatus.Claimed, events.GetEvent(30)!.Payment!.DayList![0].Status);
    }

    [Theory]
    [InlineData(PlayEventType.TRADE, 2, 0, "1 for 2")]
    [InlineData(PlayEventType.TRADE, 2, 3, "1 for 2 by mail")]
    [InlineData(PlayEventType.TRADE, 9, 3, null)]
    [InlineData(PlayEventType.PUZZLE, 9, 3, "1 for 2 by mail")]
    public void Items_can_be_exchanged_in_events(PlayEventType type, int trade, int limit, string? expected)
    {
        Receive(CreateEvent(12, type));
        events.ApplyHalvexTradeEventInfo(
            new()
            {
                tradeList =
                [
                    new()
                    {
                        EvnetId = 12,
                        tradeList =
                        [
                            new()
                            {
                                TradeId = 2,
                                limitCount = limit,
                                fromItem = [new(RewardType.RT_ITEM, 1, 1)],
                                toItem = [new(RewardType.RT_ITEM, 2, 1)],
                            },
                        ],
                    },
                    new() { EvnetId = 99 },
                ],
            }
        );
        string? traded = null;
        events.ApplyHalvexTrade(
            12,
            trade,
            (given, received, byMail) => traded = $"{given.Id} for {received.Id}{(byMail ? " by mail" : "")}"
        );
        Assert.Equal(expected, traded);
    }

    [Fact]
    public void A_piece_of_a_puzzle_can_be_opened_only_once()
    {
        Receive(CreateEvent(12, PlayEventType.PUZZLE));
        events.ApplyHalvexEventPuzzleInfo(new() { PuzzleList = [new() { EventId = 12, PuzzleData = "1,0,0" }] });
        Assert.Equal(
            [true, false, false, false],
            [Open(2, "1,1,0"), Open(2, "1,1,0"), Open(0, "1,1,1"), Open(4, "1,1,1")]
        );
        Assert.Equal("110", events.GetEvent(12)!.PuzzleData);

        bool Open(int piece, string state) => events.ApplyHalvexEventPuzzleInfo(12, piece, state);
    }

    [Fact]
    public void A_lap_of_the_board_is_completed_on_its_first_cell()
    {
        events.ApplyMarbleEvent(new() { EventId = 20 });
        events.ApplyEventMarble(20, new() { Position = 6, PointCurr = 1 });
        foreach (int cell in (int[])[1, 1])
            events.ApplyEventMarbleRoll(20, new() { RewardSeauence = cell });
        var board = events.GetEvent(20)!.Marble!;
        Assert.Equal((1, 0, 2), (board.CompleteCount, board.PointCurr, board.PointToday));
        for (int i = 0; i < 2; i++)
            events.DecreaseMarbleCompleteCount(20);
        Assert.Equal(0, board.CompleteCount);
    }

    [Fact]
    public void The_popup_opens_only_if_there_is_an_event_to_show()
    {
        int closedCount = 0;
        Assert.False(PlayEventPopupOpenProcessor.Open(events, 0, () => closedCount++));
        Assert.Equal(0, closedCount);
        fixture.UI.Accept();
        Assert.Equal(1, closedCount);
        Receive(CreateEvent(12));
        Assert.True(PlayEventPopupOpenProcessor.Open(events, 12));
        Assert.Equal("HalvexEventPopup", fixture.UI.Shown[^1]);
    }
}
