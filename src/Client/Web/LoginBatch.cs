namespace Velmora;

/// <summary>Everything that the game has to know of its player before the first screen.</summary>
public static class LoginBatch
{
    /// <summary>
    /// Adds the commands. Once the reply is there, the answer notes that stars' groups were counted, if that was due.
    /// </summary>
    public static Action? Add(WebRequest2 request)
    {
        request
            .getAbTestList()
            .getAbTestUserDataList()
            .getGameAsset()
            .getGameAssetCash()
            .getStaminaInfo()
            .getItemInvenList()
            .getMainQuestRecord()
            .getCharacterInvenList()
            .getCharacterPieceInvenList()
            .getCharacterIllustList()
            .getDailyMissionList()
            .getDailyMissionRecord()
            .getPackageCycleStatus()
            .getFlatRateRecord()
            .getFlatRateReward()
            .getChatBlockList()
            .getQuickDungeonList()
            .getQuickRecordList()
            .getQuickSongList()
            .getQuickMissionRecordList()
            .getSongUnlockQuestRecord()
            .getGachaFreeStatus()
            .getRouletteFreeStatus()
            .getMailCount()
            .getAchievementRecord()
            .getAchievementRewardRecord()
            .getRegionCountList()
            .getPresetList()
            .refreshAchievementRecord();
        new WebRequest2Conditional(request).refreshCollectionGroupAchievement(out var repliedCallback);
        request
            .getPvpInfo()
            .getStaffInvenList()
            .getCategoryList()
            .getFriendList()
            .getFriendMyRequestList()
            .getFriendRequestList()
            .getTourInfo()
            .getCharacterCostumeList()
            .getCollectionGroupRecord()
            .getCollectionGroupRewardRecord()
            .getAdventureSeason();
        return repliedCallback;
    }
}
