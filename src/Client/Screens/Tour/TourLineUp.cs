using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>A place on the bus.</summary>
/// <param name="CharacterData">Who has it; null for nobody.</param>
/// <param name="ReadOnly">The bus is on its way.</param>
public sealed record AwakeTourCharacterSlotData(CharacterData? CharacterData, bool ReadOnly)
{
    /// <summary>
    /// She is part of a group that likes to travel together, or of one that doesn't. She may be in both.
    /// </summary>
    public bool CorrectGroupMatch { get; set; }
    public bool GroupMismatch { get; set; }

    public int StarId => CharacterData?.CharacterBase?.Id ?? 0;
    public int InvenId => CharacterData?.UserCharacter.CharacterInvenId ?? 0;
}

/// <summary>Who goes on a tour: up to four of the player's stars, and perhaps the star of a friend.</summary>
public sealed class TourLineUp
{
    readonly VL2DataManager tables;
    readonly AwakeTourData? area;
    readonly AwakeTourCharacterSlotData[] slots;

    TourLineUp(VL2DataManager tables, AwakeTourData? area, IEnumerable<CharacterData?> stars)
    {
        (this.tables, this.area) = (tables, area);
        slots = [.. stars.Select(star => new AwakeTourCharacterSlotData(star, area?.UserTour.Running == true))];
        UpdateGroups();
    }

    public IReadOnlyList<AwakeTourCharacterSlotData> Slots => slots;

    /// <summary>Null for nobody.</summary>
    public FriendInfo? Friend { get; set; }

    /// <summary>Whom no table has isn't seen, and helps nobody.</summary>
    public NewCharacterBase? FriendStar =>
        Friend == null ? null : tables.CharacterManager.GetCharacterBase(Friend.RepresentCharId);

    public TourForecast Forecast => GetForecast([.. slots.Select(static slot => slot.StarId)]);

    /// <summary>
    /// For an area those who are away with it, or who went last time. Whoever is gone, is away elsewhere or stands
    /// there already leaves her place empty.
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

    /// <param name="star">Null leaves the place empty.</param>
    public void SetStar(int slot, CharacterData? star)
    {
        slots[slot] = new(star, ReadOnly: false);
        UpdateGroups();
    }

    /// <summary>What the tour would reach with another star in this place.</summary>
    public TourForecast GetForecastWith(int slot, int starId) =>
        GetForecast([.. slots.Select((other, index) => index == slot ? starId : other.StarId)]);

    TourForecast GetForecast(int[] stars) => tables.GetForecast(area?.Tour.TourId ?? 0, stars, FriendStar?.Id ?? 0);

    void UpdateGroups()
    {
        var groups = tables.CharacterManager.GetCharacterGroupMap([.. slots.Select(static slot => slot.StarId)]);
        foreach (var slot in slots)
        {
            int[] bonuses =
            [
                .. groups.GetValueOrDefault(slot.StarId, []).Select(tables.CharacterManager.GetTourBonusByGroupId),
            ];
            (slot.CorrectGroupMatch, slot.GroupMismatch) = (
                bonuses.Any(static bonus => bonus > 0),
                bonuses.Any(static bonus => bonus < 0)
            );
        }
    }
}
