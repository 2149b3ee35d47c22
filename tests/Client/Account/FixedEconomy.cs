namespace Velmora.Tests;

/// <summary>
/// Replaces numbers that authors often tune, so that tests with exact values don't depend on them: the experience for
/// each level, the missions that unlock songs, and the prices of songs and costumes.
/// </summary>
static class FixedEconomy
{
    const int MaxLevel = 60;

    /// <summary>One mission for each kind of goal.</summary>
    const string SongMissions = """
        song_unlock_quest_id,sequence,goal_type,goal_sub_type,goal_grade,goal_id,goal_value,goal_count,goal_count_method,reward_type,reward_id,reward_value,status
        1,1,PLAYER_LEVEL,,0,0,0,2,ADD,SONG,3,1,Y
        2,2,DAILY_MISSION_REWARD,,0,0,0,2,ADD,SONG,4,1,Y
        3,3,GACHA,,0,0,0,10,ADD,SONG,5,1,Y
        4,4,TRAINING,,0,0,0,40,ADD,SONG,7,1,Y
        5,5,DAILY_MISSION_REWARD,,0,0,0,25,ADD,SONG,9,1,Y

        """;

    /// <summary>Currency and price of packages that contain a song or a costume.</summary>
    static readonly Dictionary<string, string> prices = new()
    {
        ["901"] = "GOLD,20000",
        ["902"] = "PEAK_POINT,1500",
        ["903"] = "CASH,200",
        ["904"] = "GOLD,25000",
        ["905"] = "CASH,200",
        ["1201"] = "CASH,250",
    };

    /// <summary>Changes a copy of the sample tables.</summary>
    public static void WriteTables(TestFolder tables)
    {
        File.WriteAllText(tables.File("Quest/vl2_bt_song_unlock_quest.csv"), SongMissions);
        File.WriteAllLines(
            tables.File("Etc/vl2_bt_exp.csv"),
            ["level,exp", .. Enumerable.Range(1, MaxLevel).Select(static level => $"{level},{100 + 60 * level}")]
        );
        string packages = tables.File("Shop/vl2_bt_package.csv");
        File.WriteAllLines(packages, File.ReadAllLines(packages).Select(SetPrice));
    }

    static string SetPrice(string row)
    {
        const int currencyColumn = 7;
        string[] cells = row.Split(',');
        if (prices.TryGetValue(cells[0], out var price))
            (cells[currencyColumn], cells[currencyColumn + 1]) = (price.Split(',')[0], price.Split(',')[1]);
        return string.Join(',', cells);
    }
}
