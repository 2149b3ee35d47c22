using System.Collections;
using Orrik.Foundation;

namespace Velmora.Tests;

public class HuffmanTreeTests
{
    [Theory]
    [InlineData(new[] { 5, 5, 2 }, "11 0 10")] // a leaf goes before an inner node of the same count
    [InlineData(new[] { 1, 1, 1, 1 }, "00 01 10 11")] // equal counts keep their order
    [InlineData(new[] { 1, 1, 2, 3 }, "110 111 10 0")]
    [InlineData(new[] { 7 }, "")]
    public void CodesFollowFromTheCounts(int[] counts, string codes)
    {
        var tree = Counted(counts);

        Assert.Equal(codes, Codes(tree, counts.Length));
        Assert.Equal(codes, Codes(Reread(tree), counts.Length));
    }

    [Fact]
    public void DecodingGivesBackWhatWasEncoded()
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

        Assert.Equal(text, Reread(tree).Decode(tree.Encode(text)));
    }

    [Fact]
    public void ACodeCutAtTheEndIsIgnored() =>
        Assert.Equal([1, 0], Counted(5, 5, 2).Decode(new BitArray([false, true, true, true])));

    [Fact]
    public void EveryBitIsTheOnlySymbol() => Assert.Equal([0, 0, 0], Counted(4).Decode(new BitArray(3)));

    [Fact]
    public void WithoutATreeNothingIsCoded()
    {
        var tree = new HuffmanTree();

        Assert.Empty(tree.Encode([1, 2]));
        Assert.Empty(tree.Decode(new BitArray(9)));
    }

    [Fact]
    public void AnUncountedSymbolIsAnError() => Assert.Throws<ArgumentException>(() => Counted(1, 1).Encode([2]));

    [Fact]
    public void CountsBeyond32BitsTogetherStillMakeATree()
    {
        var counts = Stored.Bytes(writer =>
        {
            writer.Write((ushort)3);
            foreach (var count in new[] { uint.MaxValue, uint.MaxValue, 9u })
                writer.WriteVarUInt(count);
        });

        Assert.Equal("11 0 10", Codes(Read(counts), 3));
    }

    [Fact]
    public void CutCountsAreRefusedAndTheOldOnesStay()
    {
        var tree = Counted(5, 5, 2);
        var bytes = Stored.Bytes(Counted(100, 3, 70, 20_000).Serialize);

        Stored.FailsWhereverCut(bytes, tree.Deserialize);

        tree.BuildTree();
        Assert.Equal("11 0 10", Codes(tree, 3));
    }

    static HuffmanTree Counted(params int[] counts)
    {
        var tree = new HuffmanTree();
        for (var symbol = 0; symbol < counts.Length; symbol++)
            tree.Freq(Enumerable.Repeat(symbol, counts[symbol]));
        tree.BuildTree();
        return tree;
    }

    static HuffmanTree Reread(HuffmanTree tree) => Read(Stored.Bytes(tree.Serialize));

    static HuffmanTree Read(byte[] counts)
    {
        var tree = new HuffmanTree();
        tree.Deserialize(Stored.Reader(counts));
        tree.BuildTree();
        return tree;
    }

    static string Codes(HuffmanTree tree, int symbols) =>
        string.Join(
            ' ',
            Enumerable
                .Range(0, symbols)
                .Select(symbol => string.Concat(tree.Encode([symbol]).Cast<bool>().Select(bit => bit ? '1' : '0')))
        );
}
