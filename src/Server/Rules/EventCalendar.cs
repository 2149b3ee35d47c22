using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// The calendar of events. There is one event of each kind, which starts again each month. The star whose pieces the
/// events give only depends on the month, so it stays the same until the last reward is claimed.
/// </summary>
public sealed class EventCalendar
{
    const int MonthsPerYear = 12;

    readonly ILookup<int, EventKind> kindsByMonth;

    public EventCalendar(
        IReadOnlyList<EventRow> rows,
        IReadOnlyList<EventStarRow> stars,
        IReadOnlyList<EventMissionRow> missions,
        IReadOnlyList<EventGift> gifts,
        IReadOnlyList<EventTradeRow> trades
    )
    {
        if (!stars.Select(static row => row.Month).Order().SequenceEqual(Enumerable.Range(1, MonthsPerYear)))
            throw new InvalidDataException("The table 'event_stars' must contain one row for each month of the year.");
        kindsByMonth = stars
            .SelectMany(month => rows.Select(row => (month.Month, Kind: CreateKind(row, month.Star))))
            .ToLookup(static entry => entry.Month, static entry => entry.Kind);

        EventKind CreateKind(EventRow row, int star) =>
            new(
                row,
                Enum.Parse<PlayEventType>(row.Event),
                star,
                [.. missions.Where(mission => mission.Event == row.Event)],
                gifts
                    .Where(gift => gift.Event == row.Event)
                    .Select(gift => (EventGift)gift.WithStar(star))
                    .ToLookup(static gift => gift.Number),
                [
                    .. trades
                        .Where(trade => trade.Event == row.Event)
                        .Select(trade => (EventTradeRow)trade.WithStar(star)),
                ]
            );
    }

    /// <summary>Returns the events of the month that contains a date.</summary>
    public IEnumerable<MonthlyEvent> GetEvents(DateTime now) =>
        kindsByMonth[now.Month].Select(kind => new MonthlyEvent(kind, GetMonth(now)));

    /// <summary>Returns the events from one month up to another, which is not included.</summary>
    public IEnumerable<MonthlyEvent> GetEventsBetween(DateTime first, DateTime end)
    {
        for (var month = first; month < end; month = month.AddMonths(1))
            foreach (var past in GetEvents(month))
                yield return past;
    }

    /// <summary>Returns the first day of a month, on which its events start.</summary>
    public static DateTime GetMonth(DateTime day) => new(day.Year, day.Month, 1);
}

/// <summary>What events of one kind have in common in the same month of all years.</summary>
/// <param name="Star">ID of the star whose pieces the event gives.</param>
public sealed record EventKind(
    EventRow Row,
    PlayEventType Type,
    int Star,
    IReadOnlyList<EventMissionRow> Missions,
    ILookup<int, EventGift> Gifts,
    IReadOnlyList<EventTradeRow> Trades
);

/// <summary>The event of one kind in one month.</summary>
public sealed record MonthlyEvent(EventKind Kind, DateTime Start)
{
    const int FirstYear = 2020;
    const int IdsPerMonth = 10;

    /// <summary>Unique among the events of all months.</summary>
    public int Id => ((Start.Year - FirstYear) * 12 + Start.Month - 1) * IdsPerMonth + (int)Kind.Type;
    public PlayEventType Type => Kind.Type;
    public DateTime End => Start.AddMonths(1).AddSeconds(-1);

    /// <summary>Returns the missions for certain dates, followed by those for the whole event.</summary>
    public IEnumerable<EventMission> GetMissions(params IEnumerable<DateTime> dates) =>
        [
            .. from date in dates
            where date.Month == Start.Month
            from mission in Kind.Missions
            where new CustomDayOfWeek(mission.Days).Contains(date)
            select new EventMission(mission, date),
            .. from mission in Kind.Missions where mission.Days == "" select new EventMission(mission, null),
        ];

    /// <summary>Returns a mission by its ID, regardless of its date, or null.</summary>
    public EventMission? FindMission(int id)
    {
        int day = id / EventMission.IdsPerDay;
        DateTime[] dates = day > 0 && day <= End.Day ? [Start.AddDays(day - 1)] : [];
        return GetMissions(dates).FirstOrDefault(mission => mission.Id == id);
    }

    /// <summary>Returns the rewards for a mission, a day, or a cell or lap of the board, by its number.</summary>
    public IEnumerable<EventGift> GetGifts(int number) => Kind.Gifts[number];
}

/// <summary>A mission of an event, for one date or for the whole event.</summary>
public sealed record EventMission(EventMissionRow Row, DateTime? Day)
{
    /// <summary>Number of mission IDs that are reserved for each date.</summary>
    internal const int IdsPerDay = 100;

    /// <summary>Unique within the event. The same mission has a different ID on each date.</summary>
    public int Id => (Day?.Day ?? 0) * IdsPerDay + Row.Number;
    public QuestGoal Goal { get; } = QuestGoal.CreateForEvent(Row.Type, Row.SubType, Row.Value, Row.Count);
}
