using System.Collections;
using System.Runtime.InteropServices;

namespace Orrik.Foundation;

/// <summary>
/// A node of a Huffman tree. A leaf holds a symbol; an inner node holds the total frequency of its children.
/// </summary>
public sealed class HuffmanNode(int key, long frequency, HuffmanNode? left = null, HuffmanNode? right = null)
{
    public int Key => key;
    public long Frequency => frequency;
    public HuffmanNode? Left => left;
    public HuffmanNode? Right => right;
}

/// <summary>
/// Encodes sequences of integers with Huffman codes. Stored data depends on how the tree orders nodes of equal
/// frequency, so that order must not change.
/// </summary>
public sealed class HuffmanTree
{
    readonly HuffmanFrequencyTable freqTable = new();

    public HuffmanNode? Root { get; private set; }

    public static bool IsLeaf(HuffmanNode node) => node.Left == null && node.Right == null;

    /// <summary>Counts one occurrence of a symbol.</summary>
    public void UpdateFrequency(int symbol) => freqTable.Add(symbol);

    /// <summary>Counts all symbols of a sequence.</summary>
    public void Freq(IEnumerable<int> symbols)
    {
        foreach (var symbol in symbols)
            UpdateFrequency(symbol);
    }

    public void Serialize(BinaryWriter writer) => freqTable.Serialize(writer);

    public void Deserialize(BinaryReader reader) => freqTable.Deserialize(reader);

    /// <summary>Creates the codes from the counted symbols. Has to be called before encoding and decoding.</summary>
    public void BuildTree()
    {
        // OrderBy is stable, so leaves of equal frequency keep the order of the table.
        var leaves = new Queue<HuffmanNode>(
            freqTable
                .Frequencies.Select(entry => new HuffmanNode(entry.Key, entry.Value))
                .OrderBy(leaf => leaf.Frequency)
        );
        var inner = new Queue<HuffmanNode>();
        while (leaves.Count + inner.Count > 1)
        {
            var left = TakeLowest();
            var right = TakeLowest();
            inner.Enqueue(new(0, left.Frequency + right.Frequency, left, right));
        }
        Root = leaves.Count + inner.Count == 0 ? null : TakeLowest();

        // If a leaf and an inner node have the same frequency, the leaf comes first.
        HuffmanNode TakeLowest()
        {
            if (leaves.Count == 0)
                return inner.Dequeue();
            bool isInnerLower = inner.Count > 0 && inner.Peek().Frequency < leaves.Peek().Frequency;
            return isInnerLower ? inner.Dequeue() : leaves.Dequeue();
        }
    }

    public BitArray Encode(IEnumerable<int> symbols)
    {
        if (Root == null)
            return new(0);
        var codes = new Dictionary<int, bool[]>();
        CollectCodes(Root, [], codes);

        var bits = new List<bool>();
        foreach (var symbol in symbols)
        {
            if (!codes.TryGetValue(symbol, out var code))
                throw new ArgumentException($"The symbol {symbol} has no code. Count it before the tree is built.");
            bits.AddRange(code);
        }
        return new(bits.ToArray());
    }

    /// <summary>Returns the symbols of all complete codes. An incomplete code at the end is ignored.</summary>
    public List<int> Decode(BitArray bits)
    {
        if (Root == null)
            return [];
        // Count the symbols first, so that the list is allocated once in its final size.
        var symbols = new List<int>();
        CollectionsMarshal.SetCount(symbols, DecodeInto(Root, bits, []));
        DecodeInto(Root, bits, CollectionsMarshal.AsSpan(symbols));
        return symbols;
    }

    /// <summary>
    /// Decodes the bits into the span until it is full, and returns the total number of symbols.
    /// </summary>
    static int DecodeInto(HuffmanNode root, BitArray bits, Span<int> symbols)
    {
        var bytes = CollectionsMarshal.AsBytes(bits);
        var node = root;
        var count = 0;
        for (var i = 0; i < bits.Count; i++)
        {
            var isOne = ((bytes[i >> 3] >> (i & 7)) & 1) != 0;
            // If there is only one symbol, the root is its leaf, and every bit stands for it.
            node = (isOne ? node.Right : node.Left) ?? node;
            if (!IsLeaf(node))
                continue;
            if (count < symbols.Length)
                symbols[count] = node.Key;
            count++;
            node = root;
        }
        return count;
    }

    static void CollectCodes(HuffmanNode node, List<bool> path, Dictionary<int, bool[]> codes)
    {
        if (IsLeaf(node))
            codes[node.Key] = [.. path];
        if (node.Left != null)
            CollectCodes(node.Left, [.. path, false], codes);
        if (node.Right != null)
            CollectCodes(node.Right, [.. path, true], codes);
    }
}
