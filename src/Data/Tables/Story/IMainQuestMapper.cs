namespace Velmora.Data;

public interface IMainQuestMapper
{
    MainQuestBase? GetMainQuest(int mainQuestId);
    IReadOnlyList<MainQuestBase> GetMainQuestList();

    /// <summary>Null for an episode without quests.</summary>
    IReadOnlyList<MainQuestBase>? GetMainQuestBaseListByEpisodeID(int episodeId);

    MainQuestSceneString? GetMainQuestSceneString(int mainQuestId);
    MainQuestPositionInfo? GetMainQuestPositionInfo(int mainQuestId);
    MainQuestEpisodeBase? GetMainQuestEpisode(int episodeId);
    IReadOnlyList<MainQuestEpisodeBase> GetMainQuestEpisodeList();
    IReadOnlyList<MainQuestEpisodeBase> GetMainQuestEpisodeListFilteredByChapter(int chapter);
}
