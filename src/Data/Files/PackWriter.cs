namespace Velmora.Data;

/// <summary>Writes a pack. The same entries give the same bytes, in whatever order they were added.</summary>
public sealed class PackWriter(int version = PackWriter.Plain, FPKOptionFlags options = FPKOptionFlags.NONE)
{
    public const int Plain = 4096, Masked = 4097;

    public int Version => version;
    public FPKOptionFlags Options => options;

    /// <summary>Fails on a path that is too long or that the pack holds already.</summary>
    public void Add(string path, byte[] content) => throw new NotImplementedException();

    public byte[] ToArray() => throw new NotImplementedException();
}
