using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Stores the line-up of the last tour for each weekday, and which weekday the player selected last. Weekdays are
/// numbered from 1 (Monday) to 7.
/// </summary>
public sealed class AwakeTourRecentCharInvenIdHolder : PersistentState
{
    const int Days = 7;

    /// <summary>The inventory IDs of the stars for each weekday, or 0 for empty slots.</summary>
    public SerializableDictionary<int, int[]> InvenIdList
    {
        get;
        set => field = value ?? [];
    } = [];

    /// <summary>The weekday that the player selected last, or 0 if there is none.</summary>
    public int RecentSelectedDay { get; set; }

    public static AwakeTourRecentCharInvenIdHolder Instance =>
        GameStateManager.Instance.GetState<AwakeTourRecentCharInvenIdHolder>();

    /// <summary>The number of the current weekday.</summary>
    public static int Today
    {
        get
        {
            var day = ServerTimeHelper.GetTime().DayOfWeek;
            return day == DayOfWeek.Sunday ? Days : (int)day;
        }
    }

    /// <summary>Returns the inventory ID of the star in a slot, or 0 if the slot is empty or doesn't exist.</summary>
    public int GetInvenId(int weekDay, int slot) =>
        FindLineUp(weekDay) is { } lineUp && slot is >= 0 and < TourRules.SlotCount ? lineUp[slot] : 0;

    public void SetInvenId(int weekDay, int slot, int invenId)
    {
        if (weekDay is < 1 or > Days || slot is < 0 or >= TourRules.SlotCount)
            return;
        int[] lineUp = FindLineUp(weekDay) ?? new int[TourRules.SlotCount];
        lineUp[slot] = invenId;
        InvenIdList[weekDay] = lineUp;
        Save();
    }

    public void SelectDay(int weekDay)
    {
        RecentSelectedDay = weekDay;
        Save();
    }

    /// <summary>Returns the line-up of a weekday, or null if there is none or it has the wrong length.</summary>
    int[]? FindLineUp(int weekDay) =>
        InvenIdList.TryGetValue(weekDay, out var lineUp) && lineUp is { Length: TourRules.SlotCount } ? lineUp : null;
}
