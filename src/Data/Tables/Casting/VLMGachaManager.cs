/*
 * Loads the castings and the entries of the casting screen, and answers lookups on both. Once the
 * tables are loaded, GetLoadBatches rejects castings that are shown twice and builds the pages, so
 * that reading a page later needs no filtering or sorting.
 */
namespace Velmora.Data;

/// <summary>The tables of the castings and of the casting screen.</summary>
public sealed class VLMGachaManager() : TableManager("Gacha"), IGachaMapper, IGachaUIMapper
{
    readonly GameTable<int, GachaBase> castings = new("Gacha/vl2_bt_gacha", static row => row.Id);
    readonly GameTable<GachaUI> entries = new("Gacha/gacha_ui");

    RowGroups<(GachaUIType, GachaGradeType), GachaUI> pages = new([]);

    public override IEnumerable<GameTable[]> GetLoadBatches()
    {
        yield return [castings, entries];
        var entriesByCasting = entries.Rows.Where(static row => row.GachaId != 0).GroupBy(static row => row.GachaId);
        // The second row of a group is the duplicate, and the error points to it.
        foreach (var group in entriesByCasting)
            if (group.Skip(1).FirstOrDefault() is { } duplicate)
                throw entries.CreateRowException(duplicate, $"another row shows the casting {group.Key}");

        // Sorting comes before grouping, so that the unfiltered and the filtered lists have the
        // same order. Entries with equal IDs keep their order in the table.
        var sortedEntries = entries.Rows.OrderBy(static row => row.Id);
        // A Super entry of the BONUS page is stored under (BONUS, Max) and (BONUS, Super). Entries
        // of class Max are left out of the second part, or they would be listed twice under one
        // key.
        pages = new([
            .. sortedEntries.Select(static row => ((row.UIType, GachaGradeType.Max), row)),
            .. sortedEntries
                .Where(static row => row.GachaGradeType != GachaGradeType.Max)
                .Select(static row => ((row.UIType, row.GachaGradeType), row)),
        ]);
    }

    public GachaBase? GetGacha(int id) => castings.Find(id);

    public GachaBase? GetGachaByCost(RewardType type, int costId) =>
        castings.Rows.FirstOrDefault(casting => casting.Cost.Any(cost => cost.Type == type && cost.Id == costId));

    public IReadOnlyList<GachaBase> GetGachaList() => castings.Rows;

    public IReadOnlyList<GachaUI> GetGachaList(GachaUIType type, GachaGradeType gradeType) => pages[(type, gradeType)];
}
