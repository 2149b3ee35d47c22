using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The page of an event that rewards purchases. There is a goal for each day and one for the whole event.
/// </summary>
public sealed partial class HalvexEventPanelCharge : HalvexEventBase
{
    const int WholeEvent = 0;
    const double SpringStrength = 10;

    readonly List<ChargeEventSlot> daySlots = [];

    /// <summary>The day whose rewards are shown.</summary>
    int selectedDay = -1;
    DateTime today;

    protected override string RuleKey => "HX_EVENT_RULE_CHARGE";

    IReadOnlyList<EventListDayPayment.DayInfo> DayList => Event.Payment?.DayList ?? [];

    /// <summary>The day for which purchases count now, or -1 if there is none.</summary>
    int OpenDay => DayList.GetOpenDay(ServerTimeHelper.GetTime());

    /// <summary>
    /// The day to highlight: the one for which purchases count, otherwise the last completed one, otherwise the first.
    /// </summary>
    int CurrentDay
    {
        get
        {
            int openDay = OpenDay;
            return openDay > 0 ? openDay : Math.Max(1, DayList.GetLastCompleted()?.Day ?? 1);
        }
    }

    /// <summary>Updates the page. At midnight, also updates the days, because the next one can start.</summary>
    public override void UpdateTime(DateTime now)
    {
        base.UpdateTime(now);
        if (!IsOn || now.Date == today)
            return;
        today = now.Date;
        RefreshDays();
    }

    public void OnClickDayReward() => GetReward(selectedDay);

    public void OnClickFinalReward() => GetReward(WholeEvent);

    public void OnClicFinalRewardInfo()
    {
        finalRewardBox.Init((Find(WholeEvent)?.RewardList ?? []).Select(VL2Util.MakeRewardData));
        finalRewardBox.ToggleShow(WholeEvent, boxButton);
    }

    protected override void Opening() => selectedDay = CurrentDay;

    protected override void Refresh()
    {
        finalRewardBox.Close();
        EventListDayPayment.DayInfo[] shownDays = [.. DayList.Where(static day => day.Day != WholeEvent)];
        UpdateSlots(gridDay, daySlots, shownDays, () => new(Select), static (card, day) => card.Show(day));
        if (Find(selectedDay) == null)
            selectedDay = CurrentDay;
        RefreshTotal(shownDays);
        RefreshDays();
    }

    protected override void Appeared()
    {
        if (daySlots.Find(card => card.Day == selectedDay) is { } card)
            dayView.SpringBy(dayView.ClampOffset(dayView.GetOffsetToCenter(card.Object)), SpringStrength);
    }

    void RefreshDays()
    {
        int current = CurrentDay;
        foreach (var card in daySlots)
            card.IsCurrent = card.Day == current;
        Select(selectedDay);
    }

    void Select(int day)
    {
        selectedDay = day;
        foreach (var card in daySlots)
            card.IsSelected = card.Day == day;
        var selected = Find(day);
        dayTitle.Text = "HX_EVENT_ACHARGE_DAY".UiLocalize(day);
        dayRewards.Show(selected?.RewardList);
        ShowStatus(btnReward, selected?.Status);
        int missing = Math.Max(0, (selected?.GoalCount ?? 0) - (selected?.CurrentCount ?? 0));
        bool isOpenForPurchases = selected?.Status == RewardStatus.Open && day == OpenDay;
        dayGoal.Text = isOpenForPurchases ? "EVENT_TO_BUY".UiLocalize($"¥ {FormatMoney(missing)}") : "";
    }

    void RefreshTotal(EventListDayPayment.DayInfo[] shownDays)
    {
        var total = Find(WholeEvent);
        int paid = total?.CurrentCount ?? 0;
        int goal = total?.GoalCount ?? 0;
        pbChargetCount.Value = goal > 0 ? (float)paid / goal : 1;
        ShowProgress(goalChargeCount, FormatMoney(paid), FormatMoney(goal), paid >= goal);
        goalChargeTitle.Text = "HX_EVENT_ACHARGE_PROGRESS_MAX".UiLocalize(FormatMoney(goal));
        int completedDays = shownDays.Count(static day => day.Status != RewardStatus.Open);
        ShowProgress(goalDailyCount, $"{completedDays}", $"{shownDays.Length}", completedDays >= shownDays.Length);
        ShowStatus(btnFinalReward, total?.Status);
    }

    void GetReward(int day)
    {
        if (Find(day) is { } info)
            Claim(new WebRequest2().sendMailDayPaymentReward(Event.EventId, day), info.RewardList);
    }

    EventListDayPayment.DayInfo? Find(int day) => DayList.FirstOrDefault(entry => entry.Day == day);

    static void ShowStatus(VL2ButtonDirection button, string? status)
    {
        button.Text = status == RewardStatus.Claimed ? "" : "MISSION_CLAIM".UiLocalize();
        if (status == RewardStatus.Claimed)
            button.SetLock();
        else
            button.SetEnabled(status == RewardStatus.Earned);
    }

    /// <summary>Shows the progress towards a goal. The current value is red until the goal is reached.</summary>
    static void ShowProgress(Label label, string current, string goal, bool isReached) =>
        label.SetMarkup(isReached ? $"{current} / {goal}" : $"[FF0909]{current}[-] / {goal}");

    /// <summary>Formats an amount of money, which the server sends in hundredths of the currency.</summary>
    static string FormatMoney(int amount) => $"{amount / 100.0}";
}
