using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The kinds of missions.</summary>
[TableTexts(unknownValue: QuestType.MAX)]
public enum QuestType
{
    [Text("DAILY_MISSION")] DailyMission,
    [Text("SONG_UNLOCK")] SongUnlock,
    [Text("BONUS_MISSION")] BonusMission,
    [Text("ACHIEVEMENT")] Achievement,
    [Text("SUDDEN_MISSION")] SuddenMission,
    [Text("PLAY_EVENT_BONUS")] PlayEventBonus,
    [Text("CHARACTER_COLLECTION_GROUP")] CharacterCollectionGroup,
    [Text("ADVENTURE")] AdventureMission,
    [Text("MARIGOMISSION")] MarigoMission,
    MAX,
}

public sealed class QuestTypeConverter : TableTextConverter<QuestType>;

/// <summary>Whether new progress is added to the count of a mission, or replaces it if it is higher.</summary>
[TypeConverter(typeof(GoalCountMethodConverter)), TableTexts(unknownValue: -1, NullValue = GoalCountMethod.GCM_ADD, IsReadOnly = true)]
public enum GoalCountMethod
{
    [Text("ADD")] GCM_ADD,
    [Text("ASSIGN")] GCM_ASSIGN,
    GCM_MAX, // Has no text, because only missions of events use it, which aren't in the tables.
}

public sealed class GoalCountMethodConverter : TableTextConverter<GoalCountMethod>;

/// <summary>
/// How the reward of an event's mission is given: as soon as the mission is completed, or when the player collects it.
/// </summary>
[TypeConverter(typeof(RewardMethodTypeConverter)), TableTexts(unknownValue: RewardMethodType.NONE, Case = LetterCase.Lower, IsReadOnly = true)]
public enum RewardMethodType
{
    [Text("")] NONE,
    [Text("direct")] DIRECT,
    [Text("indirect")] INDIRECT,
}

public sealed class RewardMethodTypeConverter : TableTextConverter<RewardMethodType>;

/// <summary>The kinds of events.</summary>
[TypeConverter(typeof(PlayEventTypeConverter)), TableTexts(unknownValue: -1, Case = LetterCase.Lower, NullValue = PlayEventType.NONE)]
public enum PlayEventType
{
    [Text("")] NONE,
    [Text("ingame")] INGAME,
    [Text("marigo")] MARIGO,
    [Text("marigo2")] MARIGO2,
    [Text("puzzle")] PUZZLE,
    [Text("charge")] CHARGE,
    [Text("attend")] ATTEND,
    [Text("trade")] TRADE,
    MARBLE, // Has no text, because the board game has commands of its own.
}

public sealed class PlayEventTypeConverter : TableTextConverter<PlayEventType>;

/// <summary>What a banner in the lobby opens.</summary>
[TypeConverter(typeof(ScrollEventTypeConverter)), TableTexts(unknownValue: ScrollEventType.Max, Case = LetterCase.Upper)]
public enum ScrollEventType
{
    [Text("INTERNAL")] Internal,
    [Text("EXTERNAL")] External,
    [Text("PACKAGE")] Package,
    [Text("MOVESCENE")] MoveScene,
    [Text("POPUP")] Popup,
    Max,
}
// csharpier-ignore-end

public sealed class ScrollEventTypeConverter : TableTextConverter<ScrollEventType>;
