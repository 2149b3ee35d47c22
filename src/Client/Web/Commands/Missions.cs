/*
 * Queues requests for daily missions, song unlock quests, achievements, collection groups and
 * adventure missions, and applies the replies to the player's state. Each WebRequest2 method adds
 * one command and returns a WebRequest2, so calls can be chained before Request() is called. The
 * handler with the same name in WebResponseProcessor usually just passes the reply on to
 * Player.QuestManager. The two handlers that claim a reward also take the request, since the reply
 * doesn't say what was claimed; they add the rewards first and then mark the claim as received.
 */
using Velmora.Data;

namespace Velmora;

/// <summary>Receives the reward of a mission.</summary>
/// <param name="SeasonId">The adventure season of the mission, or 0 for other missions.</param>
public sealed record GetMissionRewardRequest(
    QuestType QuestType,
    [SortOrder(2)] int MissionId,
    [SortOrder(3)] int SeasonId
) : PerUserRequest
{
    /// <summary>
    /// Computed from QuestType on each read, so the text can't drift from the enum that the reply
    /// handler compares. It sorts before MissionId and SeasonId.
    /// </summary>
    [SortOrder(1)]
    public string Type => TableTexts<QuestType>.Format(QuestType);
}

/// <summary>
/// Both IDs are used again when the reply arrives, to mark this quest of this group as received.
/// </summary>
public sealed record GetCollectionGroupRewardRequest([SortOrder(1)] int GroupId, [SortOrder(2)] int QuestId)
    : PerUserRequest;

/// <summary>
/// Shared by the commands for progress and for received rewards, so a change here alters both.
/// </summary>
public sealed record AdventureMissionRecordRequest([SortOrder(1)] IReadOnlyList<int> SeasonIds) : PerUserRequest;

// Commands for missions, achievements and collection groups.
partial class WebRequest2
{
    public WebRequest2 getDailyMissionList() => Add(WebProtocol.getDailyMissionList);

    public WebRequest2 getDailyMissionRecord() => Add(WebProtocol.getDailyMissionRecord);

    public WebRequest2 getSongUnlockQuestRecord() => Add(WebProtocol.getSongUnlockQuestRecord);

    public WebRequest2 getAchievementRecord() => Add(WebProtocol.getAchievementRecord);

    public WebRequest2 getAchievementRewardRecord() => Add(WebProtocol.getAchievementRewardRecord);

    public WebRequest2 refreshAchievementRecord() => Add(WebProtocol.refreshAchievementRecord);

    /// <summary>
    /// The handler for this command is empty, so alone it updates nothing in the player's state.
    /// Chain getCollectionGroupRecord and getCollectionGroupRewardRecord with it.
    /// </summary>
    public WebRequest2 refreshCollectionGroupAchievement() => Add(WebProtocol.refreshCollectionGroupAchievement);

    public WebRequest2 getCollectionGroupRecord() => Add(WebProtocol.getCollectionGroupRecord);

    public WebRequest2 getCollectionGroupRewardRecord() => Add(WebProtocol.getCollectionGroupRewardRecord);

    /// <summary>
    /// Adventure missions must pass their season. For example,
    /// getMissionReward(QuestType.DailyMission, 7) sends the text for DailyMission, then 7, then 0.
    /// </summary>
    public WebRequest2 getMissionReward(QuestType type, int id, int seasonId = 0) =>
        Add(WebProtocol.getMissionReward, new GetMissionRewardRequest(type, id, seasonId));

    public WebRequest2 getCollectionGroupReward(int groupId, int questId) =>
        Add(WebProtocol.getCollectionGroupReward, new GetCollectionGroupRewardRequest(groupId, questId));

    public WebRequest2 getAdventureMissionRecord(IReadOnlyList<int> seasonIds) =>
        Add(WebProtocol.getAdventureMissionRecord, new AdventureMissionRecordRequest(seasonIds));

    public WebRequest2 getAdventureMissionRewardRecord(IReadOnlyList<int> seasonIds) =>
        Add(WebProtocol.getAdventureMissionRewardRecord, new AdventureMissionRecordRequest(seasonIds));
}

partial class WebResponseProcessor
{
    static void getDailyMissionList(GetDailyMissionList reply) =>
        Player.QuestManager.ApplyUserDailyMissionRecord(reply);

    static void getDailyMissionRecord(GetDailyMissionRecord reply) =>
        Player.QuestManager.ApplyUserDailyMissionRewardRecord(reply);

    static void getSongUnlockQuestRecord(UserSongUnlockMissionRecord reply) =>
        Player.QuestManager.ApplyUserSongUnlockMissionRecord(reply);

    static void getAchievementRecord(GetAchievementRecord reply) => Player.QuestManager.ApplyAchievementRecord(reply);

    static void getAchievementRewardRecord(GetAchievementRewardRecord reply) =>
        Player.QuestManager.ApplyAchievementRewardRecord(reply);

    /// <summary>
    /// The reply has the same type as that of getAchievementRecord, but goes to a separate method
    /// of the manager, so keep the two handlers apart.
    /// </summary>
    static void refreshAchievementRecord(GetAchievementRecord reply) =>
        Player.QuestManager.ApplyRefreshAchievementRecord(reply);

    static void getCollectionGroupRecord(GetCollectionGroupRecordResponse reply) =>
        Player.QuestManager.ApplyCollectionGroupQuestRecord(reply);

    static void getCollectionGroupRewardRecord(GetCollectionGroupRewardRecordResponse reply) =>
        Player.QuestManager.ApplyCollectionGroupQuestRewardRecord(reply);

    static void getAdventureMissionRecord(GetAdventureMissionRecordResponse reply) =>
        Player.QuestManager.ApplyAdventureMissionRecord(reply);

    static void getAdventureMissionRewardRecord(GetAdventureMissionRewardRecordResponse reply) =>
        Player.QuestManager.ApplyAdventureMissionRewardRecord(reply);

    static void getMissionReward(GetMissionRewardRequest request, GetMissionRewardResponse reply)
    {
        // A refused claim stops here, so it adds no reward, marks nothing and raises no quest
        // event.
        if (!reply.Status)
            return;
        ProcessRewardList(reply.Rewards);
        // Type and ID come from the request, because the reply holds only a status and the
        // rewards.
        Player.QuestManager.SetReceivedReward(request.QuestType, request.MissionId);
        // Claiming a daily reward is itself an event for quests, raised only for daily missions
        // and after the claim is marked.
        if (request.QuestType == QuestType.DailyMission)
            Player.QuestManager.CheckQuest(QuestEvents.DailyRewardClaimed);
    }

    /// <summary>
    /// Adds the rewards. There is no status, because the server only replies with a result if it succeeds.
    /// </summary>
    static void getCollectionGroupReward(
        GetCollectionGroupRewardRequest request,
        GetCollectionGroupRewardResponse reply
    )
    {
        ProcessRewardList(reply.Rewards);
        // The group ID alone isn't enough, as received rewards are tracked by group and quest
        // together.
        Player.QuestManager.SetReceivedCollectionGroupQuestReward(request.GroupId, request.QuestId);
    }

    // The caller loads the updated records in the same request.
    static void refreshCollectionGroupAchievement() { }
}
