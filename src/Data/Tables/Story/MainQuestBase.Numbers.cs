using Orrik.Foundation;

namespace Velmora.Data;

partial class MainQuestBase
{
    /// <summary>The chapter with the side stories.</summary>
    public const int SideStoryChapter = 101;

    const string MainQuest = "main";
    const string SideQuest = "sub";
    const int SequencesPerEpisode = 10000;

    /// <summary>The last quest of some episodes has this number, and is shown as "X".</summary>
    const int LastQuestSequence = 99;

    /// <summary>Whether this is a side quest. No other quest requires it, and it is hidden until it is open.</summary>
    public bool IsSideQuest => PositionInfo?.QuestType == SideQuest;

    /// <summary>The position of the episode in the whole story.</summary>
    public int EpisodeSequence => UniqueSequence / SequencesPerEpisode;

    /// <summary>
    /// The number of the quest in its chapter, such as "2-3". The last quest of some episodes is "2-X".
    /// </summary>
    public string FormattedQuestNumber =>
        $"{EpisodeChapterSeq}-{(MainQuestSequence == LastQuestSequence ? "X" : MainQuestSequence)}";

    /// <summary><see cref="FormattedQuestNumber"/> as a text in the player's language.</summary>
    public string QuestNumberString => "STR_QUEST_NUMBER_FORMAT".UiLocalize(FormattedQuestNumber);

    /// <summary>The name of the chapter and the number of the quest, in the player's language.</summary>
    public string StoryQuestNumberString =>
        "STR_STORY_NUMBER_FORMAT".UiLocalize($"MAINSTORY_TITLE_{Chapter}".UiLocalize(), QuestNumberString);

    /// <summary>
    /// Returns the sprite name of an episode's planet, which belongs to its last quest. Returns an empty text if the
    /// episode has no last quest yet.
    /// </summary>
    public static string GetPlanetSpriteName(IEnumerable<MainQuestBase> episode) =>
        episode
            .LastOrDefault(static quest => quest.PositionInfo is { IsFinal: true, QuestType: MainQuest })
            ?.PositionInfo?.PlanetSpriteName
        ?? "";

    internal void Initialize(MainQuestEpisodeBase episode, MainQuestPositionInfo? position)
    {
        UniqueSequence = MainQuestSequence + episode.EpisodeSequence * SequencesPerEpisode;
        Chapter = episode.Chapter;
        EpisodeChapterSeq = episode.ChapterSequence;
        PositionInfo = position;
        UnlockConditions = new Dictionary<ConditionType, int> { [ConditionType.CT_Level] = StartConditionValue };
    }
}
