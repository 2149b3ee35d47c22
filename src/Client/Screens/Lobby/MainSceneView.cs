using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows the parts of the lobby that change: the star, the missions, and the buttons for events and offers.
/// </summary>
public sealed partial class MainSceneView : Component
{
    /// <summary>Whether the server has provided the address of the event page.</summary>
    public bool HasEventPage => !string.IsNullOrEmpty(ServiceInfo.Instance.EventUrl);

    public void UpdateUI(MainSceneInitData data)
    {
        UpdateNoticeButton();
        UpdateRepresentativeChatacter(data);
        UpdateQuest(data);
    }

    public void UpdateNoticeButton() =>
        NoticeButton.Object.Active =
            HasEventPage && ServiceInfo.Instance.GetABTestInfoValue("NO_USE_TOP_NOTICE_BUTTON", "") != "1";

    public void UpdateRepresentativeChatacter(MainSceneInitData data)
    {
        Star.Show(data);
        PlayerPlate.ShowFace(data.Player);
    }

    public void UpdateCharacterSpeech(MainSceneInitData data) => Star.ShowNextLine(data);

    /// <summary>
    /// Shows today's missions whose reward the player has not received yet. A random one comes first, followed by those
    /// whose reward can be claimed. Hides the card if there are none.
    /// </summary>
    public void UpdateQuest(MainSceneInitData data)
    {
        var missions = GetDailyMissions(data.Player);
        QuestDataBase[] openMissions = [.. missions.Where(static mission => !mission.Status)];
        if (openMissions.Length == 0)
        {
            DisableQuestSummary();
            return;
        }
        var first = openMissions[GameRandom.NextInt(openMissions.Length)];
        MissionCard.Show(
            [
                .. openMissions
                    .OrderByDescending(mission => mission == first)
                    .ThenByDescending(static mission => mission.CanClaim),
            ],
            missions.Length
        );
    }

    public void DisableQuestSummary() => MissionCard.Object.Active = false;

    public void UpdatePlayEvent(MainSceneInitData data) =>
        PlayEventButton.Object.Active =
            data.Player.EventManager.IsOpenPlayEvent(PlayEventType.NONE)
            && data.Player.EventManager.CanExposePlayEvent(PlayEventType.NONE);

    /// <param name="reward">
    /// The reward for the first purchase, or null if there is none or if the player has received it.
    /// </param>
    public void UpdateFirstPayment(FirstPaymentResponse? reward)
    {
        FirstPaymentButton.Object.Active =
            reward is { Flag: not RewardStatus.Claimed } && (reward.IsOpen || reward.IsExpose);
        firstPaymentBadge.Object.Active = reward?.Flag == RewardStatus.Earned;
    }

    /// <summary>Arranges the left panel immediately instead of in the next layout pass.</summary>
    public void RepositionLeftPanel() => LeftPanelTable.Arrange();

    public void InitCenterMenu() => CenterMenu.Close(atOnce: true);

    public void ToggleCenterMenu() => CenterMenu.Toggle();

    /// <summary>
    /// Returns today's missions except for the one that counts the others, or none if the feature is locked.
    /// </summary>
    static DailyMissionData[] GetDailyMissions(VL2UserManager player)
    {
        if (player.MenuContentsManager.GetMenuContentsState("DAILY_MISSION") != MenuState.ST_UNLOCK)
            return [];
        return
        [
            .. player
                .QuestManager.CreateDailyMissionDataList()
                .Where(static mission => mission is { Available: true, GoalType: not GoalType.GT_DAILY_MISSION }),
        ];
    }
}
