using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Adds an achievement for every kind of goal to the sample tables.</summary>
static class GoalAchievements
{
    /// <summary>The IDs of the sample achievements are lower.</summary>
    const int FirstId = 100;

    /// <summary>The achievements are never completed, so their counts keep growing.</summary>
    const int UnreachableCount = 1_000_000_000;

    /// <summary>
    /// The minimum values for the goals. The values in the tests, such as a score or a combo, reach some of them and
    /// miss others.
    /// </summary>
    static readonly int[] minimumValues = [0, 3, 60, 90, 100_000];

    /// <summary>
    /// Types without an achievement: those that only the server counts, and values that are no goals.
    /// </summary>
    static readonly GoalType[] excludedTypes =
    [
        GoalType.GT_NONE,
        GoalType.GT_DAILY_LOGIN,
        GoalType.GT_CLEAR_TRIALS,
        GoalType.GT_GET_PEAKPOINT,
        GoalType.GT_INGAME_TUTORIAL_COMPLETE,
        GoalType.GT_EVENT_POINT_TOTAL,
        GoalType.GT_EVENT_COUNT_TOTAL,
        GoalType.GT_CHARACTER_COLLECT_CLEAR,
        GoalType.GT_ADV_CLEAR_ACHIEVEMENT,
        GoalType.MAX_GOAL_TYPE,
    ];

    /// <summary>Copies the sample tables into a folder and adds the achievements to them.</summary>
    public static void WriteTables(TestFolder folder)
    {
        string tables = Repository.File("content/tables");
        foreach (var file in Directory.EnumerateFiles(tables, "*", SearchOption.AllDirectories))
        {
            var copy = folder.File(Path.GetRelativePath(tables, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        var type = Enum.GetValues<GoalType>()
            .Except(excludedTypes)
            .SelectMany(
                static subType => Enum.GetValues<GoalSubType>().Except([GoalSubType.MAX_GOAL_SUBTYPE]),
                static (type, kind) => (Type: type, Kind: kind)
            )
            .SelectMany(static _ => minimumValues, static (goal, value) => (goal.Type, goal.Kind, Value: value))
            .Index();
        File.AppendAllLines(
            folder.File("Quest/vl2_bt_achievement.csv"),
            type.Select(static goal =>
                $"{FirstId + goal.Index},{GetText(goal.Item.Type)},{GetText(goal.Item.Kind)},0,0,{goal.Item.Value},0,{GetCountMethod(goal.Item.Type)},{FirstId + goal.Index},Y"
            )
        );
        File.AppendAllLines(
            folder.File("Quest/vl2_bt_achievement_detail.csv"),
            type.Select(static goal =>
                $"{FirstId + goal.Index},{FirstId + goal.Index},,,{UnreachableCount},CASH,0,1,,,,1,,Y"
            )
        );
    }

    /// <summary>
    /// The number of friends replaces the previous count, because each login reports all of them again.
    /// </summary>
    static string GetCountMethod(GoalType type) => type == GoalType.GT_FRIEND_COUNT ? "ASSIGN" : "ADD";

    static string GetText<T>(T value)
        where T : struct, Enum => TableTexts<T>.Format(value);
}
