namespace Orrik.Foundation;

/// <summary>Counts how often each symbol occurs. The symbols keep the order in which they were first added.</summary>
public sealed class HuffmanFrequencyTable
{
    readonly OrderedDictionary<int, long> frequencies = [];

    public IReadOnlyDictionary<int, long> Frequencies => frequencies;

    public void Add(int symbol) => frequencies[symbol] = frequencies.GetValueOrDefault(symbol) + 1;

    /// <summary>
    /// Writes only the counts, in the order of the symbols. <see cref="Deserialize"/> assigns them to the symbols 0, 1,
    /// 2 and so on.
    /// </summary>
    public void Serialize(BinaryWriter writer)
    {
        writer.Write(checked((ushort)frequencies.Count));
        foreach (var (_, count) in frequencies.OrderBy(entry => entry.Key))
            writer.WriteVarUInt(checked((uint)count));
    }

    /// <summary>Replaces all counts. If the data is incomplete, it throws and the old counts stay.</summary>
    public void Deserialize(BinaryReader reader)
    {
        var counts = new uint[reader.ReadUInt16()];
        reader.Require(counts.Length);
        for (var i = 0; i < counts.Length; i++)
            counts[i] = reader.ReadVarUInt();

        frequencies.Clear();
        for (var i = 0; i < counts.Length; i++)
            frequencies.Add(i, counts[i]);
    }
}
