using Velmora.Data;

namespace Velmora.Server;

// csharpier-ignore-start

/// <summary>How often a casting brings a grade, in relation to its others.</summary>
public sealed class CastingWeight
{
    [CsvColumn("casting")] public int CastingId { get; set; }
    [CsvColumn("grade")] public int Grade { get; set; }
    [CsvColumn("weight")] public int Weight { get; set; }
}
// csharpier-ignore-end

/// <summary>The stars whom a casting favours for some time.</summary>
public sealed record PickUp(int Id, DateTime Start, DateTime End, IReadOnlyList<int> Stars);

/// <summary>Who comes with which casting. Players are told the very chances that are drawn with.</summary>
public sealed class Castings
{
    const int BestGrade = 5;
    const int MinFeaturedGrade = 4;
    const int FeaturedStarCount = 3;
    const int FeaturedFactor = 5;
    const int DaysPerWeek = 7;
    const int Saturday = 5;

    readonly VL2DataManager tables;
    readonly ILookup<int, CastingWeight> weights;
    readonly Dictionary<int, GachaUI> entries;
    readonly List<NewCharacterBase> stars;

    public Castings(VL2DataManager tables, IEnumerable<CastingWeight> weights)
    {
        (this.tables, this.weights) = (tables, weights.ToLookup(static row => row.CastingId));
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
            if (Find(id) is not { } casting || GetWeights(casting, default).All(static chance => chance.Weight == 0))
                throw new InvalidDataException($"Nobody comes with the casting {id}.");
    }

    /// <summary>Null for what no page offers.</summary>
    public GachaBase? Find(int id) => entries.ContainsKey(id) ? tables.GachaManager.GetGacha(id) : null;

    /// <summary>The first one of a kind, for boxes that hold a casting.</summary>
    public GachaBase GetFirst(GachaUIType type, GachaGradeType grade) =>
        tables.GachaManager.GetGacha(tables.GachaManager.GetGachaList(type, grade)[0].GachaId)!;

    public bool ContainsTeachers(GachaBase casting) => entries[casting.Id].UIType == GachaUIType.STAFF_SCOUT;

    /// <summary>
    /// A grade that nobody has weighs nothing. At weekends the best stars come twice as often with some castings.
    /// </summary>
    public IReadOnlyList<(int Grade, int Weight)> GetWeights(GachaBase casting, DateTime now)
    {
        bool isBonusActive = HasWeekendBonus(entries[casting.Id]) && GetWeekend(now).Start <= now;
        return
        [
            .. weights[casting.Id]
                .Select(row =>
                    (
                        row.Grade,
                        GetCandidates(casting, row.Grade).Count == 0
                            ? 0
                            : row.Weight * (isBonusActive && row.Grade == BestGrade ? 2 : 1)
                    )
                ),
        ];
    }

    /// <summary>Somebody who comes now. Who is featured comes five times as often as others of her grade.</summary>
    public int Draw(GachaBase casting, DateTime now, PickUp pickUp)
    {
        int grade = WeightedRandom.Draw(GetWeights(casting, now), static chance => chance.Weight).Grade;
        bool hasFeaturedStars = entries[casting.Id].GachaGradeType == GachaGradeType.PickUp;
        return WeightedRandom.Draw(
            GetCandidates(casting, grade),
            id => hasFeaturedStars && pickUp.Stars.Contains(id) ? FeaturedFactor : 1
        );
    }

    /// <summary>The castings that bring better stars at weekends.</summary>
    public IEnumerable<int> WeekendCastings =>
        entries.Values.Where(HasWeekendBonus).Select(static entry => entry.GachaId);

    public static (DateTime Start, DateTime End) GetWeekend(DateTime now) =>
        (GetMonday(now).AddDays(Saturday), GetMonday(now).AddDays(DaysPerWeek));

    /// <summary>Each week has its stars.</summary>
    /// <param name="firstEnd">When those of the first week go, if they go early.</param>
    public PickUp GetPickUp(DateTime now, DateTime? firstEnd)
    {
        var (start, end) = (GetMonday(now), GetMonday(now).AddDays(DaysPerWeek));
        int weekNumber = (int)(start.Ticks / TimeSpan.TicksPerDay / DaysPerWeek);
        if (firstEnd is { } early)
        {
            if (now < early)
                end = early < end ? early : end;
            else
                (weekNumber, start) = (weekNumber + 1, start < early ? early : start);
        }
        int[] candidates =
        [
            .. stars
                .Where(static star => star.DefaultGrade >= MinFeaturedGrade && star.Property != PropertyType.Support)
                .Select(static star => star.Id),
        ];
        return new(
            weekNumber,
            start,
            end,
            [
                .. Enumerable
                    .Range(weekNumber * FeaturedStarCount, FeaturedStarCount)
                    .Select(position => candidates[position % candidates.Length]),
            ]
        );
    }

    static bool HasWeekendBonus(GachaUI entry) =>
        entry is { UIType: GachaUIType.CASTING, GachaGradeType: GachaGradeType.Super };

    static DateTime GetMonday(DateTime day) => day.Date.AddDays(-(((int)day.DayOfWeek + 6) % DaysPerWeek));

    List<int> GetCandidates(GachaBase casting, int grade) =>
        ContainsTeachers(casting)
            ?
            [
                .. tables
                    .StaffManager.GetReadOnlyStaffList()
                    .Where(teacher => teacher.Grade == grade)
                    .Select(static teacher => teacher.StaffId),
            ]
            :
            [
                .. stars
                    .Where(star =>
                        star.DefaultGrade == grade
                        && (casting.GachaElementType == ElementType.EL_NONE || star.Element == casting.GachaElementType)
                    )
                    .Select(static star => star.Id),
            ];
}
