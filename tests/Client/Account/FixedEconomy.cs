namespace Velmora.Tests;

/// <summary>
/// Replaces numbers that authors often tune, so that tests with exact values don't depend on them: the experience for
/// each level, the missions that unlock songs, and the prices of songs and costumes.
/// </summary>
static class FixedEconomy
{
    const int MaxLevel = 60;
    const string Costume = "1201,";
    const string CheapCostume = Costume + "5,Track Captain,Atlas_Shop,package,,0,CASH,250,LIFE,1";

    /// <summary>One mission for each kind of goal.</summary>
    const string SongMissions = """
        song_unlock_quest_id,sequence,goal_type,goal_sub_type,goal_grade,goal_id,goal_value,goal_count,goal_count_method,reward_type,reward_id,reward_value,status
        1,1,PLAYER_LEVEL,,0,0,0,2,ADD,SONG,3,1,Y
        2,2,DAILY_MISSION_REWARD,,0,0,0,2,ADD,SONG,4,1,Y
        3,3,GACHA,,0,0,0,10,ADD,SONG,5,1,Y
        4,4,TRAINING,,0,0,0,40,ADD,SONG,7,1,Y
        5,5,DAILY_MISSION_REWARD,,0,0,0,25,ADD,SONG,9,1,Y

        """;

    /// <summary>The packages of the song shop, with the ID of the song, the currency and the price.</summary>
    static readonly (int Package, int Song, string Price)[] songOffers =
    [
        (901, 3, "GOLD,20000"),
        (902, 4, "PEAK_POINT,1500"),
        (903, 5, "CASH,200"),
        (904, 7, "GOLD,25000"),
        (905, 9, "CASH,200"),
    ];

    /// <summary>Changes a copy of the sample tables.</summary>
    public static void WriteTables(TestFolder tables)
    {
        File.WriteAllText(tables.File("Quest/vl2_bt_song_unlock_quest.csv"), SongMissions);
        File.WriteAllLines(
            tables.File("Etc/vl2_bt_exp.csv"),
            ["level,exp", .. Enumerable.Range(1, MaxLevel).Select(static level => $"{level},{100 + 60 * level}")]
        );
        ReplaceSongOffers(tables);
        string packages = tables.File("Shop/vl2_bt_package.csv");
        File.WriteAllLines(
            packages,
            File.ReadAllLines(packages).Select(static row => row.StartsWith(Costume) ? CheapCostume : row)
        );
    }

    static void ReplaceSongOffers(TestFolder tables)
    {
        const string songPackage = "90"; // The IDs of these packages and their products start with these digits.
        Replace(
            "vl2_bt_package",
            static offer => $"{offer.Package},4,A song,Atlas_Shop,song_1,,0,{offer.Price},LIFE,1"
        );
        Replace("vl2_bt_package_product", static offer => $"{offer.Package}1,{offer.Package},{offer.Package}1");
        Replace("vl2_bt_product", static offer => $"{offer.Package}1,SONG,{offer.Song},1,0,INVEN");
        Replace(
            "shopUI_cn",
            static offer => $"{offer.Package},MUSIC,,Songs,A song,,,,,Atlas_Shop,song_1,N,{offer.Package}"
        );

        void Replace(string table, Func<(int Package, int Song, string Price), string> createRow)
        {
            string path = tables.File($"Shop/{table}.csv");
            var otherRows = File.ReadAllLines(path).Where(static row => !row.StartsWith(songPackage));
            File.WriteAllLines(path, [.. otherRows, .. songOffers.Select(createRow)]);
        }
    }
}
