namespace Velmora.Tests;

/// <summary>Writes binary data to memory and reads it, for tests of stored formats.</summary>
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

    /// <summary>Asserts that reading fails if the data is incomplete, wherever it ends.</summary>
    public static void AssertTruncationFails(byte[] whole, Action<BinaryReader> read)
    {
        for (var length = 0; length < whole.Length; length++)
            Assert.Throws<EndOfStreamException>(() => read(CreateReader(whole[..length])));
    }
}
