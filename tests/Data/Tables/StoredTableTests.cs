/*
 * Checks the storage format of tables, from integers of variable length and BufferStream up to
 * whole files. Encoding the CSV text yields a file with a binary form followed by the encrypted
 * text, which BCCFile returns as chunk 1. The loading test damages such a file and reads it
 * through a GameTable, which can turn from the binary form to the text. The static products table
 * only encodes and supplies the name, while loading uses a new table for each case.
 */
using Velmora.Data;

namespace Velmora.Tests;

public class StoredTableTests
{
    static readonly GameTable<ProductBase> products = new("Shop/vl2_bt_product");
    static readonly byte[] text = "product_id,goods_value\n7,70\n8,80\n"u8.ToArray();

    /// <summary>
    /// Values from 0 to 219 are a single byte, and -32 to -1 are the bytes E0 to FF. The bytes DF,
    /// DE, DD and DC between them announce one, two, three or four more bytes, lowest first: 256
    /// becomes DE 00 01. Moving these limits would make stored files unreadable.
    /// </summary>
    [Theory]
    [InlineData(0, "00")]
    [InlineData(219, "DB")]
    [InlineData(220, "DFDC")]
    [InlineData(255, "DFFF")]
    [InlineData(256, "DE0001")]
    [InlineData(65_535, "DEFFFF")]
    [InlineData(65_536, "DD000001")]
    [InlineData(16_777_216, "DC00000001")]
    [InlineData(-1, "FF")]
    [InlineData(-32, "E0")]
    [InlineData(-33, "DCDFFFFFFF")]
    public void Small_integers_take_fewer_bytes(int number, string bytes)
    {
        var stream = new BufferStream();
        int length = VarInt.WriteVarInt(stream, number);
        Assert.Equal(bytes, Convert.ToHexString(stream.Bytes.AsSpan(..stream.Length)));

        // The reader gets only the written bytes, so it cannot pass by reading more than was
        // written.
        int readLength = VarInt.ReadVarInt(new(stream.Bytes, 0, length), out int read);
        Assert.Equal((number, length), (read, readLength));
        Assert.Equal(bytes.Length / 2, length);
    }

    [Fact]
    public void Weekdays_and_null_texts_can_be_written()
    {
        var stream = new BufferStream();
        stream.WriteCDOW(new("YNNNNNY"));
        stream.WriteStr(null);
        // The first and last day set bits 0 and 6, which makes 41 in hexadecimal. The null text
        // follows as two zero bytes.
        Assert.Equal("410000", Convert.ToHexString(stream.Bytes.AsSpan(..stream.Length)));
        var days = new BufferStream(stream.Bytes, 0, 1).ReadCDOW();
        Assert.Equal((true, false, true), (days.Monday, days.Tuesday, days.Sunday));
    }

    [Fact]
    public void Reading_beyond_the_end_of_a_stream_part_is_an_error()
    {
        var stream = new BufferStream(new byte[16], 2, 3);
        // The array is long enough, but the part has 3 bytes and the number needs 4.
        Assert.Throws<EndOfStreamException>(() => stream.ReadS32());
        Assert.Throws<EndOfStreamException>(() => new BufferStream(new byte[16], 8, 9));
    }

    [Fact]
    public void An_empty_table_takes_eighteen_bytes()
    {
        var file = BCCFileWriter.Write([], []);
        Assert.Equal(18, file.Length);
        var chunk = new BCCFile(file, 0, file.Length).GetChunk(1);
        chunk.Initialize();
        Assert.True(chunk.Encrypted && chunk.Stream!.Remaining.IsEmpty);
    }

