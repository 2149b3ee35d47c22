using Velmora.Data;

namespace Velmora;

/// <summary>What screens and other managers ask of the missions.</summary>
public partial interface IUserQuestMapper
{
    /// <summary>Counts something that the player did. The answer is what it completed, or null while a story runs and nothing counts.</summary>
    IReadOnlyList<QuestBase>? CheckQuest(GoalType type, int count, GoalSubType subType = default, int value = 0, int id = 0, int grade = 0);
}

/// <summary>What screens ask about the missions that open songs.</summary>
public partial interface IUserSongUnlockMissionMapper;
