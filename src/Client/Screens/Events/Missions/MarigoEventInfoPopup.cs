using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>An event with missions for each day, and gifts for how many of them were done.</summary>
public partial class MarigoEventInfoPopup : HalvexEventBase
{
    InputLock? locked;
    DateTime day;
    int secondsLeft = -1;

    protected override string RuleKey => "PLAYEVENT_RULE_DESC_2";

    /// <summary>Which words tell how long the missions of today can be done.</summary>
    protected virtual string RemainKey => "PLAYEVENT_TYPE_2_PERIOD_DESC";

    public void OnClickBonus() => popupTrack.Show(EventBonusPage.Create(Event, QuestType.MarigoMission));

    /// <summary>At midnight the missions of another day begin.</summary>
    public override void UpdateTime(DateTime now)
    {
        base.UpdateTime(now);
        if (!IsOn)
            return;
        if (now.Date != day)
            ShowMissions(now.Date);
        int seconds = missions.Length > 0 ? (int)Math.Max(0, (day.AddDays(1) - now).TotalSeconds) : 0;
        if (seconds == secondsLeft)
            return;
        secondsLeft = seconds;
        EventRemainlLabel.Text = RemainKey.UiLocalize(TimeExtension.SecondsToTotalDayOrHMSString(seconds));
    }

    protected override void Draw()
    {
        ShowMissions(ServerTimeHelper.GetTime().Date);
        bonusButton?.Object.Get<TickerComponent>()!.RefreshTickerKey(Event.GetTickerName(MissionEventBadge.BONUS));
    }

    protected override void Appeared() => GridMission.ScrollView.ResetPosition();

    protected override string PeriodOf(DateTime end) => EventPeriod.Of(end, IsSecondLayout ? '\n' : ' ');

    void ShowMissions(DateTime today)
    {
        day = today;
        missions =
        [
            .. Event.CreateMissions(MarigoMissionType.DAY).Select(static mission => new QuestDataListItem(mission)),
        ];
        GridMission.Update(missions);
    }

    void OnClaimEvent(QuestSlot slot, QuestDataBase mission)
    {
        if (locked != null)
            return;
        new WebRequest2()
            .receivePlayEventReward(Event.EventId, Event.EventType, mission.Id)
            .getMailCount()
            .Ask(
                this,
                isGranted =>
                {
                    if (!isGranted)
                    {
                        Draw();
                        return;
                    }
                    locked = InputLock.Take(this);
                    slot.PlaySlotStateChangeAnimation();
                }
            );
    }

    void OnAnimationEnd(QuestDataBase mission)
    {
        locked?.Dispose();
        locked = null;
        Draw();
        popupTrack.ShowGifts(mission.RewardDatas);
    }

    void OnIncompleteEvent(QuestDataBase mission) =>
        MissionWays.Go(mission, SceneManager.GetCurrentScene() as SceneHost, Close);
}
