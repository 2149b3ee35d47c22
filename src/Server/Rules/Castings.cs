using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

// csharpier-ignore-start
/// <summary>
/// The weight of a grade in a casting. Its probability is the weight in relation to that of all other grades.
/// </summary>
public sealed class CastingWeight
{
    [CsvColumn("casting")] public int CastingId { get; set; }
    [CsvColumn("grade")] public int Grade { get; set; }
    [CsvColumn("weight")] public int Weight { get; set; }
}
// csharpier-ignore-end

/// <summary>The stars that castings feature for some time.</summary>
public sealed record PickUp(int Id, DateTime Start, DateTime End, IReadOnlyList<int> Stars);

/// <summary>
/// Draws stars and teachers for castings. Players see the same probabilities that are used for drawing.
/// </summary>
public sealed class Castings
{
    const int BestGrade = 5;
    const int MinFeaturedGrade = 4;
    const int FeaturedStarCount = 3;

    /// <summary>How many times as often a featured star is drawn as others of the same grade.</summary>
    const int FeaturedFactor = 5;
    const int DaysPerWeek = 7;

    /// <summary>Number of days from Monday to Saturday.</summary>
    const int Saturday = 5;

    readonly VL2DataManager tables;
    readonly ILookup<int, CastingWeight> weights;
    readonly Dictionary<int, GachaUI> entries;
    readonly List<NewCharacterBase> stars;

    public Castings(VL2DataManager tables, IEnumerable<CastingWeight> weights)
    {
        this.tables = tables;
        this.weights = weights.ToLookup(static row => row.CastingId);
        stars =
        [
            .. tables
                .CharacterManager.GetReadOnlyUseCharacterBaseList()
                .Where(static star => star.Type == NewCharacterBase.CharacterType.Basic)
                .OrderBy(static star => star.Id),
        ];
        entries = Enum.GetValues<GachaUIType>()
            .SelectMany(type => tables.GachaManager.GetGachaList(type, GachaGradeType.Max))
            .Where(static entry => entry.GachaId != 0)
            .ToDictionary(static entry => entry.GachaId);
        foreach (int id in entries.Keys)
            if (
                Find(id) is not { } casting
                || GetWeights(casting, now: default).All(static chance => chance.Weight == 0)
            )
                throw new InvalidDataException(
                    $"Nothing can be drawn from the casting {id}. Add weights for it to the table 'castings'."
                );
    }

    /// <summary>Returns a casting that the game offers, or null.</summary>
    public GachaBase? Find(int id) => entries.ContainsKey(id) ? tables.GachaManager.GetGacha(id) : null;

    /// <summary>Returns the first casting of a type, for boxes that contain one.</summary>
    public GachaBase GetFirst(GachaUIType type, GachaGradeType grade) =>
        tables.GachaManager.GetGacha(tables.GachaManager.GetGachaList(type, grade)[0].GachaId)!;

    /// <summary>Whether a casting contains teachers instead of stars.</summary>
    public bool ContainsTeachers(GachaBase casting) => entries[casting.Id].UIType == GachaUIType.STAFF_SCOUT;

    /// <summary>
    /// Returns the weight of each grade in a casting. Grades without any star or teacher have the weight 0. In some
    /// castings, the best grade has twice its weight on weekends.
    /// </summary>
    public IReadOnlyList<(int Grade, int Weight)> GetWeights(GachaBase casting, DateTime now)
    {
        bool isBonusActive = HasWeekendBonus(entries[casting.Id]) && GetWeekend(now).Start <= now;
        return [.. weights[casting.Id].Select(row => (row.Grade, GetWeight(row)))];

        int GetWeight(CastingWeight row)
        {
            if (GetCandidates(casting, row.Grade).Count == 0)
                return 0;
            return isBonusActive && row.Grade == BestGrade ? 2 * row.Weight : row.Weight;
        }
    }

    /// <summary>
    /// Draws a star or a teacher, and returns the ID. Featured stars are drawn more often than others of the same
    /// grade.
    /// </summary>
    public int Draw(GachaBase casting, DateTime now, PickUp pickUp)
    {
        int grade = WeightedRandom.Draw(GetWeights(casting, now), static chance => chance.Weight).Grade;
        bool hasFeaturedStars = entries[casting.Id].GachaGradeType == GachaGradeType.PickUp;
        return WeightedRandom.Draw(
            GetCandidates(casting, grade),
            id => hasFeaturedStars && pickUp.Stars.Contains(id) ? FeaturedFactor : 1
        );
    }

    /// <summary>IDs of the castings whose best grade is drawn more often on weekends.</summary>
    public IEnumerable<int> WeekendCastings =>
        entries.Values.Where(HasWeekendBonus).Select(static entry => entry.GachaId);

    /// <summary>Returns the start and the end of the weekend in the same week as a date.</summary>
    public static (DateTime Start, DateTime End) GetWeekend(DateTime now) =>
        (CustomDayOfWeek.GetMonday(now).AddDays(Saturday), CustomDayOfWeek.GetMonday(now).AddDays(DaysPerWeek));

    /// <summary>Returns the featured stars, which change every week.</summary>
    /// <param name="firstEnd">When the stars of the first week are replaced early; null if they aren't.</param>
    public PickUp GetPickUp(DateTime now, DateTime? firstEnd)
    {
        var start = CustomDayOfWeek.GetMonday(now);
        var end = start.AddDays(DaysPerWeek);
        int weekNumber = (int)(start.Ticks / TimeSpan.TicksPerDay / DaysPerWeek);
        if (now < firstEnd)
        {
            end = firstEnd < end ? firstEnd.Value : end;
        }
        else if (firstEnd != null)
        {
            // The stars of the next week have already come, so those of all later weeks come a week earlier, too.
            weekNumber++;
            start = firstEnd > start ? firstEnd.Value : start;
        }

        int[] candidates =
        [
            .. stars
                .Where(static star => star.DefaultGrade >= MinFeaturedGrade && star.Property != PropertyType.Support)
                .Select(static star => star.Id),
        ];
        var positions = Enumerable.Range(weekNumber * FeaturedStarCount, FeaturedStarCount);
        return new(weekNumber, start, end, [.. positions.Select(position => candidates[position % candidates.Length])]);
    }

    static bool HasWeekendBonus(GachaUI entry) =>
        entry is { UIType: GachaUIType.CASTING, GachaGradeType: GachaGradeType.Super };

    /// <summary>Returns the IDs of all stars or teachers that a casting contains for a grade.</summary>
    List<int> GetCandidates(GachaBase casting, int grade)
    {
        if (ContainsTeachers(casting))
            return
            [
                .. tables
                    .StaffManager.GetReadOnlyStaffList()
                    .Where(teacher => teacher.Grade == grade)
                    .Select(static teacher => teacher.StaffId),
            ];
        var element = casting.GachaElementType;
        return
        [
            .. stars
                .Where(star => star.DefaultGrade == grade)
                .Where(star => element == ElementType.EL_NONE || star.Element == element)
                .Select(static star => star.Id),
        ];
    }
}
