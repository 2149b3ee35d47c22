using Orrik.Foundation;

namespace Velmora.Data.Charts;

/// <summary>
/// Stores each distinct value once, and lists of them as short codes: the more often a value comes, the shorter its
/// code.
/// </summary>
public abstract class CodeBook<T>
    where T : notnull
{
    readonly HuffmanTree codes = new();
    readonly Dictionary<T, int> places = [];
    readonly List<T> table = [];

    protected abstract void WriteValue(BinaryWriter writer, T value);
    protected abstract T ReadValue(BinaryReader reader);

    /// <summary>Counts one use of the value. All uses must be counted before the book is written.</summary>
    public void Count(T value)
    {
        if (places.TryAdd(value, table.Count))
            table.Add(value);
        codes.UpdateFrequency(places[value]);
    }

    public void Write(BinaryWriter writer)
    {
        writer.Write(checked((ushort)table.Count));
        foreach (var value in table)
            WriteValue(writer, value);
        codes.Serialize(writer);
        codes.BuildTree();
    }

    public void WriteList(BinaryWriter writer, IEnumerable<T> values) =>
        writer.WriteBitArray(codes.Encode(values.Select(value => places[value])));

    public void Read(BinaryReader reader)
    {
        int count = reader.ReadUInt16();
        reader.Require(count);
        for (int i = 0; i < count; i++)
            table.Add(ReadValue(reader));
        codes.Deserialize(reader);
        codes.BuildTree();
    }

    /// <summary>The first values of a stored list. A book with one value needs no codes for it.</summary>
    public T[] ReadList(BinaryReader reader, int count)
    {
        var list = codes.Decode(reader.ReadBitArray());
        if (list.Count != 0 && list.Count < count)
            throw new InvalidDataException($"A list has {list.Count} values instead of {count}.");
        var values = new T[count];
        for (int i = 0; i < count; i++)
            values[i] = table[list.Count == 0 ? 0 : list[i]];
        return values;
    }
}
