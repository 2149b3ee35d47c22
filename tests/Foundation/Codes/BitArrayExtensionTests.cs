using System.Collections;
using Orrik.Foundation;

namespace Velmora.Tests;

public class BitArrayExtensionTests
{
    [Fact]
    public void NineBitsTakeTwoBytesWithTheLowestBitFirst()
    {
        var bits = new BitArray(9)
        {
            [0] = true,
            [3] = true,
            [8] = true,
        };

        var bytes = Stored.Bytes(writer => writer.WriteBitArray(bits));

        Assert.Equal("090000000901", Convert.ToHexString(bytes));
        Assert.Equal(bits.Cast<bool>(), Stored.Reader(bytes).ReadBitArray().Cast<bool>());
        Stored.FailsWhereverCut(bytes, reader => reader.ReadBitArray());
    }

    [Fact]
    public void SpareBitsAreLost()
    {
        var bits = Stored.Reader(2, 0, 0, 0, 0xFF).ReadBitArray();

        Assert.Equal([0b11], bits.ToNewBuffer());
    }

    [Theory]
    [InlineData(int.MaxValue, typeof(EndOfStreamException))]
    [InlineData(-1, typeof(InvalidDataException))]
    public void AFalseCountIsRefusedBeforeMemoryIsTaken(int count, Type error)
    {
        var reader = Stored.Reader([.. BitConverter.GetBytes(count), 1, 2, 3]);
        var before = GC.GetAllocatedBytesForCurrentThread();

        Assert.Throws(error, () => reader.ReadBitArray());

        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1 << 20);
    }
}
