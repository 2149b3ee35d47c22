using System.Runtime.InteropServices;
using Velmora.Data;

namespace Velmora;

/// <summary>A buffer from the pool. Whoever disposes of it must not use it any more.</summary>
public sealed class AUDELBuffer : IDisposable
{
    /// <summary>The longest sound that is decoded whole, in bytes: about six minutes.</summary>
    public const long MaxDecodedBytes = 64 << 20;

    readonly AUDELBufferManager pooler;
    bool disposed;

    internal AUDELBuffer(AUDELBufferManager pooler, TrillBuffer buffer) => (this.pooler, Buffer) = (pooler, buffer);

    public TrillBuffer Buffer { get; }

    /// <summary>In seconds.</summary>
    public double Length => Buffer.Seconds;

    /// <summary>Decodes a whole sound. One that is too long is refused before it takes memory.</summary>
    public static short[] Decode(IAudioLoader loader)
    {
        if (loader.LengthInBytes > MaxDecodedBytes)
            throw new InvalidDataException(
                $"The sound takes {loader.LengthInBytes >> 20} MB, {MaxDecodedBytes >> 20} at most. Stream it."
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
