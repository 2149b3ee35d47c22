using Velmora.Data;
using static Velmora.Data.PlayEventType;
using static Velmora.MissionEventBadge;

namespace Velmora;

// The missions of events. The server sends them, so no table has them.
partial class VLUQuestManager
{
    /// <summary>The events that there are; none until somebody knows them.</summary>
    public Func<IReadOnlyList<IMissionEvent>> MissionEvents { get; set; } = static () => [];

    /// <summary>Makes the badges of the events anew.</summary>
    public void InitTickerMarigo()
    {
        Node(DefineTicker.MARIGO_NEW).ClearNodes();
        foreach (var missionEvent in MissionEvents())
        {
            if (missionEvent.EventType is MARIGO or PUZZLE)
            {
                var node = AddEventNode(missionEvent);
                foreach (
                    var (badge, type) in ((MissionEventBadge, MarigoMissionType)[])
                        [(MISSION, MarigoMissionType.DAY), (BONUS, MarigoMissionType.BONUS)]
                )
                    node.AddChildNode(TickerNode.NodeType.Terminal, missionEvent.GetTickerName(badge))
                        .SetTerminalEvaluator(
                            (string key) =>
                                missionEvent.Missions.Any(mission =>
                                    mission.MgMissionType == type
                                    && Key(missionEvent, mission.EventDetailId) == key
                                    && mission is { Status: false, RewardMethod: RewardMethodType.INDIRECT }
                                    && mission.CurrentGoalCount >= mission.GoalCount
                                )
                        );
            }
            else if (missionEvent.EventType is CHARGE or ATTEND)
                AddEventNode(missionEvent)
                    .AddChildNode(TickerNode.NodeType.Terminal, missionEvent.GetTickerName(MISSION))
                    .SetTerminalEvaluator(
                        (string key) => missionEvent.DaysToClaim.Any(day => Key(missionEvent, day) == key)
                    );
        }
        UpdateMableTicker();
    }

    /// <summary>Adds the badges of boards that have none yet.</summary>
    public void UpdateMableTicker()
    {
        foreach (var board in MissionEvents().Where(static missionEvent => missionEvent.EventType == MARBLE))
        {
            if (Node(DefineTicker.MARIGO_NEW).GetChildNode(board.GetTickerName(NODE)) != null)
                continue;
            var node = AddEventNode(board);
            node.AddChildNode(TickerNode.NodeType.Counter, board.GetTickerName(MARBLE_COMPLETE_COUNT));
            node.AddChildNode(TickerNode.NodeType.Counter, board.GetTickerName(MARBLE_DICE_COUNT));
            EvaluateBoard(board);
        }
    }

    void EvaluateEventBadges()
    {
        foreach (var missionEvent in MissionEvents())
        {
            if (missionEvent.EventType == MARBLE)
                EvaluateBoard(missionEvent);
            else if (missionEvent.EventType is MARIGO or PUZZLE)
                foreach (var badge in (MissionEventBadge[])[MISSION, BONUS])
                    EventNode(missionEvent, badge)
                        ?.Evaluate(
                            missionEvent.Missions.Select(mission => new EventTerminal(
                                Key(missionEvent, mission.EventDetailId)
                            ))
                        );
            else if (missionEvent.EventType is CHARGE or ATTEND)
                EventNode(missionEvent, MISSION)
                    ?.Evaluate(missionEvent.DaysToClaim.Select(day => new EventTerminal(Key(missionEvent, day))));
        }
        Node(DefineTicker.MAIN_INGAMEEVENT_NEW).UpdateNodeTicker();
    }

    /// <param name="eventId">0 for all events.</param>
    void CheckEvents(QuestCondition deed, List<QuestBase> completed, int eventId = 0)
    {
        foreach (var missionEvent in MissionEvents())
        {
            if (
                missionEvent.EventType is not (MARIGO or MARIGO2 or PUZZLE or TRADE or CHARGE or ATTEND)
                || (eventId != 0 && eventId != missionEvent.EventId)
            )
                continue;
            foreach (var known in missionEvent.MissonRecordList)
            {
                if (
                    missionEvent.Missions.FirstOrDefault(step => step.EventDetailId == known.EventDetailId)
                    is not { } step
                )
                    continue;
                var mission = new MarigoEventMission(new(step));
                if (!mission.Goal.MatchedQuest(deed))
                    continue;
                var record = new UserAchievementRecord(mission.Id, known.Count);
                known.Count = step.CurrentGoalCount = record.Count = mission.Goal.CountForPlayEvent(known.Count, deed);
                if (!Completes(deed, mission, record))
                    continue;

                if (deed.GoalType != GoalType.GT_MG_ACHIEVE_COUNT)
                    CheckEvents(Deeds.CompleteEventMission, completed, missionEvent.EventId);
                if (step.RewardMethod == RewardMethodType.DIRECT)
                    step.Status = true;
                Complete(mission, completed);
                ShowToast("DAILYMISSION_TOAST_TITLE", mission);
            }
        }
    }

    sealed record EventTerminal(string TickerKey) : ITickerTerminal;

    /// <summary>Such as "MarigoMission$12$3", for a mission or a day.</summary>
    static string Key(IMissionEvent missionEvent, int id) => $"{QuestType.MarigoMission}${missionEvent.EventId}${id}";

    static TickerNode AddEventNode(IMissionEvent missionEvent) =>
        Node(DefineTicker.MARIGO_NEW).AddChildNode(TickerNode.NodeType.Terminal, missionEvent.GetTickerName(NODE));

    static TickerNode? EventNode(IMissionEvent missionEvent, MissionEventBadge badge) =>
        Node(DefineTicker.MARIGO_NEW)
            .GetChildNode(missionEvent.GetTickerName(NODE))
            ?.GetChildNode(missionEvent.GetTickerName(badge));

    static void EvaluateBoard(IMissionEvent board)
    {
        EventNode(board, MARBLE_COMPLETE_COUNT)?.SetTerminalCount(board.GetCompleteCount);
        EventNode(board, MARBLE_DICE_COUNT)?.SetTerminalCount(Math.Min(board.GetDiceCount, board.RemainDiceCount));
    }
}
