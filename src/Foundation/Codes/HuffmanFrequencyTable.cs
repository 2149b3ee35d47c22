namespace Orrik.Foundation;

/// <summary>How often each symbol occurs, in the order in which the symbols first came.</summary>
public sealed class HuffmanFrequencyTable
{
    readonly OrderedDictionary<int, long> frequencies = [];

    public IReadOnlyDictionary<int, long> Frequencies => frequencies;

    public void Add(int symbol) => frequencies[symbol] = frequencies.GetValueOrDefault(symbol) + 1;

    /// <summary>Stores the counts alone: a reader gives them to the symbols 0, 1, 2 and so on.</summary>
    public void Serialize(BinaryWriter writer)
    {
        writer.Write(checked((ushort)frequencies.Count));
        foreach (var (_, count) in frequencies.OrderBy(entry => entry.Key))
            writer.WriteVarUInt(checked((uint)count));
    }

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
