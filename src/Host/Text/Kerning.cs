using System.Buffers.Binary;
using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// Reads the kerning between pairs of glyphs from the font's "GPOS" table, as the OpenType specification describes it.
/// Only adjustments of the first glyph's advance width are used.
/// </summary>
sealed class Kerning
{
    const uint TableTag = 0x47504F53; // "GPOS"
    const uint FeatureTag = 0x6B65726E; // "kern"

    // Types of lookup tables.
    const int PairLookup = 2;
    const int ExtensionLookup = 9;

    // The flag of a value record that contains an advance width.
    const int Advance = 4;

    readonly byte[] table = [];
    readonly float unitsPerEm;

    // For each lookup, the offsets of its pair adjustment tables.
    readonly List<List<int>> lookups = [];
    readonly Dictionary<int, float> values = [];

    public Kerning(SKTypeface typeface)
    {
        unitsPerEm = typeface.UnitsPerEm;
        if (unitsPerEm <= 0 || !typeface.TryGetTableData(TableTag, out var data))
            return;
        table = data;
        TryRead(() =>
        {
            FindLookups();
            return 0;
        });
    }

    /// <summary>Returns the additional distance between two glyphs, as a fraction of the font size.</summary>
    public float GetKerning(ushort first, ushort second)
    {
        if (lookups.Count == 0)
            return 0;
        int pair = first << 16 | second;
        if (values.TryGetValue(pair, out float value))
            return value;
        value = TryRead(() => SumAdjustments(first, second)) / unitsPerEm;
        values[pair] = value;
        return value;
    }

    /// <summary>Reads from the table. If the font is damaged, it is treated as a font without kerning.</summary>
    float TryRead(Func<float> read)
    {
        try
        {
            return read();
        }
        catch (ArgumentException)
        {
            lookups.Clear();
            return 0;
        }
    }

    /// <summary>Finds the lookup tables of the "kern" feature.</summary>
    void FindLookups()
    {
        // The header of the table contains the offsets of these lists.
        int features = U16(6);
        int lookupList = U16(8);
        SortedSet<int> lookupIndexes = [];
        for (int i = 0, record = features + 2; i < U16(features); i++, record += 6)
        {
            if (U32(record) != FeatureTag)
                continue;
            int feature = features + U16(record + 4);
            for (int n = 0; n < U16(feature + 2); n++)
                lookupIndexes.Add(U16(feature + 4 + 2 * n));
        }
        foreach (int lookupIndex in lookupIndexes)
            lookups.Add(FindPairTables(lookupList + U16(lookupList + 2 + 2 * lookupIndex)));
    }

    /// <summary>Returns the offsets of the pair adjustment tables of a lookup.</summary>
    List<int> FindPairTables(int lookup)
    {
        List<int> offsets = [];
        for (int i = 0; i < U16(lookup + 4); i++)
        {
            int type = U16(lookup);
            int offset = lookup + U16(lookup + 6 + 2 * i);
            if (type == ExtensionLookup)
            {
                type = U16(offset + 2);
                offset += (int)U32(offset + 4);
            }
            if (type == PairLookup)
                offsets.Add(offset);
        }
        return offsets;
    }

    float SumAdjustments(ushort first, ushort second)
    {
        float sum = 0;
        foreach (var tables in lookups)
        foreach (int offset in tables)
            if (ReadPair(offset, first, second) is { } value)
            {
                sum += value;
                // The first table that contains the pair is used.
                break;
            }
        return sum;
    }

    /// <summary>
    /// Returns the adjustment for a pair from a table, or null if the table doesn't contain the pair.
    /// </summary>
    int? ReadPair(int pairTable, ushort first, ushort second)
    {
        if (GetCoverageIndex(pairTable + U16(pairTable + 2), first) is not { } index)
            return null;
        // For each bit of its format, a value record contains a field of two bytes. Each pair has two such records.
        int format = U16(pairTable + 4);
        int size = 2 * (BitOperations.PopCount((uint)format) + BitOperations.PopCount(U16(pairTable + 6)));
        int advanceOffset = 2 * BitOperations.PopCount((uint)format & (Advance - 1));
        bool hasAdvance = (format & Advance) != 0;

        // Format 2 is a matrix of glyph classes. Format 1 has a list of second glyphs for each first glyph.
        if (U16(pairTable) == 2)
        {
            int row = GetClass(pairTable + U16(pairTable + 8), first);
            int column = GetClass(pairTable + U16(pairTable + 10), second);
            return hasAdvance ? S16(pairTable + 16 + (row * U16(pairTable + 14) + column) * size + advanceOffset) : 0;
        }

        int pairs = pairTable + U16(pairTable + 10 + 2 * index);
        for (int i = 0, pair = pairs + 2; i < U16(pairs); i++, pair += 2 + size)
            if (U16(pair) == second)
                return hasAdvance ? S16(pair + 2 + advanceOffset) : 0;
        return null;
    }

    /// <summary>Returns the index of a glyph in a coverage table, or null if the table doesn't contain it.</summary>
    int? GetCoverageIndex(int offset, ushort glyph)
    {
        int count = U16(offset + 2);
        if (U16(offset) == 1)
        {
            for (int i = 0; i < count; i++)
                if (U16(offset + 4 + 2 * i) == glyph)
                    return i;
            return null;
        }
        return FindRange(offset + 4, count, glyph) is { } range ? U16(range + 4) + glyph - U16(range) : null;
    }

    /// <summary>Returns the class of a glyph in a class definition table. The default is 0.</summary>
    int GetClass(int offset, ushort glyph)
    {
        if (U16(offset) == 2)
            return FindRange(offset + 4, U16(offset + 2), glyph) is { } range ? U16(range + 4) : 0;
        int index = glyph - U16(offset + 2);
        return index >= 0 && index < U16(offset + 4) ? U16(offset + 6 + 2 * index) : 0;
    }

    /// <summary>Returns the offset of the range record that contains a glyph, or null.</summary>
    int? FindRange(int offset, int count, ushort glyph)
    {
        for (int i = 0; i < count; i++, offset += 6)
            if (glyph >= U16(offset) && glyph <= U16(offset + 2))
                return offset;
        return null;
    }

    ushort U16(int offset) => BinaryPrimitives.ReadUInt16BigEndian(table.AsSpan(offset));

    short S16(int offset) => BinaryPrimitives.ReadInt16BigEndian(table.AsSpan(offset));

    uint U32(int offset) => BinaryPrimitives.ReadUInt32BigEndian(table.AsSpan(offset));
}
