using System.Buffers.Binary;
using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// How much closer or wider than usual two letters of a face stand: the pairs in the font's table "GPOS".
/// </summary>
sealed class Kerning
{
    const uint TableTag = 0x47504F53;
    const uint FeatureTag = 0x6B65726E; // "GPOS", "kern"
    const int PairLookup = 2;
    const int ExtensionLookup = 9;
    const int Advance = 4;

    readonly byte[] table = [];
    readonly float em;
    readonly List<List<int>> lookups = []; // each: where its pair tables start
    readonly Dictionary<int, float> known = [];

    public Kerning(SKTypeface typeface)
    {
        em = typeface.UnitsPerEm;
        if (em <= 0 || !typeface.TryGetTableData(TableTag, out var data))
            return;
        table = data;
        Guard(() =>
        {
            FindLookups();
            return 0;
        });
    }

    /// <summary>In shares of the text's size.</summary>
    public float Between(ushort first, ushort second)
    {
        if (lookups.Count == 0)
            return 0;
        int pair = first << 16 | second;
        return known.TryGetValue(pair, out float value) ? value : known[pair] = Guard(() => Sum(first, second)) / em;
    }

    // A damaged font has no kerning.
    float Guard(Func<float> read)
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

    void FindLookups()
    {
        int features = U16(6);
        int all = U16(8);
        SortedSet<int> numbers = [];
        for (int i = 0, record = features + 2; i < U16(features); i++, record += 6)
        {
            if (U32(record) != FeatureTag)
                continue;
            int feature = features + U16(record + 4);
            for (int n = 0; n < U16(feature + 2); n++)
                numbers.Add(U16(feature + 4 + 2 * n));
        }
        foreach (int number in numbers)
            lookups.Add(PairTables(all + U16(all + 2 + 2 * number)));
    }

    List<int> PairTables(int lookup)
    {
        List<int> found = [];
        for (int i = 0; i < U16(lookup + 4); i++)
        {
            int kind = U16(lookup);
            int at = lookup + U16(lookup + 6 + 2 * i);
            if (kind == ExtensionLookup)
                (kind, at) = (U16(at + 2), at + (int)U32(at + 4));
            if (kind == PairLookup)
                found.Add(at);
        }
        return found;
    }

    float Sum(ushort first, ushort second)
    {
        float sum = 0;
        foreach (var tables in lookups)
        foreach (int at in tables)
            if (Read(at, first, second) is { } value)
            {
                sum += value;
                break; // the first table that knows the pair decides
            }
        return sum;
    }

    int? Read(int at, ushort first, ushort second)
    {
        if (Covered(at + U16(at + 2), first) is not { } index)
            return null;
        int format = U16(at + 4);
        int size = 2 * (BitOperations.PopCount((uint)format) + BitOperations.PopCount(U16(at + 6)));
        int advance = 2 * BitOperations.PopCount((uint)format & (Advance - 1));
        bool moves = (format & Advance) != 0;

        if (U16(at) == 2)
        {
            int row = Class(at + U16(at + 8), first);
            int column = Class(at + U16(at + 10), second);
            return moves ? S16(at + 16 + (row * U16(at + 14) + column) * size + advance) : 0;
        }

        int pairs = at + U16(at + 10 + 2 * index);
        for (int i = 0, pair = pairs + 2; i < U16(pairs); i++, pair += 2 + size)
            if (U16(pair) == second)
                return moves ? S16(pair + 2 + advance) : 0;
        return null;
    }

    int? Covered(int at, ushort glyph)
    {
        int count = U16(at + 2);
        if (U16(at) == 1)
        {
            for (int i = 0; i < count; i++)
                if (U16(at + 4 + 2 * i) == glyph)
                    return i;
            return null;
        }
        return Range(at + 4, count, glyph) is { } range ? U16(range + 4) + glyph - U16(range) : null;
    }

    int Class(int at, ushort glyph)
    {
        if (U16(at) == 2)
            return Range(at + 4, U16(at + 2), glyph) is { } range ? U16(range + 4) : 0;
        int index = glyph - U16(at + 2);
        return index >= 0 && index < U16(at + 4) ? U16(at + 6 + 2 * index) : 0;
    }

    int? Range(int at, int count, ushort glyph)
    {
        for (int i = 0; i < count; i++, at += 6)
            if (glyph >= U16(at) && glyph <= U16(at + 2))
                return at;
        return null;
    }

    ushort U16(int at) => BinaryPrimitives.ReadUInt16BigEndian(table.AsSpan(at));

    short S16(int at) => BinaryPrimitives.ReadInt16BigEndian(table.AsSpan(at));

    uint U32(int at) => BinaryPrimitives.ReadUInt32BigEndian(table.AsSpan(at));
}
