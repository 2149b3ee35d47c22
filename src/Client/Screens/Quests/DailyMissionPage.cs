using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Lists the missions of the day and shows when new ones come. Unfinished missions have a shortcut to the scene where
/// the player can work on them.
/// </summary>
public sealed class DailyMissionPage() : QuestPageBase(QuestType.DailyMission, "DAILYMISSION_TITLE".UiLocalize())
{
    RechargeTimer? currentTimer;
    int beforeRemainTime = -1;

    public override string? BadgeKey => "DAILY_MISSION";

    /// <summary>The labels that show the remaining time until there are new missions.</summary>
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

    /// <summary>Called when a new day has begun. It has other missions and another timer.</summary>
    void OnRenewed()
    {
        currentTimer = Missions.GetQuestListValidTimer(PageType);
        Refresh();
    }
}
