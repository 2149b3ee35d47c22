using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>A slot for one of the player's stars on a tour.</summary>
/// <param name="CharacterData">The star in the slot, or null if it is empty.</param>
/// <param name="ReadOnly">Whether the slot can't be changed, because the tour is running.</param>
public sealed record AwakeTourCharacterSlotData(CharacterData? CharacterData, bool ReadOnly)
{
    /// <summary>Whether the star forms a group with others on the tour that increases the performance.</summary>
    public bool CorrectGroupMatch { get; set; }

    /// <summary>
    /// Whether the star forms a group with others on the tour that decreases the performance. She can also be part of a
    /// group that increases it.
    /// </summary>
    public bool GroupMismatch { get; set; }

    public int StarId => CharacterData?.CharacterBase?.Id ?? 0;
    public int InvenId => CharacterData?.UserCharacter.CharacterInvenId ?? 0;
}

/// <summary>
/// The participants of a tour: up to four of the player's stars, and optionally the star of a friend.
/// </summary>
public sealed class TourLineUp
{
    readonly VL2DataManager tables;
    readonly AwakeTourData? area;
    readonly AwakeTourCharacterSlotData[] slots;

    TourLineUp(VL2DataManager tables, AwakeTourData? area, IEnumerable<CharacterData?> stars)
    {
        this.tables = tables;
        this.area = area;
        slots = [.. stars.Select(star => new AwakeTourCharacterSlotData(star, area?.UserTour.Running == true))];
        UpdateGroups();
    }

    public IReadOnlyList<AwakeTourCharacterSlotData> Slots => slots;

    /// <summary>The friend whose star takes part, or null if there is none.</summary>
    public FriendInfo? Friend { get; set; }

    /// <summary>The star of the friend, or null if there is none or no table contains her.</summary>
    public NewCharacterBase? FriendStar =>
        Friend == null ? null : tables.CharacterManager.GetCharacterBase(Friend.RepresentCharId);

    public TourForecast Forecast => GetForecast([.. slots.Select(static slot => slot.StarId)]);

    /// <summary>
    /// Creates the line-up of a tour: its participants if it is running, otherwise those of the last tour on the same
    /// weekday. The slot of a star stays empty if she has left the player, is busy elsewhere or is already part of the
    /// line-up.
    /// </summary>
    public static TourLineUp Create(
        AwakeTourData? area,
        VL2DataManager tables,
        VL2UserManager player,
        AwakeTourRecentCharInvenIdHolder recentLineUps
    )
    {
        var starsOnTour = area?.UserTour.CharacterInvenIds ?? [];
        var assignedStarIds = new HashSet<int>();
        return new(tables, area, Enumerable.Range(0, TourRules.SlotCount).Select(Find));

        CharacterData? Find(int slot)
        {
            int invenId =
                starsOnTour.Count > slot ? starsOnTour[slot] : recentLineUps.GetInvenId(area?.Tour.Weekday ?? 0, slot);
            if (player.CharacterManager.GetCharacterDataByInvenId(invenId) is not { CharacterBase: { } starBase } star)
                return null;
            if (player.TourManager.IsFilteredCharacterInvenId(invenId) && !starsOnTour.Contains(invenId))
                Debug.LogWarning($"{starBase.Name} is already touring!!!!!!");
            else if (star.IsScheduled())
                Debug.LogWarning($"{starBase.Name} is now scheduled!!!!!!");
            else if (assignedStarIds.Add(starBase.Id))
                return star;
            return null;
        }
    }

    /// <param name="star">The star, or null to empty the slot.</param>
    public void SetStar(int slot, CharacterData? star)
    {
        slots[slot] = new(star, ReadOnly: false);
        UpdateGroups();
    }

    /// <summary>Returns the forecast for the tour if another star were in a slot.</summary>
    public TourForecast GetForecastWith(int slot, int starId) =>
        GetForecast([.. slots.Select((other, index) => index == slot ? starId : other.StarId)]);

    TourForecast GetForecast(int[] stars) => tables.GetForecast(area?.Tour.TourId ?? 0, stars, FriendStar?.Id ?? 0);

    /// <summary>Updates which stars belong to groups that change the performance.</summary>
    void UpdateGroups()
    {
        var groups = tables.CharacterManager.GetCharacterGroupMap([.. slots.Select(static slot => slot.StarId)]);
        foreach (var slot in slots)
        {
            int[] bonuses =
            [
                .. groups.GetValueOrDefault(slot.StarId, []).Select(tables.CharacterManager.GetTourBonusByGroupId),
            ];
            slot.CorrectGroupMatch = bonuses.Any(static bonus => bonus > 0);
            slot.GroupMismatch = bonuses.Any(static bonus => bonus < 0);
        }
    }
}