    [Fact]
    public void Stored_tables_are_encrypted_and_can_be_erased_after_reading()
    {
        var file = products.Encode(text);
        Assert.True(file.AsSpan().IndexOf("goods"u8) < 0);
        // Encoding is repeatable: the same text gives the same bytes.
        Assert.Equal(file, products.Encode(text));

        var chunk = new BCCFile(file, 0, file.Length).GetChunk(1);
        chunk.Initialize();
        Assert.Equal(text, chunk.Stream!.Remaining.ToArray());
        // Wipe clears the buffer behind the stream, so the text has to be compared before this
        // call.
        chunk.Wipe();
        Assert.True(chunk.Stream.Bytes.AsSpan(^text.Length..).IndexOfAnyExcept((byte)0) < 0);
    }

    /// <summary>
    /// Start of the schema in a stored table. Before it are the signature, the length of the binary form, and a flag.
    /// </summary>
    const int SchemaStart = 4 + 4 + 1;

    /// <summary>
    /// End of the schema, which consists of the number of columns and 8 bytes for each of the 6 columns. The number of
    /// records follows.
    /// </summary>
    const int SchemaEnd = SchemaStart + 2 + 6 * 8;

    /// <summary>
    /// Kinds of damage to a stored table with the products 7 and 8, and the products or the error that result from
    /// reading it.
    /// </summary>
    public static TheoryData<string, Func<byte[], byte[]>, string> Damages =>
        new()
        {
            { "nothing", file => file, "7 8" },
            { "another type of the last column", file => Damage(file, SchemaEnd - 1), "7 8" },
            { "another number of columns", file => Damage(file, SchemaStart), "7 8" },
            { "a negative number of records", file => Damage(file, SchemaEnd, 0xFF), "7 8" },
            { "more records than there are", file => Damage(file, SchemaEnd, 0x03), "7 8" },
            { "a damaged text", file => Damage(file, file.Length - 1), "7 8" },
            {
                "both forms damaged",
                file => Damage(Damage(file, SchemaStart), file.Length - 2),
                "Shop/vl2_bt_product, row 3, goods_value"
            },
            { "the wrong signature", file => Damage(file, 0), "Shop/vl2_bt_product, Invalid BCC" },
            { "a first form that is too long", file => Damage(file, 7), "Shop/vl2_bt_product, The file ends" },
            { "half of the file", file => file[..(file.Length / 2)], "Shop/vl2_bt_product, The file ends" },
            { "an empty file", _ => [], "Shop/vl2_bt_product, Invalid BCC" },
        };

    /// <summary>
    /// With a damaged schema or number of records, the products come from the text, while a damaged
    /// text does no harm as long as the binary form is intact. If both are damaged, the error
    /// points into the text, where the header is row 1 and product 8 therefore row 3. A wrong
    /// signature or a form that reaches beyond the end of the file leaves nothing to turn to.
    /// </summary>
    [Theory, MemberData(nameof(Damages))]
    public void Damaged_tables_are_read_from_their_intact_part_or_named_in_an_error(
        string damage,
        Func<byte[], byte[]> applyDamage,
        string expected
    )
    {
        Assert.NotEmpty(damage); // It only describes the case.
        using var folder = new TestFolder();
        Directory.CreateDirectory(folder.File("Shop"));
        File.WriteAllBytes(folder.File("Shop/vl2_bt_product.bsv"), applyDamage(products.Encode(text)));

        string result;
        try
        {
            var table = new GameTable<ProductBase>(products.Name);
            new TestGroup("Shop", table).Load(new(TableFormat.Files, folder.Path));
            // A failed assertion is not a TableException, so the catch below does not swallow it.
            Assert.Equal([70, 80], table.Rows.Select(row => row.GoodsValue));
            result = string.Join(' ', table.Rows.Select(row => row.ProductId));
        }
        catch (TableException error)
        {
            result = error.Message;
        }
        Assert.StartsWith(expected, result);
    }

    /// <summary>Replaces one byte, or inverts it if no value is given.</summary>
    static byte[] Damage(byte[] file, int offset, byte? value = null)
    {
        // Working on a copy allows nested calls for two kinds of damage. Inverting is certain to
        // change the byte, whatever its value was.
        var damaged = file.ToArray();
        damaged[offset] = value ?? (byte)~damaged[offset];
        return damaged;
    }
}
