using Velmora.Data;

namespace Velmora;

/// <summary>A quest of the story together with its texts and the player's progress.</summary>
/// <param name="UserMainQuest">Null if the quest was added to the tables after the game was started.</param>
public sealed record MainQuestData(
    MainQuestBase MainQuestBase,
    UserMainQuest? UserMainQuest,
    MainQuestSceneString? MainQuestString
)
{
    public MainQuestPositionInfo? PositionInfo => MainQuestBase.PositionInfo;
    public string FormattedQuestNumber => MainQuestBase.FormattedQuestNumber;
    public string QuestNumberString => MainQuestBase.QuestNumberString;

    /// <summary>
    /// The number of the quest, or its title if it is a side quest or part of a side story. Their numbers are not
    /// unique.
    /// </summary>
    public string Name =>
        MainQuestBase is { IsSideQuest: true } or { Chapter: MainQuestBase.SideStoryChapter }
            ? MainQuestString?.TitleText ?? ""
            : FormattedQuestNumber;
}

/// <summary>The player's progress in a quest of the story.</summary>
public sealed class UserMainQuest(MainQuestBase quest)
{
    public int ChapterNo => quest.Chapter;
    public int EpisodeNo => quest.EpisodeID;
    public int MainQuestId => quest.MainQuestID;
    public string FormattedQuestNumber => quest.FormattedQuestNumber;
    public StageState State { get; set; }

    /// <summary>The quest that has to be completed first, or null if there is none.</summary>
    public UserMainQuest? PrevUserMainQuest { get; set; }
}
