using System.Runtime.InteropServices;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A buffer from the pool. Disposing of it returns it to the pool, and it must not be used afterwards.
/// </summary>
public sealed class AUDELBuffer : IDisposable
{
    /// <summary>
    /// The size limit for sounds that are decoded completely, in bytes. Corresponds to about six minutes.
    /// </summary>
    public const long MaxDecodedBytes = 64 << 20;

    readonly AUDELBufferManager pooler;
    bool disposed;

    internal AUDELBuffer(AUDELBufferManager pooler, TrillBuffer buffer)
    {
        this.pooler = pooler;
        Buffer = buffer;
    }

    public TrillBuffer Buffer { get; }

    /// <summary>The length in seconds.</summary>
    public double Length => Buffer.Seconds;

    /// <summary>Decodes a complete sound.</summary>
    /// <exception cref="InvalidDataException">The sound exceeds <see cref="MaxDecodedBytes"/>.</exception>
    public static short[] Decode(IAudioLoader loader)
    {
        if (loader.LengthInBytes > MaxDecodedBytes)
            throw new InvalidDataException(
                $"The decoded sound has {loader.LengthInBytes >> 20} MB, but the limit is {MaxDecodedBytes >> 20} MB."
                    + " Stream it instead."
            );
        var samples = new short[loader.LengthInBytes / sizeof(short)];
        int count = loader.Read(MemoryMarshal.AsBytes(samples.AsSpan())) / sizeof(short);
        if (count < samples.Length)
            Array.Resize(ref samples, count);
        return samples;
    }

    public void Dispose()
    {
        if (disposed)
            return;
        disposed = true;
        pooler.ReleaseObject(this);
    }
}
