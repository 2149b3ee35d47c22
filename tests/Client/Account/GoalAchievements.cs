using Velmora.Data;

namespace Velmora.Tests;

/// <summary>The sample tables with an achievement for everything that missions can count.</summary>
static class GoalAchievements
{
    const int FirstId = 100;
    const int UnreachableCount = 1_000_000_000;

    /// <summary>
    /// A goal takes what comes to this. A song's score, a combo, a tour's stars: each is on both sides of one of them.
    /// </summary>
    static readonly int[] minimumValues = [0, 3, 60, 90, 100_000];

    /// <summary>The game hears of these from the server alone.</summary>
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

    /// <summary>Friends are told anew with each login, all of them.</summary>
    static string GetCountMethod(GoalType type) => type == GoalType.GT_FRIEND_COUNT ? "ASSIGN" : "ADD";

    static string GetText<T>(T value)
        where T : struct, Enum => TableTexts<T>.Format(value);
}
