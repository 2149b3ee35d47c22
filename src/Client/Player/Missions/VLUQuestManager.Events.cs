/*
 * Counts actions for the missions of events and keeps the badges below MARIGO_NEW. The events come
 * from the MissionEvents delegate, which is called anew for each pass. InitTickerMarigo builds the
 * nodes and their evaluators, UpdateMableTicker adds those of board games, and EvaluateEventBadges
 * later finds the nodes again by the names from GetTickerName. CheckEvents writes new counts into
 * the missions that the evaluators read, so the nodes need not be rebuilt after progress.
 */
using Velmora.Data;
using static Velmora.Data.PlayEventType;
using static Velmora.MissionEventBadge;

namespace Velmora;

// The missions of events. They are sent by the server and not contained in the tables.
partial class VLUQuestManager
{
    /// <summary>Returns the current events. Set when the managers are connected.</summary>
    public Func<IReadOnlyList<IMissionEvent>> MissionEvents { get; set; } = static () => [];

    /// <summary>Replaces the badges of all events.</summary>
    public void InitTickerMarigo()
    {
        // Without this, a second call would add another node for each event, and events that have
        // ended would keep theirs.
        FindNode(DefineTicker.MARIGO_NEW).ClearNodes();
        foreach (var missionEvent in MissionEvents())
        {
            if (missionEvent.EventType is MARIGO or PUZZLE)
            {
                var node = AddEventNode(missionEvent);
                AddMissionBadge(node, missionEvent, MISSION, MarigoMissionType.DAY);
                AddMissionBadge(node, missionEvent, BONUS, MarigoMissionType.BONUS);
            }
            else if (missionEvent.EventType is CHARGE or ATTEND)
                AddEventNode(missionEvent)
                    .AddChildNode(TickerNode.NodeType.Terminal, missionEvent.GetTickerName(MISSION))
                    .SetTerminalEvaluator(
                        (string key) => missionEvent.DaysToClaim.Any(day => GetTerminalKey(missionEvent, day) == key)
                    );
        }
        // ClearNodes has removed the nodes of the board games too, so they are added again here.
        UpdateMableTicker();
    }

    /// <summary>Adds a badge for the missions of a type whose reward can be collected.</summary>
    static void AddMissionBadge(
        TickerNode parent,
        IMissionEvent missionEvent,
        MissionEventBadge badge,
        MarigoMissionType type
    )
    {
        // The evaluator holds the event and not a copy of its missions, so it sees the counts and
        // Status of the moment it is asked.
        parent
            .AddChildNode(TickerNode.NodeType.Terminal, missionEvent.GetTickerName(badge))
            .SetTerminalEvaluator(
                (string key) =>
                    missionEvent.Missions.Any(mission =>
                        mission.MgMissionType == type
                        && GetTerminalKey(missionEvent, mission.EventDetailId) == key
                        && CanCollectReward(mission)
                    )
            );

        // A goal of 5 with a count of 5 qualifies, a count of 4 does not. Rewards with the method
        // DIRECT are left out, as there is nothing to collect by hand.
        static bool CanCollectReward(PlayEventStruct mission) =>
            mission is { Status: false, RewardMethod: RewardMethodType.INDIRECT }
            && mission.CurrentGoalCount >= mission.GoalCount;
    }

    /// <summary>Adds badges for board games that have none yet.</summary>
    public void UpdateMableTicker()
    {
        foreach (var board in MissionEvents().Where(static missionEvent => missionEvent.EventType == MARBLE))
        {
            // Makes repeated calls possible: a board that has its node keeps it, and only new
            // boards are added.
            if (FindNode(DefineTicker.MARIGO_NEW).GetChildNode(board.GetTickerName(NODE)) != null)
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
            {
                // Both nodes get the terminals of all missions. Their evaluators sort them out by
                // MgMissionType, so a BONUS mission gives false in the node for DAY.
                var terminals = missionEvent.Missions.Select(mission => new EventTerminal(
                    GetTerminalKey(missionEvent, mission.EventDetailId)
                ));
                FindEventNode(missionEvent, MISSION)?.Evaluate(terminals);
                FindEventNode(missionEvent, BONUS)?.Evaluate(terminals);
            }
            else if (missionEvent.EventType is CHARGE or ATTEND)
                FindEventNode(missionEvent, MISSION)
                    ?.Evaluate(
                        missionEvent.DaysToClaim.Select(day => new EventTerminal(GetTerminalKey(missionEvent, day)))
                    );
        }
        FindNode(DefineTicker.MAIN_INGAMEEVENT_NEW).UpdateNodeTicker();
    }

