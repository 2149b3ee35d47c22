namespace Velmora;

// Missions of all kinds.
partial class WebRequest2
{
    public WebRequest2 getDailyMissionList() => Add(WebProtocol.getDailyMissionList);
    public WebRequest2 getDailyMissionRecord() => Add(WebProtocol.getDailyMissionRecord);
    public WebRequest2 getSongUnlockQuestRecord() => Add(WebProtocol.getSongUnlockQuestRecord);
    public WebRequest2 getAchievementRecord() => Add(WebProtocol.getAchievementRecord);
    public WebRequest2 getAchievementRewardRecord() => Add(WebProtocol.getAchievementRewardRecord);
    public WebRequest2 refreshAchievementRecord() => Add(WebProtocol.refreshAchievementRecord);
    public WebRequest2 refreshCollectionGroupAchievement() => Add(WebProtocol.refreshCollectionGroupAchievement);
    public WebRequest2 getCollectionGroupRecord() => Add(WebProtocol.getCollectionGroupRecord);
    public WebRequest2 getCollectionGroupRewardRecord() => Add(WebProtocol.getCollectionGroupRewardRecord);
}
