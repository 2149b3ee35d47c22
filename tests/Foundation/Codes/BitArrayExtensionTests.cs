using System.Collections;
using Orrik.Foundation;

namespace Velmora.Tests;

public class BitArrayExtensionTests
{
    [Fact]
    public void Nine_bits_are_stored_in_two_bytes_with_the_lowest_bit_first()
    {
        var bits = new BitArray(9)
        {
            [0] = true,
            [3] = true,
            [8] = true,
        };

        var bytes = BinaryTestData.Write(writer => writer.WriteBitArray(bits));

        Assert.Equal("090000000901", Convert.ToHexString(bytes));
        Assert.Equal(bits.Cast<bool>(), BinaryTestData.CreateReader(bytes).ReadBitArray().Cast<bool>());
        BinaryTestData.AssertTruncationFails(bytes, reader => reader.ReadBitArray());
    }

    [Fact]
    public void Unused_bits_of_the_last_byte_are_discarded()
    {
        var bits = BinaryTestData.CreateReader(2, 0, 0, 0, 0xFF).ReadBitArray();

        Assert.Equal([0b11], bits.ToNewBuffer());
    }

    [Theory]
    [InlineData(int.MaxValue, typeof(EndOfStreamException))]
    [InlineData(-1, typeof(InvalidDataException))]
    public void An_impossible_count_is_rejected_before_memory_is_allocated(int count, Type error)
    {
        var reader = BinaryTestData.CreateReader([.. BitConverter.GetBytes(count), 1, 2, 3]);
        var before = GC.GetAllocatedBytesForCurrentThread();

        Assert.Throws(error, () => reader.ReadBitArray());

        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1 << 20);
    }
}
