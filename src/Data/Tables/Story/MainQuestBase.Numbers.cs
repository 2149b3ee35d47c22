using Orrik.Foundation;

namespace Velmora.Data;

partial class MainQuestBase
{
    /// <summary>The chapter of the stories beside the story.</summary>
    public const int SideStories = 101;

    const string MainQuest = "main";
    const string SideQuest = "sub";
    const int PerEpisode = 10000;
    const int Unnumbered = 99;

    /// <summary>Nobody waits for a side quest, and it shows only once it is open.</summary>
    public bool IsSide => PositionInfo?.QuestType == SideQuest;

    /// <summary>The episode's place in the whole story.</summary>
    public int EpisodeSequence => UniqueSequence / PerEpisode;

    /// <summary>Such as "2-3"; the last quest of some episodes is "2-X".</summary>
    public string FormattedQuestNumber =>
        $"{EpisodeChapterSeq}-{(MainQuestSequence == Unnumbered ? "X" : MainQuestSequence)}";

    public string QuestNumberString => "STR_QUEST_NUMBER_FORMAT".UiLocalize(FormattedQuestNumber);

    /// <summary>The same behind the name of the chapter.</summary>
    public string StoryQuestNumberString =>
        "STR_STORY_NUMBER_FORMAT".UiLocalize($"MAINSTORY_TITLE_{Chapter}".UiLocalize(), QuestNumberString);

    /// <summary>The planet of an episode is that of its last quest; none for one whose end isn't written yet.</summary>
    public static string PlanetOf(IEnumerable<MainQuestBase> episode) =>
        episode
            .LastOrDefault(static quest => quest.PositionInfo is { IsFinal: true, QuestType: MainQuest })
            ?.PositionInfo?.PlanetSpriteName
        ?? "";

    internal void Initialize(MainQuestEpisodeBase episode, MainQuestPositionInfo? position)
    {
        UniqueSequence = MainQuestSequence + episode.EpisodeSequence * PerEpisode;
        (Chapter, EpisodeChapterSeq, PositionInfo) = (episode.Chapter, episode.ChapterSequence, position);
        UnlockConditions = new Dictionary<ConditionType, int> { [ConditionType.CT_Level] = StartConditionValue };
    }
}
