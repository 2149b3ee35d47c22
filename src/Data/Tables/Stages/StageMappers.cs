namespace Velmora.Data;

public interface IStageMapper
{
    ICommonStageBase? GetStageBase(int id);
}

/// <summary>The text of a stage's goal.</summary>
public interface IStageGoalDescMapper
{
    string GetGoalDesc(StageGoal.StageGoalType goalType, int goalValue);
}

public interface IQuickPlayMapper
{
    IReadOnlyList<IQuickPlaySongBase> GetAllSongList();

    /// <summary>The index is the song's id.</summary>
    IQuickPlaySongBase? GetQuickPlaySongByIndex(int index);

    IQuickPlaySongBase? GetQuickPlaySongBySongId(int songId);
    IReadOnlyList<QuickPlayStageBase> GetAllStageList();
    QuickPlayStageBase? GetQuickPlayStageBaseByStageId(int stageId);
}

public interface IQuickPlayMissionMapper
{
    /// <summary>How many missions a song has.</summary>
    int GetTotalMissionCount();

    QuickPlayMissionBase? GetQuickPlayMissionBase(int missionId);
    QuickPlayMissionRewardBase? GetQuickPlayMissionRewardBase(int rewardId);
}

public interface IQuickPlayMissionCompleteRewardMapper
{
    QuickPlayMissionCompleteRewardBase? GetQuickPlayMissionCompleteRewardBase(int songId);
}

public interface IQuickPlayQuestMapper
{
    int GetTotalQuestCount();
    QuickPlayQuestBase? GetQuickPlayQuestBase(int questId);
}

public interface IQuickPlayMissionDescriptionMapper
{
    QuickPlayMissionDescription? GetQuickPlayMissionDescription(int id);
}
