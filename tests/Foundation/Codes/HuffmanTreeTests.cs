using System.Collections;
using Orrik.Foundation;

namespace Velmora.Tests;

public class HuffmanTreeTests
{
    [Theory]
    [InlineData(new[] { 5, 5, 2 }, "11 0 10")] // A leaf comes before an inner node with the same count.
    [InlineData(new[] { 1, 1, 1, 1 }, "00 01 10 11")] // Symbols with equal counts keep their order.
    [InlineData(new[] { 1, 1, 2, 3 }, "110 111 10 0")]
    [InlineData(new[] { 7 }, "")]
    public void Codes_depend_only_on_the_counts(int[] counts, string codes)
    {
        var tree = CreateTree(counts);

        Assert.Equal(codes, GetCodes(tree, counts.Length));
        Assert.Equal(codes, GetCodes(SaveAndLoad(tree), counts.Length));
    }

    [Fact]
    public void Decoding_restores_the_encoded_symbols()
    {
        var random = new Random(7);
        var text = Enumerable
            .Range(0, 5000)
            .Select(_ => (int)(random.NextDouble() * random.NextDouble() * 40))
            .ToList();
        var tree = new HuffmanTree();
        foreach (var symbol in Enumerable.Range(0, 40))
            tree.UpdateFrequency(symbol);
        tree.Freq(text);
        tree.BuildTree();

        Assert.Equal(text, SaveAndLoad(tree).Decode(tree.Encode(text)));
    }

    [Fact]
    public void An_incomplete_code_at_the_end_is_ignored() =>
        Assert.Equal([1, 0], CreateTree(5, 5, 2).Decode(new BitArray([false, true, true, true])));

    [Fact]
    public void Every_bit_is_decoded_to_the_symbol_if_there_is_only_one() =>
        Assert.Equal([0, 0, 0], CreateTree(4).Decode(new BitArray(3)));

    [Fact]
    public void Without_a_tree_the_result_is_empty()
    {
        var tree = new HuffmanTree();

        Assert.Empty(tree.Encode([1, 2]));
        Assert.Empty(tree.Decode(new BitArray(9)));
    }

    [Fact]
    public void Encoding_a_symbol_that_was_not_counted_throws() =>
        Assert.Throws<ArgumentException>(() => CreateTree(1, 1).Encode([2]));

    [Fact]
    public void The_sum_of_all_counts_may_exceed_32_bits()
    {
        var counts = BinaryTestData.Write(writer =>
        {
            writer.Write((ushort)3);
            foreach (var count in new[] { uint.MaxValue, uint.MaxValue, 9u })
                writer.WriteVarUInt(count);
        });

        Assert.Equal("11 0 10", GetCodes(LoadTree(counts), 3));
    }

    [Fact]
    public void Incomplete_counts_are_rejected_and_the_old_ones_stay()
    {
        var tree = CreateTree(5, 5, 2);
        var bytes = BinaryTestData.Write(CreateTree(100, 3, 70, 20_000).Serialize);

        BinaryTestData.AssertTruncationFails(bytes, tree.Deserialize);

        tree.BuildTree();
        Assert.Equal("11 0 10", GetCodes(tree, 3));
    }

    static HuffmanTree CreateTree(params int[] counts)
    {
        var tree = new HuffmanTree();
        for (var symbol = 0; symbol < counts.Length; symbol++)
            tree.Freq(Enumerable.Repeat(symbol, counts[symbol]));
        tree.BuildTree();
        return tree;
    }

    static HuffmanTree SaveAndLoad(HuffmanTree tree) => LoadTree(BinaryTestData.Write(tree.Serialize));

    static HuffmanTree LoadTree(byte[] counts)
    {
        var tree = new HuffmanTree();
        tree.Deserialize(BinaryTestData.CreateReader(counts));
        tree.BuildTree();
        return tree;
    }

    static string GetCodes(HuffmanTree tree, int symbolCount) =>
        string.Join(
            ' ',
            Enumerable
                .Range(0, symbolCount)
                .Select(symbol => string.Concat(tree.Encode([symbol]).Cast<bool>().Select(bit => bit ? '1' : '0')))
        );
}
