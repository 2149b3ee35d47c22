using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Whether a mission of an event belongs to a single day.</summary>
public enum MarigoMissionType
{
    NONE,
    DAY,
    BONUS,
    ALL,
}

/// <summary>Evaluates the events that the server has sent, at the current time.</summary>
public static class EventExtensions
{
    /// <summary>Copies the period and the images of another event.</summary>
    public static void Update(this EventBase entry, EventBase other)
    {
        entry.EventId = other.EventId;
        entry.StartDate = other.StartDate;
        entry.EndDate = other.EndDate;
        entry.ExposeDate = other.ExposeDate;
        entry.BackgroundImageURL = other.BackgroundImageURL;
        entry.ListImageURL = other.ListImageURL;
    }

    extension(EventList entry)
    {
        /// <summary>Whether the game knows this kind of event and its missions are complete.</summary>
        public bool IsValid =>
            entry.EventType switch
            {
                >= PlayEventType.INGAME and <= PlayEventType.PUZZLE => entry.PlayEventList.Count > 0,
                >= PlayEventType.CHARGE and <= PlayEventType.MARBLE => true,
                _ => false,
            };

        public bool ExposeEvent => entry.ExposeDate <= ServerTimeHelper.GetTime();
        public bool IsRunning
        {
            get
            {
                var now = ServerTimeHelper.GetTime();
                return entry.StartDate <= now && now < entry.EndDate;
            }
        }

        /// <summary>
        /// The layout of the missions, which is the same for all missions of an event. -1 if there are none.
        /// </summary>
        public int DispayType => entry.PlayEventList is [var first, ..] ? first.DisplayType : -1;
    }

    extension(PlayEventStruct mission)
    {
        public int UniqueID => (mission.EventId * 100000) + mission.EventDetailId;

        public MarigoMissionType MgMissionType =>
            mission.tmpDay.TryParseDate() == null ? MarigoMissionType.BONUS : MarigoMissionType.DAY;

        /// <summary>The day to which the mission belongs, or the earliest possible date if there is none.</summary>
        public DateTime Day => mission.tmpDay.TryParseDate() ?? default;
        public DateTime EndDateTime => mission.Day.AddDays(1);
        public bool OpenMission => ServerTimeHelper.GetTime().Date == mission.Day;
    }

    extension(TradeList trade)
    {
        // Only the first item of each list is used.
        public Reward FromItem => trade.fromItem is [var item, ..] ? item : new();
        public Reward ToItem => trade.toItem is [var item, ..] ? item : new();
    }

    extension(EventListAttendance.DayInfo day)
    {
        /// <summary>The number of visits that the day needs.</summary>
        public int GoalCount => day.Day;
    }

    extension(FirstPaymentResponse offer)
    {
        public bool IsOpen => Period.IsOpen(offer.StartDate, offer.EndDate);
        public bool IsExpose => Period.IsOpen(offer.StartDate, offer.ExposeDate);
    }
}
