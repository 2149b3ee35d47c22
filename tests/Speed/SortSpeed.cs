using BenchmarkDotNet.Attributes;
using Orrik.Foundation;

namespace Velmora.Speed;

/// <summary>
/// Measures sorting 1,000 stars by the order with the most criteria. Target: at most 2.5 ms, and comparisons allocate
/// nothing.
/// </summary>
[MemoryDiagnoser]
public class SortSpeed
{
    // Multiplying by the prime 7919 mixes the order.
    readonly Star[] stars = [.. Enumerable.Range(0, 1000).Select(static i => new Star(i * 7919 % 3, i * 7919 % 7, i))];
    readonly List<Star> list = [];
    ComparisonList<Star> order = null!;

    sealed record Star(int Grade, int Level, int InvenId);

    [GlobalSetup]
    public void SetUp() =>
        order = new SortCharacterData<Star>
        {
            GetBlackOut = static _ => false,
            GetLocked = static _ => false,
            GetRepresent = static _ => false,
            GetGrade = static star => star.Grade,
            GetLevel = static star => star.Level,
            GetStatLevel = static _ => 0,
            GetSuperStatLevel = static _ => 0,
            GetElement = static _ => 0,
            GetCharacterId = static _ => 0,
            GetInvenId = static star => star.InvenId,
        }.CreateComparisonOrderByCombination();

    [Benchmark]
    public void Sort()
    {
        list.Clear();
        list.AddRange(stars);
        order.Sort(list);
    }
}
