namespace Velmora.Data;

/// <summary>Finds the quests and episodes of the story.</summary>
public interface IMainQuestMapper
{
    MainQuestBase? GetMainQuest(int mainQuestId);
    IReadOnlyList<MainQuestBase> GetMainQuestList();

    /// <summary>Returns the quests of an episode, or null if it has none.</summary>
    IReadOnlyList<MainQuestBase>? GetMainQuestBaseListByEpisodeID(int episodeId);

    MainQuestSceneString? GetMainQuestSceneString(int mainQuestId);
    MainQuestPositionInfo? GetMainQuestPositionInfo(int mainQuestId);
    MainQuestEpisodeBase? GetMainQuestEpisode(int episodeId);
    IReadOnlyList<MainQuestEpisodeBase> GetMainQuestEpisodeList();
    IReadOnlyList<MainQuestEpisodeBase> GetMainQuestEpisodeListFilteredByChapter(int chapter);
}