    /// <param name="eventId">0 for all events.</param>
    void CheckEvents(QuestCondition condition, List<QuestBase> completed, int eventId = 0)
    {
        foreach (var missionEvent in MissionEvents())
        {
            // MARIGO2 and TRADE are counted although no badge is built for them here. Board games
            // are not counted by this method.
            if (missionEvent.EventType is not (MARIGO or MARIGO2 or PUZZLE or TRADE or CHARGE or ATTEND))
                continue;
            if (eventId != 0 && eventId != missionEvent.EventId)
                continue;
            // The records lead, not the missions: a mission without a record gets no progress, and
            // a record without a mission is skipped.
            foreach (var eventRecord in missionEvent.MissonRecordList)
            {
                var step = missionEvent.Missions.FirstOrDefault(entry =>
                    entry.EventDetailId == eventRecord.EventDetailId
                );
                if (step == null)
                    continue;
                var mission = new MarigoEventMission(new(step));
                if (!mission.Goal.MatchedQuest(condition))
                    continue;
                // A temporary record in the form that TryComplete takes. It starts with the stored
                // count, and the new count has to be copied back to the step and the event record.
                var record = new UserAchievementRecord(mission.Id, eventRecord.Count);
                record.Count = mission.Goal.GetUpdatedPlayEventCount(eventRecord.Count, condition);
                step.CurrentGoalCount = record.Count;
                // Both copies are written before the nested call below, which reads the counts of
                // the same event again.
                eventRecord.Count = record.Count;
                if (!TryComplete(condition, mission, record))
                    continue;

                // Some missions count the completed missions of their event, except for missions of their own type.
                if (condition.GoalType != GoalType.GT_MG_ACHIEVE_COUNT)
                    CheckEvents(QuestEvents.EventMissionCompleted, completed, missionEvent.EventId);
                // Marks the reward as received at once, so CanCollectReward gives false and no
                // badge asks for it.
                if (step.RewardMethod == RewardMethodType.DIRECT)
                    step.Status = true;
                // Runs after the nested call, so missions completed through this one are reported
                // ahead of it.
                AddCompleted(mission, completed);
                ShowToast("DAILYMISSION_TOAST_TITLE", mission);
            }
        }
    }

    sealed record EventTerminal(string TickerKey) : ITickerTerminal;

    /// <summary>Returns the badge key for a mission or a day of an event, such as "MarigoMission$12$3".</summary>
    static string GetTerminalKey(IMissionEvent missionEvent, int id) =>
        $"{QuestType.MarigoMission}${missionEvent.EventId}${id}";

    static TickerNode AddEventNode(IMissionEvent missionEvent) =>
        FindNode(DefineTicker.MARIGO_NEW).AddChildNode(TickerNode.NodeType.Terminal, missionEvent.GetTickerName(NODE));

    /// <summary>
    /// Returns null if the event or the badge has no node, for example when an event has appeared
    /// since the nodes were built. Callers then skip it.
    /// </summary>
    static TickerNode? FindEventNode(IMissionEvent missionEvent, MissionEventBadge badge) =>
        FindNode(DefineTicker.MARIGO_NEW)
            .GetChildNode(missionEvent.GetTickerName(NODE))
            ?.GetChildNode(missionEvent.GetTickerName(badge));

    static void EvaluateBoard(IMissionEvent board)
    {
        FindEventNode(board, MARBLE_COMPLETE_COUNT)?.SetTerminalCount(board.GetCompleteCount);
        // The smaller number counts: with a GetDiceCount of 5 and a RemainDiceCount of 3, the
        // badge gets 3.
        FindEventNode(board, MARBLE_DICE_COUNT)?.SetTerminalCount(Math.Min(board.GetDiceCount, board.RemainDiceCount));
    }
}
