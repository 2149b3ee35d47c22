using Velmora.Data;

namespace Velmora;

/// <summary>A quest on the map of the story.</summary>
public sealed class MainQuestItemData(MainQuestData data)
{
    public MainQuestData Data => data;
    public MainQuestBase Row => data.MainQuestBase;
    public StageState State => data.UserMainQuest?.State ?? StageState.ST_LOCKED;
    public bool IsClear => State == StageState.ST_COMPLETED;
    public bool IsSubQuest => Row.IsSideQuest;
    public bool IsNew => NewMaker.mainStory.IsNew(Row.Chapter, Row.MainQuestID);
}

/// <summary>A planet on the map: an episode with the quests that are shown.</summary>
public sealed class MainQuestEpisodeData(MainQuestEpisodeBase row, IReadOnlyList<MainQuestItemData> quests)
{
    public MainQuestEpisodeBase MainQuestEpisodeBase => row;
    public int EpisodeId => row.EpisodeID;
    public IReadOnlyList<MainQuestItemData> MainQuestDataList => quests;
    public StageState State { get; init; }

    /// <summary>Side quests don't keep an episode open.</summary>
    public bool AllClear => quests.Count > 0 && quests.All(static quest => quest.IsClear || quest.IsSubQuest);
    public bool SubClear => quests.Count > 0 && quests.All(static quest => quest.IsClear || !quest.IsSubQuest);
    public bool HasUnlocked => quests.Any(static quest => !quest.IsSubQuest && quest.State != StageState.ST_LOCKED);
    public bool HasNew => quests.Any(static quest => quest.IsNew);
}
