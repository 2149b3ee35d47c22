using Orrik.Foundation;

namespace Velmora;

/// <summary>Orders rows by what is the same for every copy of a star.</summary>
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

/// <summary>Orders the player's own stars. Those that can't be chosen come last in either order.</summary>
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

    /// <summary>A super step counts for more than all others; one kind alone says nothing.</summary>
    public int CompareStatLevel(T l, T r) =>
        GetStatLevel == null || GetSuperStatLevel == null ? 0
        : CompareInOrder(l, r, GetSuperStatLevel) is not 0 and var super ? super
        : CompareInOrder(l, r, GetStatLevel);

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

    /// <summary>For stars that will be used up: those that a player wants to keep come last.</summary>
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

/// <summary>Orders the stars that could take a place of a deck.</summary>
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
