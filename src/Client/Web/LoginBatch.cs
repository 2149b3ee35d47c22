namespace Velmora;

/// <summary>The commands that load the player's data after the login, before the first screen opens.</summary>
public static class LoginBatch
{
    /// <summary>Adds the commands to a request.</summary>
    /// <returns>
    /// A callback to invoke once the reply has arrived, or null. It stores the time of the last
    /// <see cref="WebRequest2.refreshCollectionGroupAchievement"/>, which is only sent every few hours.
    /// </returns>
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
