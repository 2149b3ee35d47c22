using Velmora.Data;

namespace Velmora;

/// <summary>A quest of the story as screens show it.</summary>
/// <param name="UserMainQuest">Null for a quest that came after the game had started.</param>
public sealed record MainQuestData(
    MainQuestBase MainQuestBase,
    UserMainQuest? UserMainQuest,
    MainQuestSceneString? MainQuestString
)
{
    public MainQuestPositionInfo? PositionInfo => MainQuestBase.PositionInfo;
    public string FormattedQuestNumber => MainQuestBase.FormattedQuestNumber;
    public string QuestNumberString => MainQuestBase.QuestNumberString;

    /// <summary>Its number. What stands beside the story has the same numbers, and is called by its title.</summary>
    public string Name =>
        MainQuestBase is { IsSideQuest: true } or { Chapter: MainQuestBase.SideStoryChapter }
            ? MainQuestString?.TitleText ?? ""
            : FormattedQuestNumber;
}

/// <summary>How far the player is with a quest of the story.</summary>
public sealed class UserMainQuest(MainQuestBase quest)
{
    public int ChapterNo => quest.Chapter;
    public int EpisodeNo => quest.EpisodeID;
    public int MainQuestId => quest.MainQuestID;
    public string FormattedQuestNumber => quest.FormattedQuestNumber;
    public StageState State { get; set; }

    /// <summary>The quest that has to be done before, maybe one of another chapter; null for none.</summary>
    public UserMainQuest? PrevUserMainQuest { get; set; }
}
