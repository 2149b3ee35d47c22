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
    const int FeaturedGrade = 4;
    const int FeaturedStars = 3;
    const int Favour = 5;
    const int Week = 7;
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
            if (Find(id) is not { } casting || ChancesOf(casting, default).All(static chance => chance.Weight == 0))
                throw new InvalidDataException($"Nobody comes with the casting {id}.");
    }

    /// <summary>Null for what no page offers.</summary>
    public GachaBase? Find(int id) => entries.ContainsKey(id) ? tables.GachaManager.GetGacha(id) : null;

    /// <summary>The first one of a kind, for boxes that hold a casting.</summary>
    public GachaBase Any(GachaUIType type, GachaGradeType grade) =>
        tables.GachaManager.GetGacha(tables.GachaManager.GetGachaList(type, grade)[0].GachaId)!;

    public bool BringsStaff(GachaBase casting) => entries[casting.Id].UIType == GachaUIType.STAFF_SCOUT;

    /// <summary>
    /// A grade that nobody has weighs nothing. At weekends the best stars come twice as often with some castings.
    /// </summary>
    public IReadOnlyList<(int Grade, int Weight)> ChancesOf(GachaBase casting, DateTime now)
    {
        bool isUp = GoesUp(entries[casting.Id]) && WeekendOf(now).Start <= now;
        return
        [
            .. weights[casting.Id]
                .Select(row =>
                    (
                        row.Grade,
                        PeopleOf(casting, row.Grade).Count == 0
                            ? 0
                            : row.Weight * (isUp && row.Grade == BestGrade ? 2 : 1)
                    )
                ),
        ];
    }

    /// <summary>Somebody who comes now. Who is featured comes five times as often as others of her grade.</summary>
    public int Draw(GachaBase casting, DateTime now, PickUp pickUp)
    {
        int grade = Lots.Draw(ChancesOf(casting, now), static chance => chance.Weight).Grade;
        bool isFavouring = entries[casting.Id].GachaGradeType == GachaGradeType.PickUp;
        return Lots.Draw(PeopleOf(casting, grade), star => isFavouring && pickUp.Stars.Contains(star) ? Favour : 1);
    }

    /// <summary>The castings that bring better stars at weekends.</summary>
    public IEnumerable<int> GoingUp => entries.Values.Where(GoesUp).Select(static entry => entry.GachaId);

    public static (DateTime Start, DateTime End) WeekendOf(DateTime now) =>
        (MondayOf(now).AddDays(Saturday), MondayOf(now).AddDays(Week));

    /// <summary>Each week has its stars.</summary>
    /// <param name="firstEnd">When those of the first week go, if they go early.</param>
    public PickUp PickUpAt(DateTime now, DateTime? firstEnd)
    {
        var (start, end) = (MondayOf(now), MondayOf(now).AddDays(Week));
        int number = (int)(start.Ticks / TimeSpan.TicksPerDay / Week);
        if (firstEnd is { } early)
        {
            if (now < early)
                end = early < end ? early : end;
            else
                (number, start) = (number + 1, start < early ? early : start);
        }
        int[] best =
        [
            .. stars
                .Where(static star => star.DefaultGrade >= FeaturedGrade && star.Property != PropertyType.Support)
                .Select(static star => star.Id),
        ];
        return new(
            number,
            start,
            end,
            [.. Enumerable.Range(number * FeaturedStars, FeaturedStars).Select(turn => best[turn % best.Length])]
        );
    }

    static bool GoesUp(GachaUI entry) => entry is { UIType: GachaUIType.CASTING, GachaGradeType: GachaGradeType.Super };

    static DateTime MondayOf(DateTime day) => day.Date.AddDays(-(((int)day.DayOfWeek + 6) % Week));

    List<int> PeopleOf(GachaBase casting, int grade) =>
        BringsStaff(casting)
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
