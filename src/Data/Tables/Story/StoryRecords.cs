using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>A quest of the story.</summary>
public sealed partial class MainQuestBase : IUnlockCondition
{
    // csharpier-ignore-start
    [CsvColumn("main_quest_id")] public int MainQuestID { get; set; }
    [CsvColumn("main_quest_episode_id")] public int EpisodeID { get; set; }
    [CsvColumn("sequence")] public int MainQuestSequence { get; set; }
    [CsvColumn("resource_key")] public string ResourceKey { get; set; } = "";
    [CsvColumn("image_name")] public string ImageName { get; set; } = "";
    [CsvColumn("quest_type")] public MainQuestType MainQuestType { get; set; }
    [CsvColumn("song_pattern_id")] public int SongPatternId { get; set; }
    [CsvColumn("start_condition_type")] public MainQuestStartConditionType StartConditionType { get; set; }
    [CsvColumn("start_condition_value")] public int StartConditionValue { get; set; }
    [CsvCompoundList(2)] public StageGoal[] StageGoal { get; set; } = [];
    [CsvCompoundList(3)] public RewardBaseList[] Rewards { get; set; } = [];
    // csharpier-ignore-end

    // The following properties are set after loading.

    /// <summary>What the player must have reached to start the quest.</summary>
    public IReadOnlyDictionary<ConditionType, int> UnlockConditions { get; set; } =
        new Dictionary<ConditionType, int>();

    /// <summary>The position of the quest in the whole story.</summary>
    public int UniqueSequence { get; set; }

    public int Chapter { get; set; }

    /// <summary>The number of the episode within its chapter.</summary>
    public int EpisodeChapterSeq { get; set; }

    /// <summary>Null if the quest is not on the map.</summary>
    public MainQuestPositionInfo? PositionInfo { get; set; }
}

// csharpier-ignore-start
/// <summary>An episode of the story, which consists of several quests.</summary>
public sealed class MainQuestEpisodeBase
{
    [CsvColumn("main_quest_episode_id")] public int EpisodeID { get; set; }
    [CsvColumn("sequence")] public int EpisodeSequence { get; set; }
    [CsvColumn("chapter")] public int Chapter { get; set; }
    [CsvColumn("chapter_sequence")] public int ChapterSequence { get; set; }
    [CsvColumn("description")] public string Description { get; set; } = "";
}

/// <summary>The position of a quest on the story map.</summary>
public sealed class MainQuestPositionInfo
{
    [CsvColumn("main_quest_id")] public int MainQuestID { get; set; }
    [CsvColumn("quest_type")] public string QuestType { get; set; } = "";
    [CsvColumn("coord")] public CustomVector3 LocalPos { get; set; }
    [CsvColumn("is_final")] public bool IsFinal { get; set; }
    [CsvColumn("planet_sprite_name")] public string PlanetSpriteName { get; set; } = "";
}

/// <summary>The texts of a quest.</summary>
public sealed class MainQuestSceneString
{
    [CsvColumn("quest_id")] public int MainQuestID { get; set; }
    [CsvColumn("desc_type")] public string MainQuestDescType { get; set; } = "";
    [CsvColumn("title_text")] public string TitleText { get; set; } = "";
    [CsvColumn("info_text")] public string InfoText { get; set; } = "";
    [CsvColumn("sub_info_text")] public string SubInfoText { get; set; } = "";
}
// csharpier-ignore-end
