using Orrik.Foundation;

namespace Velmora.Data;

partial class MainQuestBase
{
    /// <summary>The chapter of the stories beside the story.</summary>
    public const int SideStoryChapter = 101;

    const string MainQuest = "main";
    const string SideQuest = "sub";
    const int SequencesPerEpisode = 10000;
    const int LastQuestSequence = 99;

    /// <summary>Nobody waits for a side quest, and it shows only once it is open.</summary>
    public bool IsSideQuest => PositionInfo?.QuestType == SideQuest;

    /// <summary>The episode's place in the whole story.</summary>
    public int EpisodeSequence => UniqueSequence / SequencesPerEpisode;

    /// <summary>Such as "2-3"; the last quest of some episodes is "2-X".</summary>
    public string FormattedQuestNumber =>
        $"{EpisodeChapterSeq}-{(MainQuestSequence == LastQuestSequence ? "X" : MainQuestSequence)}";

    public string QuestNumberString => "STR_QUEST_NUMBER_FORMAT".UiLocalize(FormattedQuestNumber);

    /// <summary>The same behind the name of the chapter.</summary>
    public string StoryQuestNumberString =>
        "STR_STORY_NUMBER_FORMAT".UiLocalize($"MAINSTORY_TITLE_{Chapter}".UiLocalize(), QuestNumberString);

    /// <summary>The planet of an episode is that of its last quest; none for one whose end isn't written yet.</summary>
    public static string GetPlanetSpriteName(IEnumerable<MainQuestBase> episode) =>
        episode
            .LastOrDefault(static quest => quest.PositionInfo is { IsFinal: true, QuestType: MainQuest })
            ?.PositionInfo?.PlanetSpriteName
        ?? "";

    internal void Initialize(MainQuestEpisodeBase episode, MainQuestPositionInfo? position)
    {
        UniqueSequence = MainQuestSequence + episode.EpisodeSequence * SequencesPerEpisode;
        (Chapter, EpisodeChapterSeq, PositionInfo) = (episode.Chapter, episode.ChapterSequence, position);
        UnlockConditions = new Dictionary<ConditionType, int> { [ConditionType.CT_Level] = StartConditionValue };
    }
}
