using Orrik.Foundation;

namespace Velmora.Data.Charts;

/// <summary>
/// Stores each distinct value once and encodes lists of values with Huffman codes, so that frequent values take fewer
/// bits.
/// </summary>
public abstract class CodeBook<T>
    where T : notnull
{
    readonly HuffmanTree tree = new();
    readonly Dictionary<T, int> entryIndexes = [];
    readonly List<T> entries = [];

    protected abstract void WriteValue(BinaryWriter writer, T value);
    protected abstract T ReadValue(BinaryReader reader);

    /// <summary>
    /// Counts one use of the value. Count all uses before calling <see cref="Write"/>, because the lengths of the codes
    /// depend on them.
    /// </summary>
    public void Count(T value)
    {
        if (entryIndexes.TryAdd(value, entries.Count))
            entries.Add(value);
        tree.UpdateFrequency(entryIndexes[value]);
    }

    public void Write(BinaryWriter writer)
    {
        writer.Write(checked((ushort)entries.Count));
        foreach (var value in entries)
            WriteValue(writer, value);
        tree.Serialize(writer);
        tree.BuildTree();
    }

    /// <summary>Writes the codes of the values. Call <see cref="Write"/> first.</summary>
    public void WriteList(BinaryWriter writer, IEnumerable<T> values) =>
        writer.WriteBitArray(tree.Encode(values.Select(value => entryIndexes[value])));

    public void Read(BinaryReader reader)
    {
        int count = reader.ReadUInt16();
        reader.Require(count);
        for (int i = 0; i < count; i++)
            entries.Add(ReadValue(reader));
        tree.Deserialize(reader);
        tree.BuildTree();
    }

    /// <summary>
    /// Reads the first <paramref name="count"/> values of a list. If the book has only one value, the list contains no
    /// codes.
    /// </summary>
    public T[] ReadList(BinaryReader reader, int count)
    {
        var indexes = tree.Decode(reader.ReadBitArray());
        if (indexes.Count != 0 && indexes.Count < count)
            throw new InvalidDataException($"A list in the chart has {indexes.Count} values instead of {count}.");
        var values = new T[count];
        for (int i = 0; i < count; i++)
        {
            int index = indexes.Count == 0 ? 0 : indexes[i];
            values[i] = entries[index];
        }
        return values;
    }
}
