using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Today's missions, and how long they last. From each a short way leads to where it is worked on.</summary>
public sealed class DailyMissionPage() : QuestPageBase(QuestType.DailyMission, "DAILYMISSION_TITLE".UiLocalize())
{
    RechargeTimer? currentTimer;
    int beforeRemainTime = -1;

    public override string? BadgeKey => "DAILY_MISSION";

    /// <summary>All of them show the countdown.</summary>
    public IReadOnlyList<Label> DailyMissionRemainTimes { get; init; } = [];

    VLUQuestManager Missions => Data.Player.QuestManager;

    public override void OnOpen(QuestPopup parent, QuestPopupInitData initData)
    {
        base.OnOpen(parent, initData);
        currentTimer = Missions.GetQuestListValidTimer(PageType);
        Missions.SetPostRefreshAction(PageType, OnRenewed);
    }

    public override void OnClose()
    {
        base.OnClose();
        Missions.SetPostRefreshAction(PageType, null);
    }

    public override void OnUpdate()
    {
        if (currentTimer?.GetRemainingTime() is not { } seconds || seconds == beforeRemainTime)
            return;
        beforeRemainTime = seconds;
        string text = "DAILYMISSION_RENEW_COUNT".UiLocalize(TimeExtension.SecondsToHMSString(seconds));
        foreach (var label in DailyMissionRemainTimes)
            label.Text = text;
    }

    protected override IEnumerable<QuestDataBase> CreateDataList() => Missions.CreateDailyMissionDataList();

    protected override void OnClaimed(QuestDataBase mission) => Parent.RefreshPage(QuestType.Achievement);

    protected override void OnClickIncomplete(QuestDataBase mission) =>
        MissionNavigation.OpenMissionPlace(mission, Data.Scene, Parent.Close);

    /// <summary>A new day has a new list, and a timer of its own.</summary>
    void OnRenewed()
    {
        currentTimer = Missions.GetQuestListValidTimer(PageType);
        Refresh();
    }
}
