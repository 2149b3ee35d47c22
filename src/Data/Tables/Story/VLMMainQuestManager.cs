/*
 * Loads the story tables and links them, so that quests can be found by id or episode and episodes
 * by id or chapter. After the batch is loaded, GetLoadBatches sorts the episodes, groups the
 * quests and gives each quest the values it takes from its episode and map position.
 */
namespace Velmora.Data;

/// <summary>The tables of the story: chapters consist of episodes, and episodes of quests.</summary>
public sealed class VLMMainQuestManager() : TableManager("MainQuest"), IMainQuestMapper
{
    readonly GameTable<int, MainQuestSceneString> texts = new(
        "MainQuest/mainquest_string_",
        static row => row.MainQuestID
    );
    readonly GameTable<int, MainQuestPositionInfo> positions = new(
        "MainQuest/mainquest_quest_pos",
        static row => row.MainQuestID,
        DuplicateKeys.KeepFirst
    );
    readonly GameTable<int, MainQuestEpisodeBase> episodes = new(
        "MainQuest/vl2_bt_main_quest_episode",
        static row => row.EpisodeID
    );
    readonly GameTable<int, MainQuestBase> quests = new(
        "MainQuest/vl2_bt_main_quest",
        static row => row.MainQuestID,
        DuplicateKeys.KeepFirst
    );

    IReadOnlyList<MainQuestEpisodeBase> episodesInOrder = [];
    RowGroups<int, MainQuestBase> questsByEpisode = new([]);

    public override IEnumerable<GameTable[]> GetLoadBatches()
    {
        yield return [texts, positions, episodes, quests];
        episodesInOrder = [.. episodes.Rows.OrderBy(static episode => episode.EpisodeSequence)];
        // The quests are passed on in table order, not sorted by their sequence.
        questsByEpisode = new(quests.Rows.Select(static quest => (quest.EpisodeID, quest)));
        foreach (var quest in quests.Rows)
        {
            // A quest can't be numbered without its episode, so a missing one ends loading with an
            // exception that names the row.
            var episode =
                GetMainQuestEpisode(quest.EpisodeID)
                ?? throw quests.CreateRowException(quest, $"there is no episode {quest.EpisodeID}");
            // A missing position is allowed and passed on as null. Quest 5 of the episode with
            // sequence 3 gets the unique sequence 5 + 3 * 10000 = 30005.
            quest.Initialize(episode, GetMainQuestPositionInfo(quest.MainQuestID));
        }
    }

    public MainQuestBase? GetMainQuest(int mainQuestId) => quests.Find(mainQuestId);

    public IReadOnlyList<MainQuestBase> GetMainQuestList() => quests.Rows;

    /// <summary>
    /// An empty group becomes null, so callers have to check for null, not for a count of 0.
    /// </summary>
    public IReadOnlyList<MainQuestBase>? GetMainQuestBaseListByEpisodeID(int episodeId) =>
        questsByEpisode[episodeId] is { Count: > 0 } episodeQuests ? episodeQuests : null;

    public MainQuestSceneString? GetMainQuestSceneString(int mainQuestId) => texts.Find(mainQuestId);

    public MainQuestPositionInfo? GetMainQuestPositionInfo(int mainQuestId) => positions.Find(mainQuestId);

    public MainQuestEpisodeBase? GetMainQuestEpisode(int episodeId) => episodes.Find(episodeId);

    public IReadOnlyList<MainQuestEpisodeBase> GetMainQuestEpisodeList() => episodesInOrder;

    /// <summary>
    /// Builds a new list on each call, in story order, which is empty for an unknown chapter.
    /// </summary>
    public IReadOnlyList<MainQuestEpisodeBase> GetMainQuestEpisodeListFilteredByChapter(int chapter) =>
        [.. episodesInOrder.Where(episode => episode.Chapter == chapter)];
}
