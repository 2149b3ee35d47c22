namespace Orrik.Foundation;

/// <summary>Checks on stored counts, made before anything is allocated for them.</summary>
public static class BinaryReaderExtension
{
    /// <summary>Fails unless that many bytes are left in the reader's stream, which must know its length.</summary>
    public static void Require(this BinaryReader reader, long byteCount)
    {
        var remaining = reader.BaseStream.Length - reader.BaseStream.Position;
        if (byteCount < 0 || byteCount > remaining)
            throw new EndOfStreamException($"The data promises {byteCount} bytes more, but {remaining} are left.");
    }
}
