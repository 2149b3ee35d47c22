using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A page of the mission popup: gifts for taking part in an event so often. Over them stands how often that was.
/// </summary>
public abstract class EventBonusPage(QuestType pageType) : QuestPageBase(pageType, "")
{
    protected override NewCommonRewardPopup.PopupTextType RewardText => NewCommonRewardPopup.PopupTextType.ToInbox;

    /// <summary>The mission popup with one of these pages alone.</summary>
    public static QuestPopup Create(HXEvent shownEvent, QuestType pageType) =>
        DataPopup.CreatePopup<QuestPopup>(
            new QuestPopupParam
            {
                PopupType = pageType,
                Scene = SceneManager.GetCurrentScene() as SceneHost,
                CurEvent = shownEvent,
            }
        );

    protected HXEvent CurEvent => Data.CurEvent!;

    protected override void RequestReward(QuestDataBase mission, Action<bool> answered) =>
        QuestPopup.RequestReceivePlayEventBonusReward(CurEvent.EventId, CurEvent.EventType, mission.Id, answered);
}

/// <summary>For finished songs.</summary>
public sealed class PlayEventBonusPage() : EventBonusPage(QuestType.PlayEventBonus)
{
    const GoalType Plays = GoalType.GT_EVENT_COUNT_TOTAL;

    protected override IEnumerable<QuestDataBase> CreateDataList()
    {
        int total = CurEvent.GetCurrentPlayEventPoint(Plays);
        Header.Text = "EVENT_SONGS_PLAYED".UiLocalize($"{total:N0}");
        return
        [
            .. CurEvent
                .GetCurrentPlayEventList(Plays)
                .Select(step => new PlayEventQuestData(step) { CurrentGoalCount = total }),
        ];
    }
}

/// <summary>For missions of the day.</summary>
public sealed class MarigoEventBonusPage() : EventBonusPage(QuestType.MarigoMission)
{
    protected override IEnumerable<QuestDataBase> CreateDataList()
    {
        var missions = CurEvent.CreateMissions(MarigoMissionType.BONUS);
        foreach (var mission in missions)
            mission.UpdateQuestType(QuestType.PlayEventBonus); // its row looks like that of any mission
        Header.Text = "EVENT_MISSIONS_DONE".UiLocalize($"{missions.LastOrDefault()?.CurrentCount ?? 0:N0}");
        return missions;
    }
}
