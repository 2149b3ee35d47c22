using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Sort orders of star lists. <see cref="StarTraining"/>, <see cref="StarStatUp"/> and <see cref="StarClassUp"/> are
/// for helpers, the stars that are used up to improve another one: the least valuable ones come first, and locked ones
/// and the main star last.
/// </summary>
public enum SortingType
{
    None,
    All,
    StarLevel,
    StarClass,
    StarStatUpLevel,
    StarProperty,
    Get,
    StarTraining,
    StarStatUp,
    StarClassUp,
    TourPerformance,
    Costume,
}

/// <summary>Sorts the star lists of the star room.</summary>
/// <param name="selected">
/// The star to improve, or null if there is none. Helpers with her element come before others of equal value.
/// </param>
public sealed class StarRoomSorter(CharacterData? selected) : StarRowSorter
{
    /// <summary>Returns the comparisons for a sort order, or null for one that leaves the list unchanged.</summary>
    public ComparisonList<ReuseCharacterSlotData>? FindOrder(SortingType type) =>
        type switch
        {
            SortingType.All or SortingType.StarClass or SortingType.Costume =>
                CreateComparisonOrderByCharacterDataGrade(),
            SortingType.StarLevel => CreateComparisonOrderByCharacterDataLevel(),
            SortingType.StarStatUpLevel => CreateComparisonOrderByCharacterDataStatLevel(),
            SortingType.StarProperty => CreateComparisonOrderByCharacterDataProperty(),
            SortingType.Get => CreateComparisonOrderByCharacterDataInvenId(),
            SortingType.TourPerformance => CreateComparisonOrderByCharacterDataTourPerformance(),
            SortingType.StarTraining => Ascending(
                Protection,
                TypeFirst(NewCharacterBase.CharacterType.LevelUp),
                Grade,
                Level,
                SameElementFirst,
                Element,
                Id
            ),
            SortingType.StarStatUp => Ascending(
                TypeFirst(NewCharacterBase.CharacterType.StatUp),
                Protection,
                Level,
                Grade
            ),
            SortingType.StarClassUp => Ascending(
                Protection,
                Level,
                TypeFirst(NewCharacterBase.CharacterType.ClassUp),
                SameElementFirst,
                Element,
                Id
            ),
            _ => null,
        };

    /// <summary>Combines several keys, each in ascending order. The first key takes precedence.</summary>
    static ComparisonList<ReuseCharacterSlotData> Ascending(params Func<ReuseCharacterSlotData, int>[] keys)
    {
        return new([.. keys.Select(Compare)]);

        static Comparison<ReuseCharacterSlotData> Compare(Func<ReuseCharacterSlotData, int> key) =>
            (left, right) => key(left).CompareTo(key(right));
    }

    static int Protection(ReuseCharacterSlotData data)
    {
        if (data.Represent)
            return 2;
        return data.Lock ? 1 : 0;
    }

    static int Grade(ReuseCharacterSlotData data) => data.CharacterData!.UserCharacter.Grade;

    static int Level(ReuseCharacterSlotData data) => data.CharacterData!.GetLevel();

    static int Element(ReuseCharacterSlotData data) => (int)data.CharacterData!.GetElement();

    static int Id(ReuseCharacterSlotData data) => data.CharacterData!.UserCharacter.CharacterId;

    static Func<ReuseCharacterSlotData, int> TypeFirst(NewCharacterBase.CharacterType type) =>
        data => data.CharacterData!.CharacterBase!.Type == type ? 0 : 1;

    int SameElementFirst(ReuseCharacterSlotData data) =>
        data.CharacterData!.GetElement() == selected?.GetElement() ? 0 : 1;
}
