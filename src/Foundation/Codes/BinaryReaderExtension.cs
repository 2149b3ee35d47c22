namespace Orrik.Foundation;

/// <summary>Checks whether stored counts are plausible before memory is allocated for them.</summary>
public static class BinaryReaderExtension
{
    /// <summary>
    /// Throws if fewer bytes than required remain in the reader's stream, which has to know its length.
    /// </summary>
    public static void Require(this BinaryReader reader, long byteCount)
    {
        var remaining = reader.BaseStream.Length - reader.BaseStream.Position;
        if (byteCount < 0 || byteCount > remaining)
            throw new EndOfStreamException(
                $"The data should contain {byteCount} more bytes, but only {remaining} are left."
            );
    }
}
