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
    readonly AwakeTourCharacterSlotData[] places;

    TourLineUp(VL2DataManager tables, AwakeTourData? area, IEnumerable<CharacterData?> stars)
    {
        (this.tables, this.area) = (tables, area);
        places = [.. stars.Select(star => new AwakeTourCharacterSlotData(star, area?.UserTour.Running == true))];
        MarkGroups();
    }

    public IReadOnlyList<AwakeTourCharacterSlotData> Places => places;

    /// <summary>Null for nobody.</summary>
    public FriendInfo? Friend { get; set; }

    /// <summary>Whom no table has isn't seen, and helps nobody.</summary>
    public NewCharacterBase? FriendStar =>
        Friend == null ? null : tables.CharacterManager.GetCharacterBase(Friend.RepresentCharId);

    public TourPromise Promise => PromiseOf([.. places.Select(static place => place.StarId)]);

    /// <summary>
    /// For an area those who are away with it, or who went last time. Whoever is gone, is away elsewhere or stands
    /// there already leaves her place empty.
    /// </summary>
    public static TourLineUp For(
        AwakeTourData? area,
        VL2DataManager tables,
        VL2UserManager player,
        AwakeTourRecentCharInvenIdHolder last
    )
    {
        var away = area?.UserTour.CharacterInvenIds ?? [];
        var placed = new HashSet<int>();
        return new(tables, area, Enumerable.Range(0, TourRules.Places).Select(Find));

        CharacterData? Find(int place)
        {
            int number = away.Count > place ? away[place] : last.GetInvenId(area?.Tour.Weekday ?? 0, place);
            if (player.CharacterManager.GetCharacterDataByInvenId(number) is not { CharacterBase: { } row } star)
                return null;
            if (player.TourManager.IsFilteredCharacterInvenId(number) && !away.Contains(number))
                Debug.LogWarning($"{row.Name} is already touring!!!!!!");
            else if (star.IsScheduled())
                Debug.LogWarning($"{row.Name} is now scheduled!!!!!!");
            else if (placed.Add(row.Id))
                return star;
            return null;
        }
    }

    /// <param name="star">Null leaves the place empty.</param>
    public void Put(int place, CharacterData? star)
    {
        places[place] = new(star, ReadOnly: false);
        MarkGroups();
    }

    /// <summary>What the tour would reach with another star in this place.</summary>
    public TourPromise PromiseWith(int place, int starId) =>
        PromiseOf([.. places.Select((other, at) => at == place ? starId : other.StarId)]);

    TourPromise PromiseOf(int[] stars) => tables.PromiseOf(area?.Tour.TourId ?? 0, stars, FriendStar?.Id ?? 0);

    void MarkGroups()
    {
        var groups = tables.CharacterManager.GetCharacterGroupMap([.. places.Select(static place => place.StarId)]);
        foreach (var place in places)
        {
            int[] bonuses =
            [
                .. groups.GetValueOrDefault(place.StarId, []).Select(tables.CharacterManager.GetTourBonusByGroupId),
            ];
            (place.CorrectGroupMatch, place.GroupMismatch) = (
                bonuses.Any(static bonus => bonus > 0),
                bonuses.Any(static bonus => bonus < 0)
            );
        }
    }
}
