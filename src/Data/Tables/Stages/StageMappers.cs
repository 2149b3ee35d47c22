namespace Velmora.Data;

/// <summary>Finds the stages of a game mode.</summary>
public interface IStageMapper
{
    ICommonStageBase? GetStageBase(int id);
}

/// <summary>Finds the descriptions of goals.</summary>
public interface IStageGoalDescMapper
{
    string GetGoalDesc(StageGoal.StageGoalType goalType, int goalValue);
}

/// <summary>Finds the songs and stages of quick play.</summary>
public interface IQuickPlayMapper
{
    IReadOnlyList<IQuickPlaySongBase> GetAllSongList();

    /// <summary>Returns a song. Despite its name, the index is the ID of the song.</summary>
    IQuickPlaySongBase? GetQuickPlaySongByIndex(int index);

    IQuickPlaySongBase? GetQuickPlaySongBySongId(int songId);
    IReadOnlyList<QuickPlayStageBase> GetAllStageList();
    QuickPlayStageBase? GetQuickPlayStageBaseByStageId(int stageId);
}

/// <summary>Finds the missions of songs and their rewards.</summary>
public interface IQuickPlayMissionMapper
{
    /// <summary>Returns the number of missions that each song has.</summary>
    int GetTotalMissionCount();

    QuickPlayMissionBase? GetQuickPlayMissionBase(int missionId);
    QuickPlayMissionRewardBase? GetQuickPlayMissionRewardBase(int rewardId);
}

/// <summary>Finds the rewards for completing all missions of a song.</summary>
public interface IQuickPlayMissionCompleteRewardMapper
{
    QuickPlayMissionCompleteRewardBase? GetQuickPlayMissionCompleteRewardBase(int songId);
}

/// <summary>Finds the quests that refer to quick play as a whole.</summary>
public interface IQuickPlayQuestMapper
{
    int GetTotalQuestCount();
    QuickPlayQuestBase? GetQuickPlayQuestBase(int questId);
}

/// <summary>Finds the names of songs' missions.</summary>
public interface IQuickPlayMissionDescriptionMapper
{
    QuickPlayMissionDescription? GetQuickPlayMissionDescription(int id);
}
