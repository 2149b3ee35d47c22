using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A page of the mission popup with the rewards for frequent participation in an event. Its header tells how often the
/// player has taken part.
/// </summary>
public abstract class EventBonusPage(QuestType pageType) : QuestPageBase(pageType, "")
{
    protected override NewCommonRewardPopup.PopupTextType RewardText => NewCommonRewardPopup.PopupTextType.ToInbox;

    /// <summary>Creates a mission popup that contains only this page.</summary>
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

/// <summary>Rewards for the number of finished songs.</summary>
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

/// <summary>Rewards for the number of completed daily missions.</summary>
public sealed class MarigoEventBonusPage() : EventBonusPage(QuestType.MarigoMission)
{
    protected override IEnumerable<QuestDataBase> CreateDataList()
    {
        var missions = CurEvent.CreateMissions(MarigoMissionType.BONUS);
        foreach (var mission in missions)
            // This type makes the row look like that of other missions.
            mission.UpdateQuestType(QuestType.PlayEventBonus);
        Header.Text = "EVENT_MISSIONS_DONE".UiLocalize($"{missions.LastOrDefault()?.CurrentCount ?? 0:N0}");
        return missions;
    }
}
