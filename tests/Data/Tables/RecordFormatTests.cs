using System.Text;
using Velmora.Data;

namespace Velmora.Tests;

public class RecordFormatTests
{
    public static TheoryData<Type> Records => [.. RandomRows.Records];

    [Fact]
    public void The_record_types_of_all_tables_are_found() => Assert.InRange(RandomRows.Records.Count(), 115, 140);

    [Theory, MemberData(nameof(Records))]
    public void Rows_are_unchanged_after_writing_and_reading_in_both_formats(Type record) =>
        GetType()
            .GetMethod(
                nameof(AssertEqualRows),
                System.Reflection.BindingFlags.Static | System.Reflection.BindingFlags.NonPublic
            )!
            .MakeGenericMethod(record)
            .Invoke(null, null);

    static void AssertEqualRows<T>()
        where T : class, new()
    {
        var rows = RandomRows.Create<T>(20);
        var text = new CsvSerializer<T>().Serialize(rows);
        var binary = WriteBinary(rows);

        var fromBinary = BinSerializer.DeserializeList<T>(new(binary, 0, binary.Length))!;
        Assert.Equal(text, new CsvSerializer<T>().Serialize(fromBinary));

        var fromText = new CsvSerializer<T>().Deserialize(Encoding.UTF8.GetBytes(text));
        Assert.Equal(text, new CsvSerializer<T>().Serialize(fromText));
    }

    static byte[] WriteBinary<T>(List<T> rows)
        where T : class, new()
    {
        var stream = new BufferStream();
        BinSerializer.SerializeList(stream, rows);
        return stream.Bytes[..stream.Length];
    }
}
