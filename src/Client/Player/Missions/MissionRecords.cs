using Velmora.Data;

namespace Velmora;

/// <summary>
/// The player's progress in an achievement or in a mission of an adventure. All of its steps share the count.
/// </summary>
public sealed class UserAchievementRecord(int id, int count) : UserQuestRecord(id, count);

/// <summary>The player's progress in a task of a collection with one of its stars.</summary>
public sealed class UserCollectionGroupQuestRecord : UserQuestRecord
{
    public UserCollectionGroupQuestRecord(CharacterCollectionGroupQuest mission, int count = 0, int value = 0)
        : base(mission.Id, count)
    {
        GroupId = mission.GroupId;
        QuestId = mission.QuestId;
        Value = value;
        BeforeValue = value;
    }

    public int GroupId { get; }
    public int QuestId { get; }
}
