namespace Velmora.Tests;

/// <summary>Writes into memory and reads from it, for the tests of stored forms.</summary>
static class BinaryTestData
{
    public static byte[] Write(Action<BinaryWriter> write)
    {
        var stream = new MemoryStream();
        using (var writer = new BinaryWriter(stream))
            write(writer);
        return stream.ToArray();
    }

    public static BinaryReader CreateReader(params byte[] bytes) => new(new MemoryStream(bytes));

    /// <summary>However much of its end is missing, the data must be refused.</summary>
    public static void AssertTruncationFails(byte[] whole, Action<BinaryReader> read)
    {
        for (var length = 0; length < whole.Length; length++)
            Assert.Throws<EndOfStreamException>(() => read(CreateReader(whole[..length])));
    }
}
