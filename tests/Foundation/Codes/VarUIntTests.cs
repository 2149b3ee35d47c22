using Orrik.Foundation;

namespace Velmora.Tests;

public class VarUIntTests
{
    [Theory]
    [InlineData(0, "00")]
    [InlineData(62, "3E")]
    [InlineData(63, "4100")]
    [InlineData(16_445, "7FFF")]
    [InlineData(16_446, "810000")]
    [InlineData(4_210_748, "BFFFFF")]
    [InlineData(4_210_749, "C1000000")]
    [InlineData(1_077_952_571, "FFFFFFFF")]
    [InlineData(1_077_952_572, "3F3C404040")]
    [InlineData(uint.MaxValue, "3FFFFFFFFF")]
    public void Each_value_is_stored_in_the_shortest_form(uint value, string stored)
    {
        var bytes = BinaryTestData.Write(writer => writer.WriteVarUInt(value));

        Assert.Equal(stored, Convert.ToHexString(bytes));
        Assert.Equal(value, BinaryTestData.CreateReader(bytes).ReadVarUInt());
        BinaryTestData.AssertTruncationFails(bytes, reader => reader.ReadVarUInt());
    }
}
