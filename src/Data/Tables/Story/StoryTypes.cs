using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>
/// How a story quest is completed: by a song, by its script, or by a tutorial that reports the result itself.
/// </summary>
[TypeConverter(typeof(MainQuestTypeConverter)), TableTexts(unknownValue: MainQuestType.MAX, Case = LetterCase.Upper)]
public enum MainQuestType
{
    [Text("INGAME")] INGAME,
    [Text("OUTGAME_CONTENT_GUIDE")] OUTGAME_CONTENT_GUIDE,
    [Text("OUTGAME_CONTENT_COMPLETE")] OUTGAME_CONTENT_COMPLETE,
    MAX,
}

public sealed class MainQuestTypeConverter : TableTextConverter<MainQuestType>;

/// <summary>What a story quest requires besides the quests before it.</summary>
[TypeConverter(typeof(MainQuestStartConditionTypeConverter)), TableTexts(unknownValue: MainQuestStartConditionType.NONE, Case = LetterCase.Upper)]
public enum MainQuestStartConditionType
{
    [Text("")] NONE,
    [Text("USER_LEVEL")] USER_LEVEL,
}
// csharpier-ignore-end

public sealed class MainQuestStartConditionTypeConverter : TableTextConverter<MainQuestStartConditionType>;
