using Velmora.Data;

namespace Velmora;

/// <summary>
/// Determines what the map shows of a chapter: the episodes, which of them are open, and which quest comes next.
/// </summary>
public sealed class StoryChapter
{
    /// <param name="quests">All quests of the chapter, in any order.</param>
    /// <param name="episodes">All episodes of the chapter, in their order.</param>
    public StoryChapter(IEnumerable<MainQuestData> quests, IReadOnlyList<MainQuestEpisodeBase> episodes)
    {
        Quests =
        [
            .. quests
                .OrderBy(static quest => quest.MainQuestBase.UniqueSequence)
                .Select(static quest => new MainQuestItemData(quest)),
        ];
        foreach (var row in episodes)
            Episodes.Add(WithState(new(row, GetVisibleQuests(row))));
        int lastOpen = Episodes.FindLastIndex(static episode => episode.State != StageState.ST_LOCKED);
        VisibleEpisodes = Episodes[..Math.Min(lastOpen + 2, Episodes.Count)];
        Focus =
            Quests.FirstOrDefault(static quest => quest.State == StageState.ST_UNLOCKED)
            ?? Quests.FirstOrDefault(static quest => quest.State == StageState.ST_LOCKED)
            ?? Quests.LastOrDefault();
    }

    /// <summary>All quests in the order of the story, including those that are not shown yet.</summary>
    public IReadOnlyList<MainQuestItemData> Quests { get; }

    public List<MainQuestEpisodeData> Episodes { get; } = [];

    /// <summary>
    /// The episodes that have a planet on the map: all up to the last open one, and the one after it.
    /// </summary>
    public IReadOnlyList<MainQuestEpisodeData> VisibleEpisodes { get; }

    /// <summary>
    /// The quest that the player has to play next. If there is none, the last quest of the chapter, or null if the
    /// chapter is empty.
    /// </summary>
    public MainQuestItemData? Focus { get; }

    /// <summary>Returns the quests that an episode shows. Side quests are hidden while they are locked.</summary>
    List<MainQuestItemData> GetVisibleQuests(MainQuestEpisodeBase episode) =>
        [
            .. Quests
                .Where(quest =>
                    quest.Row.EpisodeID == episode.EpisodeID
                    && !(quest.IsSubQuest && quest.State == StageState.ST_LOCKED)
                )
                .OrderBy(static quest => quest.Row.MainQuestSequence),
        ];

    /// <summary>
    /// Returns the episode with its state. The first episode is always open. Any other one is open if at least one of
    /// its main quests is open or cleared.
    /// </summary>
    MainQuestEpisodeData WithState(MainQuestEpisodeData episode) =>
        new(episode.MainQuestEpisodeBase, episode.MainQuestDataList) { State = GetState(episode) };

    StageState GetState(MainQuestEpisodeData episode)
    {
        if (episode.AllClear)
            return StageState.ST_COMPLETED;
        bool isFirst = Episodes.Count == 0; // The constructor adds the episodes one after another.
        return isFirst || episode.HasUnlocked ? StageState.ST_UNLOCKED : StageState.ST_LOCKED;
    }
}
