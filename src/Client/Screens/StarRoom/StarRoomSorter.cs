using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The order of a list. Those of helpers are fixed: free ones of little value come first, whom the player wants to keep
/// comes last.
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

/// <summary>Puts the stars of the star room into order.</summary>
/// <param name="selected">Who grows; null where nobody does.</param>
public sealed class StarRoomSorter(CharacterData? selected) : StarRowSorter
{
    /// <summary>Null leaves a list as it is.</summary>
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

    /// <summary>The smallest of each key first.</summary>
    static ComparisonList<ReuseCharacterSlotData> Ascending(params Func<ReuseCharacterSlotData, int>[] keys) =>
        new([
            .. keys.Select(static key =>
                (Comparison<ReuseCharacterSlotData>)((left, right) => key(left).CompareTo(key(right)))
            ),
        ]);

    static int Protection(ReuseCharacterSlotData data) =>
        data.Represent ? 2
        : data.Lock ? 1
        : 0;

    static int Grade(ReuseCharacterSlotData data) => data.CharacterData!.UserCharacter.Grade;

    static int Level(ReuseCharacterSlotData data) => data.CharacterData!.GetLevel();

    static int Element(ReuseCharacterSlotData data) => (int)data.CharacterData!.GetElement();

    static int Id(ReuseCharacterSlotData data) => data.CharacterData!.UserCharacter.CharacterId;

    static Func<ReuseCharacterSlotData, int> TypeFirst(NewCharacterBase.CharacterType type) =>
        data => data.CharacterData!.CharacterBase!.Type == type ? 0 : 1;

    int SameElementFirst(ReuseCharacterSlotData data) =>
        data.CharacterData!.GetElement() == selected?.GetElement() ? 0 : 1;
}
