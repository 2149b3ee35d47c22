using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The page of an event in which every song brings points. It shows the player's points and the next reward.
/// </summary>
public sealed partial class PlayEventInfoPopup : HalvexEventBase
{
    const GoalType Points = GoalType.GT_EVENT_POINT_TOTAL;

    protected override string RuleKey => "EVENT_RULE_POINTS";

    public void OnClick_Play()
    {
        const string contents = "QUICK_PLAY";
        if (Player.MenuContentsManager.GetMenuContentsState(contents) != MenuState.ST_UNLOCK)
            VL2UnlockableMenuContents.ShowLockedPopup(contents);
        else
            WebRequest2.UI.OpenScene(GameDefine.ENUM_SCENE_QUICK_PLAY);
    }

    public void OnClick_Bonus() => popupTrack.Show(EventBonusPage.Create(Event, QuestType.PlayEventBonus));

    public void OnClick_EventList() =>
        popupTrack.Show<PlayEventRewardListPopup>(new PlayEventRewardListPopupParam { CurEvent = Event });

    protected override void Refresh()
    {
        int points = Event.GetCurrentPlayEventPoint(Points);
        bool isDone = Event.IsAllClear(Points);
        CurrentEventScoreLabel.Text = $"{points:N0}";
        CompleteObject.Object.Active = isDone;
        NextStep.Object.Active = !isDone;
        PlayButton.Object.Active = Event.CanExpose;
        bonusButton.Object.Get<TickerComponent>()!.RefreshTickerKey(Event.BonusTickerName);
        if (Event.GetNextStep(Points) is not { } next)
            return;
        NextScoreForRewardLabel.Text = "EVENT_NEXT_GIFT".UiLocalize($"{Math.Max(0, next.GoalCount - points):N0}");
        progressBar.Value = next.GoalCount > 0 ? (float)points / next.GoalCount : 1;
        NextReward.Show([new Reward(next.RewardType, next.RewardId, next.RewardValue)]);
    }

    protected override string GetPeriodText(DateTime end) => EventPeriod.GetText(end);
}

/// <summary>Formats the end of an event.</summary>
static class EventPeriod
{
    /// <summary>Returns a text with the end. The format in the tables determines its accuracy, up to minutes.</summary>
    public static string GetText(DateTime end, char separator = ' ')
    {
        string label = "PLAYEVENT_INFO_EVENT_PERIOD".UiLocalize();
        string time = "PLAYEVENT_INFO_EVENT_PERIOD_FORMAT".UiLocalize(
            end.Year,
            end.Month,
            end.Day,
            end.Hour,
            end.Minute
        );
        return $"{label}{separator}{time}";
    }
}
