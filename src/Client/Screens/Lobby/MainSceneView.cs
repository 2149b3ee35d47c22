using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>What changes in the lobby: the star, the missions, and the offers of the day.</summary>
public sealed partial class MainSceneView : Component
{
    /// <summary>Whether there is a page of events to show.</summary>
    public bool HasEventPage => !string.IsNullOrEmpty(ServiceInfo.Instance.EventUrl);

    public void UpdateUI(MainSceneInitData data)
    {
        UpdateNoticeButton();
        UpdateRepresentativeChatacter(data);
        UpdateQuest(data);
    }

    public void UpdateNoticeButton() =>
        NoticeButton.Object.Active =
            HasEventPage && ServiceInfo.Instance.GetABTestInfoValue("NO_USE_TOP_NOTICE_BUTTON", 0) != 1;

    public void UpdateRepresentativeChatacter(MainSceneInitData data)
    {
        Star.Show(data);
        PlayerPlate.ShowFace(data.Player);
    }

    public void UpdateCharacterSpeech(MainSceneInitData data) => Star.ShowNextLine(data);

    /// <summary>One of the missions by chance, and what follows it in the list.</summary>
    public void UpdateQuest(MainSceneInitData data)
    {
        DailyMissionData[] missions =
            data.Player.MenuContentsManager.GetMenuContentsState("DAILY_MISSION") != MenuState.ST_UNLOCK
                ? []
                :
                [
                    .. data
                        .Player.QuestManager.CreateDailyMissionDataList()
                        .Where(static mission =>
                            mission is { Available: true, GoalType: not GoalType.GT_DAILY_MISSION }
                        ),
                ];
        DailyMissionData[] openMissions = [.. missions.Where(static mission => !mission.Status)];
        if (openMissions.Length == 0)
            DisableQuestSummary();
        else
            MissionCard.Show(openMissions, GameRandom.NextInt(openMissions.Length), missions.Length);
    }

    public void DisableQuestSummary() => MissionCard.Object.Active = false;

    public void UpdatePlayEvent(MainSceneInitData data) =>
        PlayEventButton.Object.Active =
            data.Player.EventManager.IsOpenPlayEvent(PlayEventType.NONE)
            && data.Player.EventManager.CanExposePlayEvent(PlayEventType.NONE);

    /// <param name="reward">Null when there is none, or when it was taken.</param>
    public void UpdateFirstPayment(FirstPaymentResponse? reward)
    {
        FirstPaymentButton.Object.Active = reward is { Flag: not "Y" } && (reward.IsOpen || reward.IsExpose);
        firstPaymentBadge.Object.Active = reward?.Flag == "N";
    }

    /// <summary>Closes gaps at once, not only in the frame's layout.</summary>
    public void RepositionLeftPanel() => LeftPanelTable.Arrange();

    public void InitCenterMenu() => CenterMenu.Close(atOnce: true);

    public void ToggleCenterMenu() => CenterMenu.Toggle();
}
