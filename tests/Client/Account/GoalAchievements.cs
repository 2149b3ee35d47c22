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
    /// Types without an achievement: those that only the server counts, and values that are not goals.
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
        List<string> achievements = [];
        List<string> steps = [];
        int id = FirstId;
        foreach (var type in Enum.GetValues<GoalType>().Except(excludedTypes))
        foreach (var subType in Enum.GetValues<GoalSubType>().Except([GoalSubType.MAX_GOAL_SUBTYPE]))
        foreach (int value in minimumValues)
        {
            // Type, subtype, grade, ID, minimum value, and count of the goal. The steps contain the real count.
            achievements.Add($"{id},{GetText(type)},{GetText(subType)},0,0,{value},0,{GetCountMethod(type)},{id},Y");
            steps.Add($"{id},{id},,,{UnreachableCount},CASH,0,1,,,,1,,Y");
            id++;
        }
        File.AppendAllLines(folder.File("Quest/vl2_bt_achievement.csv"), achievements);
        File.AppendAllLines(folder.File("Quest/vl2_bt_achievement_detail.csv"), steps);
    }

    /// <summary>
    /// The number of friends replaces the previous count, because each login reports all of them again.
    /// </summary>
    static string GetCountMethod(GoalType type) => type == GoalType.GT_FRIEND_COUNT ? "ASSIGN" : "ADD";

    static string GetText<T>(T value)
        where T : struct, Enum => TableTexts<T>.Format(value);
}
