using Orrik.Foundation;

namespace Velmora;

/// <summary>Sorts stars by properties that all copies of a star share.</summary>
public class SortCharacterBase<T> : RowSorter<T>
{
    public Func<T, int>? GetGrade { get; set; }
    public Func<T, int>? GetElement { get; set; }
    public Func<T, int>? GetCharacterId { get; set; }
    public Func<T, int>? GetProperty { get; set; }
    public Func<T, int>? GetTourPerformance { get; set; }

    public int CompareGrade(T l, T r) => CompareInOrder(l, r, GetGrade);

    public int CompareElement(T l, T r) => CompareInReverseOrder(l, r, GetElement);

    public int CompareCharacterId(T l, T r) => CompareInOrder(l, r, GetCharacterId);

    public int CompareProperty(T l, T r) => CompareInOrder(l, r, GetProperty);

    public int CompareTourPerformance(T l, T r) => CompareInOrder(l, r, GetTourPerformance);

    public ComparisonList<T> CreateComparisonOrderByCharacterBaseGrade() =>
        new([CompareGrade, CompareElement, CompareCharacterId]);

    public ComparisonList<T> CreateComparisonOrderByCharacterBaseElement() =>
        new([CompareElement, CompareGrade, CompareCharacterId]);
}

/// <summary>
/// Sorts the player's own stars. Those that can't be selected come last in ascending and in descending order.
/// </summary>
public class SortCharacterData<T> : SortCharacterBase<T>
{
    public Func<T, int>? GetInvenId { get; set; }
    public Func<T, int>? GetLevel { get; set; }
    public Func<T, int>? GetStatLevel { get; set; }
    public Func<T, int>? GetSuperStatLevel { get; set; }
    public Func<T, bool>? GetBlackOut { get; set; }
    public Func<T, bool>? GetLocked { get; set; }
    public Func<T, bool>? GetRepresent { get; set; }

    public int CompareInvenId(T l, T r) => CompareInOrder(l, r, GetInvenId);

    public int CompareLevel(T l, T r) => CompareInOrder(l, r, GetLevel);

    public int CompareBlackOut(T l, T r) => CompareAscending(l, r, GetBlackOut);

    public int CompareLocked(T l, T r) => CompareAscending(l, r, GetLocked);

    public int CompareRepresent(T l, T r) => CompareAscending(l, r, GetRepresent);

    /// <summary>
    /// Compares the boosts of the note value. A super boost counts more than any number of normal ones. Both keys are
    /// needed, otherwise all stars are equal.
    /// </summary>
    public int CompareStatLevel(T l, T r)
    {
        if (GetStatLevel == null || GetSuperStatLevel == null)
            return 0;
        int superOrder = CompareInOrder(l, r, GetSuperStatLevel);
        return superOrder != 0 ? superOrder : CompareInOrder(l, r, GetStatLevel);
    }

    public ComparisonList<T> CreateComparisonOrderByCharacterDataGrade() =>
        new([
            CompareBlackOut,
            CompareGrade,
            CompareLevel,
            CompareStatLevel,
            CompareElement,
            CompareCharacterId,
            CompareInvenId,
        ]);

    public ComparisonList<T> CreateComparisonOrderByAll() => CreateComparisonOrderByCharacterDataGrade();

    public ComparisonList<T> CreateComparisonOrderByCharacterDataStatLevel() =>
        new([
            CompareBlackOut,
            CompareStatLevel,
            CompareGrade,
            CompareLevel,
            CompareElement,
            CompareCharacterId,
            CompareInvenId,
        ]);

    public ComparisonList<T> CreateComparisonOrderByCharacterDataInvenId() =>
        new([
            CompareBlackOut,
            CompareInvenId,
            CompareGrade,
            CompareLevel,
            CompareElement,
            CompareCharacterId,
            CompareStatLevel,
        ]);

    public ComparisonList<T> CreateComparisonOrderByCharacterDataLevel() =>
        new([
            CompareBlackOut,
            CompareLevel,
            CompareGrade,
            CompareElement,
            CompareCharacterId,
            CompareStatLevel,
            CompareInvenId,
        ]);

    public ComparisonList<T> CreateComparisonOrderByCharacterDataElement() =>
        new([
            CompareBlackOut,
            CompareElement,
            CompareGrade,
            CompareLevel,
            CompareCharacterId,
            CompareStatLevel,
            CompareInvenId,
        ]);

    public ComparisonList<T> CreateComparisonOrderByCharacterDataProperty() =>
        new([
            CompareBlackOut,
            CompareProperty,
            CompareGrade,
            CompareLevel,
            CompareElement,
            CompareCharacterId,
            CompareStatLevel,
            CompareInvenId,
        ]);

    public ComparisonList<T> CreateComparisonOrderByCharacterDataTourPerformance() =>
        new([
            CompareBlackOut,
            CompareTourPerformance,
            CompareGrade,
            CompareLevel,
            CompareElement,
            CompareCharacterId,
            CompareStatLevel,
            CompareInvenId,
        ]);

    /// <summary>
    /// Creates the order for selecting stars that will be used up. Those that the player probably wants to keep come
    /// last.
    /// </summary>
    public ComparisonList<T> CreateComparisonOrderByCombination() =>
        new([
            CompareBlackOut,
            CompareLocked,
            CompareRepresent,
            CompareGrade,
            CompareLevel,
            CompareStatLevel,
            CompareElement,
            CompareCharacterId,
            CompareInvenId,
        ]);
}

/// <summary>Sorts the stars that the player can put into a slot of a deck.</summary>
public class SortDeckData<T> : SortCharacterData<T>
{
    public Func<T, int>? GetNote { get; set; }

    public int CompareNote(T l, T r) => CompareInOrder(l, r, GetNote);

    public ComparisonList<T> CreateComparisonOrderByDeckDataNote() =>
        new([CompareNote, CompareGrade, CompareElement, CompareLevel, CompareCharacterId]);

    public ComparisonList<T> CreateComparisonOrderByDeckDataLevel() =>
        new([CompareLevel, CompareNote, CompareGrade, CompareElement, CompareCharacterId]);

    public ComparisonList<T> CreateComparisonOrderByDeckDataElement() =>
        new([CompareElement, CompareNote, CompareGrade, CompareLevel, CompareCharacterId]);

    public ComparisonList<T> CreateComparisonOrderByDeckDataHp() =>
        new([CompareGrade, CompareElement, CompareLevel, CompareCharacterId]);
}
