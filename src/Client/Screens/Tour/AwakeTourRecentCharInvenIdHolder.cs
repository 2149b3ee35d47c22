using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Who went on the last tour of each weekday, and which of them was looked at last. Days count from 1.
/// </summary>
public sealed class AwakeTourRecentCharInvenIdHolder : PersistentState
{
    const int Days = 7;

    public SerializableDictionary<int, int[]> InvenIdList
    {
        get;
        set => field = value ?? [];
    } = [];

    /// <summary>0 until one is selected.</summary>
    public int RecentSelectedDay { get; set; }

    public static AwakeTourRecentCharInvenIdHolder Instance =>
        GameStateManager.Instance.GetState<AwakeTourRecentCharInvenIdHolder>();
    public static int Today =>
        ServerTimeHelper.GetTime().DayOfWeek is var day and not DayOfWeek.Sunday ? (int)day : Days;

    /// <summary>0 for an empty place, and for whatever isn't one.</summary>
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

    /// <summary>A stored line-up of another length is none.</summary>
    int[]? FindLineUp(int weekDay) =>
        InvenIdList.TryGetValue(weekDay, out var lineUp) && lineUp is { Length: TourRules.SlotCount } ? lineUp : null;
}
