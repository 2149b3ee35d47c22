using Velmora.Data;

namespace Velmora;

/// <summary>A quest as the map of the story shows it.</summary>
public sealed class MainQuestItemData(MainQuestData data)
{
    public MainQuestData Data => data;
    public MainQuestBase Row => data.MainQuestBase;
    public StageState State => data.UserMainQuest?.State ?? StageState.ST_LOCKED;
    public bool IsClear => State == StageState.ST_COMPLETED;
    public bool IsSubQuest => Row.IsSideQuest;
    public bool IsNew => NewMaker.mainStory.IsNew(Row.Chapter, Row.MainQuestID);
}

/// <summary>An episode of the story, which the map shows as a planet.</summary>
/// <param name="quests">The quests that are shown to the player.</param>
public sealed class MainQuestEpisodeData(MainQuestEpisodeBase row, IReadOnlyList<MainQuestItemData> quests)
{
    public MainQuestEpisodeBase MainQuestEpisodeBase => row;
    public int EpisodeId => row.EpisodeID;
    public IReadOnlyList<MainQuestItemData> MainQuestDataList => quests;
    public StageState State { get; init; }

    /// <summary>Whether all main quests are cleared. Side quests are optional.</summary>
    public bool AllClear => quests.Count > 0 && quests.All(static quest => quest.IsClear || quest.IsSubQuest);

    /// <summary>Whether all side quests are cleared.</summary>
    public bool SubClear => quests.Count > 0 && quests.All(static quest => quest.IsClear || !quest.IsSubQuest);

    /// <summary>Whether any main quest is open or cleared.</summary>
    public bool HasUnlocked => quests.Any(static quest => !quest.IsSubQuest && quest.State != StageState.ST_LOCKED);
    public bool HasNew => quests.Any(static quest => quest.IsNew);
}
