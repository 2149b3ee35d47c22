using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>An event that rewards purchases: a goal for each day, and one for all of them.</summary>
public sealed partial class HalvexEventPanelCharge : HalvexEventBase
{
    const int Whole = 0;
    const double ListStrength = 10;

    readonly List<ChargeEventSlot> days = [];

    /// <summary>The day whose gifts are shown.</summary>
    int selectedDay = -1;
    DateTime today;

    protected override string RuleKey => "HX_EVENT_RULE_CHARGE";

    IReadOnlyList<EventListDayPayment.DayInfo> DayList => Event.Payment?.DayList ?? [];

    /// <summary>The day that purchases count for; -1 for none.</summary>
    int OpenDay => (Event.Payment?.Days ?? []).OpenDay(ServerTimeHelper.GetTime());

    /// <summary>The same, else the last that was reached, else the first.</summary>
    int CurrentDay => OpenDay is > 0 and var open ? open : Math.Max(1, Event.Payment?.Days.LastDone()?.Day ?? 1);

    /// <summary>Another day opens at midnight.</summary>
    public override void UpdateTime(DateTime now)
    {
        base.UpdateTime(now);
        if (!IsOn || now.Date == today)
            return;
        today = now.Date;
        DrawDays();
    }

    public void OnClickDayReward() => GetReward(selectedDay);

    public void OnClickFinalReward() => GetReward(Whole);

    public void OnClicFinalRewardInfo()
    {
        finalRewardBox.Init((Find(Whole)?.RewardList ?? []).Select(VL2Util.MakeRewardData));
        finalRewardBox.ToggleShow(Whole, boxButton);
    }

    protected override void Opening() => selectedDay = CurrentDay;

    protected override void Draw()
    {
        finalRewardBox.Close();
        EventListDayPayment.DayInfo[] shown = [.. DayList.Where(static day => day.Day != Whole)];
        Fill(gridDay, days, shown, () => new(Select), static (card, day) => card.Show(day));
        if (Find(selectedDay) == null)
            selectedDay = CurrentDay;
        DrawWhole(shown);
        DrawDays();
    }

    protected override void Appeared()
    {
        if (days.Find(card => card.Day == selectedDay) is { } card)
            dayView.SpringBy(dayView.Inside(dayView.WayToMiddle(card.Object)), ListStrength);
    }

    void DrawDays()
    {
        int current = CurrentDay;
        foreach (var card in days)
            card.IsCurrent = card.Day == current;
        Select(selectedDay);
    }

    void Select(int day)
    {
        selectedDay = day;
        foreach (var card in days)
            card.IsSelected = card.Day == day;
        var shown = Find(day);
        dayTitle.Text = "HX_EVENT_ACHARGE_DAY".UiLocalize(day);
        dayGifts.Show(shown?.RewardList);
        ShowStatus(btnReward, shown?.Status);
        int missing = Math.Max(0, (shown?.GoalCount ?? 0) - (shown?.CurrentCount ?? 0));
        dayGoal.Text =
            shown?.Status == PaymentDays.Open && day == OpenDay ? "EVENT_TO_BUY".UiLocalize($"¥ {Money(missing)}") : "";
    }

    void DrawWhole(EventListDayPayment.DayInfo[] shown)
    {
        var whole = Find(Whole);
        int paid = whole?.CurrentCount ?? 0;
        int goal = whole?.GoalCount ?? 0;
        pbChargetCount.Value = goal > 0 ? (float)paid / goal : 1;
        Reach(goalChargeCount, Money(paid), Money(goal), paid >= goal);
        goalChargeTitle.Text = "HX_EVENT_ACHARGE_PROGRESS_MAX".UiLocalize(Money(goal));
        int done = shown.Count(static day => day.Status != PaymentDays.Open);
        Reach(goalDailyCount, $"{done}", $"{shown.Length}", done >= shown.Length);
        ShowStatus(btnFinalReward, whole?.Status);
    }

    void GetReward(int day)
    {
        if (Find(day) is { } shown)
            Claim(new WebRequest2().sendMailDayPaymentReward(Event.EventId, day), shown.RewardList);
    }

    EventListDayPayment.DayInfo? Find(int day) => DayList.FirstOrDefault(entry => entry.Day == day);

    static void ShowStatus(VL2ButtonDirection button, string? status)
    {
        button.Text = status == PaymentDays.Taken ? "" : "MISSION_CLAIM".UiLocalize();
        if (status == PaymentDays.Taken)
            button.SetLock();
        else
            button.SetEnabled(status == PaymentDays.Earned);
    }

    /// <summary>What isn't reached yet is red.</summary>
    static void Reach(Label label, string reached, string goal, bool isDone) =>
        label.WriteMarkup(isDone ? $"{reached} / {goal}" : $"[FF0909]{reached}[-] / {goal}");

    /// <summary>The server counts in hundredths.</summary>
    static string Money(int amount) => $"{amount / 100.0}";
}
