/*
 * Checks the sample tables in three forms. Some tests read single tables as plain rows and look
 * for contradictions between them, one loads the CSV files into the data manager and walks through
 * all upgrades of the stars, and one makes packs in a temporary folder and loads each group from
 * them. Contradictions are collected as sentences by queries, so that a failure lists all of them
 * and not just the first.
 */
using System.Diagnostics;
using Velmora.Content;
using Velmora.Content.Tables;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Tests the tables of the sample content, and their packs as the game reads them. Writes an overview to
/// artifacts/tables.txt.
/// </summary>
public class SampleTableTests
{
    /// <summary>Writes the patch files to a folder, as if the game had downloaded them.</summary>
    sealed class Output(string source, string folder) : IOutput
    {
        public string Source => source;

        public void AddBuiltIn(string path, byte[] content) { }

        public void AddImage(string path, byte[] content) { }

        /// <summary>
        /// The tables are loaded from the subfolder TableSource.FolderName, so their paths have to
        /// start with it. Files are written at once, whether they are on demand or not.
        /// </summary>
        public void AddPatchFile(string path, byte[] content, bool onDemand)
        {
            var file = Path.Combine(folder, path);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file, content);
        }
    }

    [Fact]
    public void Cells_refer_only_to_rows_and_files_that_exist() =>
        Faults.AssertNone(TableCheck.FindFaults(Repository.File("content/tables")));

    [Fact]
    public void Covers_of_stories_show_only_characters_who_speak_in_them()
    {
        // Maps the path of each picture to the figures in it, which are separated by spaces in one
        // cell.
        var casts = Read("pictures/scenes")
            .ToDictionary(static scene => scene["path"], static scene => scene["cast"].Split(' '));
        // The speakers are the character ids in the script of the quest. A figure starts with such
        // an id, so 4_a stands for character 4. A cover that isn't in the table of pictures ends
        // the test with an exception.
        Faults.AssertNone(
            from quest in Read("tables/MainQuest/vl2_bt_main_quest")
            let speakers = Read($"tables/Scenario/Talk_cn/{quest["resource_key"]}_script")
                .Select(static line => line.GetNumber("character_id"))
                .ToHashSet()
            from figure in casts[$"StoryCover/{quest["image_name"]}"]
            where !speakers.Contains(int.Parse(figure.Split('_')[0]))
            select $"{quest["resource_key"]}: {figure} is on the cover {quest["image_name"]}, but never speaks"
        );
    }

    /// <summary>
    /// Otherwise, players complete both at once. If a chart changes, so do the scores for grades, but not the others.
    /// </summary>
    [Fact]
    public void Each_mission_of_a_song_needs_a_higher_score_than_the_one_before()
    {
        // The key must be unique, since a second chart for the same song and difficulty would
        // throw here.
        var charts = Read("tables/Song/vl2_bt_song_pattern")
            .ToDictionary(static chart => (chart["song_id"], chart["difficulty"]));
        // Pairs each mission with the next one in the order of the table. Equal scores are a fault
        // too. A comparison with null is false, so a pair with another kind of goal is never
        // reported.
        Faults.AssertNone(
            from missions in Read("tables/QuickPlay/vl2_bt_quick_mission")
                .GroupBy(static mission => (mission["song_id"], mission["difficulty"]))
            from pair in missions.Zip(missions.Skip(1))
            let score = GetScore(pair.First)
            let nextScore = GetScore(pair.Second)
            where score >= nextScore
            select $"Song {missions.Key}: the mission {pair.First["song_mission_id"]} needs {score} points, "
                + $"but the next one only {nextScore}"
        );

        // Returns null for goals that don't depend on the score, which are never compared.
        double? GetScore(Sheet.Row mission)
        {
            // Goals for grades take their points from the chart, and only HIGHSCORE has its own.
            // If an A needs 600000 points, a following HIGHSCORE of 500000 is therefore a fault.
            var chart = charts[(mission["song_id"], mission["difficulty"])];
            return mission["goal_type"] switch
            {
                "ARANK" => chart.GetNumber("judgment_a"),
                "SRANK" => chart.GetNumber("judgment_s"),
                "HIGHSCORE" => mission.GetNumber("goal_count"),
                _ => null,
            };
        }
    }

    /// <summary>
    /// The game uses 0 for missing rows, so stars couldn't be upgraded or would be upgraded for free.
    /// </summary>
    [Fact]
    public void Every_star_can_be_upgraded_to_the_maximum()
    {
        var tables = new VL2DataManager();
        tables.Load(new(TableFormat.Csv, Repository.File("content/tables")));
        var characters = tables.CharacterManager;
        // If this value were missing, it would be 0 and the loop over grades would check nothing.
        // The power would then stay 0 and fail the range at the end.
        int maxGrade = tables.ConfigManager.GetConfigValue("MAX_CHARACTER_GRADE", 0);

        foreach (
            var star in characters
                .GetReadOnlyUseCharacterBaseList()
                .Where(star => star.Type == NewCharacterBase.CharacterType.Basic)
        )
        {
            // It is kept from one grade to the next, so the first level of a grade must not be
            // weaker than the last level of the grade before.
            int lastPower = 0;
            for (int grade = star.DefaultGrade; grade <= maxGrade; grade++)
            {
                for (int level = 1; level <= characters.GetMaxLevel(grade); level++)
                {
                    int power = star.GetNote(grade, level, awaken: false);
                    // The formula is looked up as well, because a power of 0 alone wouldn't tell
                    // that its row is missing.
                    Assert.True(
                        characters.FindFormula(grade, level) != null && power >= lastPower,
                        $"{star.Name} loses power at grade {grade}, level {level}"
                    );
                    lastPower = power;
                    Assert.True(
                        characters.GetMaxExp(level) > 0
                            && characters.GetCharacterSellCost(grade, level) > 0
                            && characters.GetMetrialExp(grade, level) > 0
                    );
                }
                // The highest grade has no next one and thus needs no cost. Boosts count from 0 up
                // to and including the limit, so a limit of 5 needs six costs.
                if (grade < maxGrade)
                    for (int boost = 0; boost <= star.StatUpCount; boost++)
                        Assert.True(characters.GetEveolutionCost(grade, boost) > 0);
            }
            // No star is much stronger than the others at the end.
            Assert.InRange(lastPower, 1850, 2460);
            // The loop over boosts ends at the limit of the star itself, so it covers all boosts
            // of the game only if both limits are equal.
            Assert.Equal(
                (star.StatUpCount, star.SuperStatUpCount),
                (characters.GetMaxStatUpLevel(), characters.GetMaxSuperStatUpLevel())
            );
            Assert.True(
                characters.GetCharacterSuperStatUpCost(star.DefaultGrade, 0, 1) > 0
                    && characters.GetAwakeningCost(star.DefaultGrade) > 0
            );
            Assert.NotEmpty(characters.GetAwakeningMaterialList(star));
            // A skill that doesn't exist fails here too, with a NullReferenceException.
            Assert.Equal(tables.SkillManager.GetSkill(star.SkillId)!.MaxLevel, characters.GetMaxSkillLevel());
        }
    }

    [Fact]
    public void All_groups_of_tables_load_from_their_packs()
    {
        using var folder = new TestFolder();
        // The packs must be made before the groups are loaded, because loading reads them from
        // this folder.
        new TableMaker().Make(new Output(Repository.File("content"), folder.Path));

        var report = new List<string>();
        var errors = new List<string>();
        foreach (var group in new VL2DataManager().Groups)
        {
            long start = Stopwatch.GetTimestamp();
            try
            {
                group.Load(new(TableFormat.Packs, folder.File(TableSource.FolderName)));
            }
            catch (TableException error)
            {
                // An error is only noted, so that the remaining groups are still loaded and
                // reported.
                errors.Add(error.Message);
            }
            double milliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            // The rows are counted after loading. A group that failed is listed too, with the rows
            // it has by then.
            var tables = group.GetLoadBatches().SelectMany(batch => batch).ToList();
            int rowCount = tables.Sum(table => table.RowCount);
            report.Add($"{group.Name, -10} {tables.Count, 3} tables {rowCount, 6} rows {milliseconds, 7:0.0} ms");
        }
        var faults = TableCheck.FindFaults(Repository.File("content/tables"));
        // The report is written before the assertion, so that it exists when the test fails.
        // Faults in the cells are only listed here, while another test fails because of them.
        File.WriteAllLines(
            Repository.File("artifacts/tables.txt"),
            [.. report, "", .. errors, .. faults, $"{faults.Count} faults"]
        );

        Assert.Empty(errors);
    }

    /// <summary>Returns the rows of a table in the folder "content".</summary>
    static IReadOnlyList<Sheet.Row> Read(string table) => Sheet.Read(Repository.File($"content/{table}.csv")).Rows;
}
