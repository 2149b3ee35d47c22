namespace Orrik.Foundation;

/// <summary>Checks on stored counts, made before anything is allocated for them.</summary>
public static class BinaryReaderExtension
{
    /// <summary>Fails unless that many bytes are left in the reader's stream, which must know its length.</summary>
    public static void Require(this BinaryReader reader, long bytes)
    {
        var left = reader.BaseStream.Length - reader.BaseStream.Position;
        if (bytes < 0 || bytes > left)
            throw new EndOfStreamException($"The data promises {bytes} bytes more, but {left} are left.");
    }
}
