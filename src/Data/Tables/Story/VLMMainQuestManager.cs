namespace Velmora.Data;

/// <summary>The quests of the story.</summary>
public sealed partial class VLMMainQuestManager() : TableManager("MainQuest"), IMainQuestMapper
{
    public override IEnumerable<GameTable[]> Waves() => [];

    public MainQuestBase? GetMainQuest(int mainQuestId) => null;
    public IReadOnlyList<MainQuestBase> GetMainQuestList() => [];
    public IReadOnlyList<MainQuestBase>? GetMainQuestBaseListByEpisodeID(int episodeId) => null;
    public MainQuestSceneString? GetMainQuestSceneString(int mainQuestId) => null;
    public MainQuestPositionInfo? GetMainQuestPositionInfo(int mainQuestId) => null;
    public MainQuestEpisodeBase? GetMainQuestEpisode(int episodeId) => null;
    public IReadOnlyList<MainQuestEpisodeBase> GetMainQuestEpisodeList() => [];
    public IReadOnlyList<MainQuestEpisodeBase> GetMainQuestEpisodeListFilteredByChapter(int chapter) => [];
}
