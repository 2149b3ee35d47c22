using Velmora.Data;

namespace Velmora;

/// <summary>
/// A chapter as the map shows it: which planets there are, which of them are open, and which quest comes next.
/// </summary>
public sealed class StoryChapter
{
    /// <param name="quests">Those of the chapter, in any order.</param>
    /// <param name="episodes">Those of the chapter, in their order.</param>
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

    /// <summary>In the order of the story, also those that aren't shown yet.</summary>
    public IReadOnlyList<MainQuestItemData> Quests { get; }

    public List<MainQuestEpisodeData> Episodes { get; } = [];

    /// <summary>All up to the first that is locked.</summary>
    public IReadOnlyList<MainQuestEpisodeData> VisibleEpisodes { get; }

    /// <summary>Null for an empty chapter.</summary>
    public MainQuestItemData? Focus { get; }

    /// <summary>A side quest shows once it is open.</summary>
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
    /// The first episode is always open. Another one opens with its first main quest, which in turn waits for the
    /// episode before.
    /// </summary>
    MainQuestEpisodeData WithState(MainQuestEpisodeData episode) =>
        new(episode.MainQuestEpisodeBase, episode.MainQuestDataList)
        {
            State =
                episode.AllClear ? StageState.ST_COMPLETED
                : Episodes.Count == 0 || episode.HasUnlocked ? StageState.ST_UNLOCKED
                : StageState.ST_LOCKED,
        };
}
