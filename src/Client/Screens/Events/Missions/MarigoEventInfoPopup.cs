using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>The page of an event with daily missions and rewards for the number of completed ones.</summary>
public partial class MarigoEventInfoPopup : HalvexEventBase
{
    InputLock? inputLock;
    DateTime shownDay;
    int shownSeconds = -1;

    protected override string RuleKey => "PLAYEVENT_RULE_DESC_2";

    /// <summary>Key of the text that tells how much time is left for today's missions.</summary>
    protected virtual string RemainKey => "PLAYEVENT_TYPE_2_PERIOD_DESC";

    public void OnClickBonus() => popupTrack.Show(EventBonusPage.Create(Event, QuestType.MarigoMission));

    /// <summary>Updates the page. At midnight, also shows the missions of the next day.</summary>
    public override void UpdateTime(DateTime now)
    {
        base.UpdateTime(now);
        if (!IsOn)
            return;
        if (now.Date != shownDay)
            ShowMissions(now.Date);
        int seconds = missions.Length > 0 ? (int)Math.Max(0, (shownDay.AddDays(1) - now).TotalSeconds) : 0;
        if (seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        EventRemainlLabel.Text = RemainKey.UiLocalize(TimeExtension.SecondsToTotalDayOrHMSString(seconds));
    }

    protected override void Refresh()
    {
        ShowMissions(ServerTimeHelper.GetTime().Date);
        bonusButton?.Object.Get<TickerComponent>()!.RefreshTickerKey(Event.GetTickerName(MissionEventBadge.BONUS));
    }

    protected override void Appeared() => GridMission.ScrollView.ResetPosition();

    protected override string GetPeriodText(DateTime end) => EventPeriod.GetText(end, IsSecondLayout ? '\n' : ' ');

    void ShowMissions(DateTime today)
    {
        shownDay = today;
        missions =
        [
            .. Event.CreateMissions(MarigoMissionType.DAY).Select(static mission => new QuestDataListItem(mission)),
        ];
        GridMission.Update(missions);
    }

    void OnClaimEvent(QuestSlot slot, QuestDataBase mission)
    {
        if (inputLock != null)
            return;
        new WebRequest2()
            .receivePlayEventReward(Event.EventId, Event.EventType, mission.Id)
            .getMailCount()
            .SendWithReply(
                this,
                isGranted =>
                {
                    if (!isGranted)
                    {
                        Refresh();
                        return;
                    }
                    inputLock = InputLock.Acquire(this);
                    slot.PlaySlotStateChangeAnimation();
                }
            );
    }

    void OnAnimationEnd(QuestDataBase mission)
    {
        inputLock?.Dispose();
        inputLock = null;
        Refresh();
        popupTrack.ShowRewards(mission.RewardDatas);
    }

    void OnIncompleteEvent(QuestDataBase mission) =>
        MissionNavigation.OpenMissionPlace(mission, SceneManager.GetCurrentScene() as SceneHost, Close);
}
