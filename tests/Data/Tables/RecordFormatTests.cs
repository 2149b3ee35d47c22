using System.Text;
using Velmora.Data;

namespace Velmora.Tests;

public class RecordFormatTests
{
    public static TheoryData<Type> Records => [.. RandomRows.Records];

    [Fact]
    public void Knows_the_records_of_all_tables() => Assert.InRange(RandomRows.Records.Count(), 115, 140);

    [Theory, MemberData(nameof(Records))]
    public void Both_forms_give_equal_rows(Type record) =>
        GetType()
            .GetMethod(
                nameof(GiveEqualRows),
                System.Reflection.BindingFlags.Static | System.Reflection.BindingFlags.NonPublic
            )!
            .MakeGenericMethod(record)
            .Invoke(null, null);

    static void GiveEqualRows<T>()
        where T : class, new()
    {
        var rows = RandomRows.Make<T>(20);
        var text = new CsvSerializer<T>().Serialize(rows);
        var binary = Binary(rows);

        var fromBinary = BinSerializer.DeserializeList<T>(new(binary, 0, binary.Length))!;
        Assert.Equal(text, new CsvSerializer<T>().Serialize(fromBinary));

        var fromText = new CsvSerializer<T>().Deserialize(Encoding.UTF8.GetBytes(text));
        Assert.Equal(text, new CsvSerializer<T>().Serialize(fromText));
    }

    static byte[] Binary<T>(List<T> rows)
        where T : class, new()
    {
        var stream = new BufferStream();
        BinSerializer.SerializeList(stream, rows);
        return stream.Bytes[..stream.Length];
    }
}
