/*
 * Decodes Ogg Opus sound through the native libopusfile. AudioLoader drives it: Open comes first,
 * then SeekFrame and Decode, and Release ends the session. The native decoder reads directly from
 * the caller's memory, so the pin has to last as long as the decoder handle does.
 */
using System.Buffers;
using Orrik.Host;

namespace Velmora.Data;

/// <summary>Reads Ogg Opus files.</summary>
public sealed unsafe class QOPUS : AudioLoader
{
    const int SampleRate = 48_000;

    MemoryHandle pinnedFile;
    nint decoder;

    ~QOPUS() => Release();

    /// <summary>Checks that the decoder is available, without which no song could be played.</summary>
    /// <exception cref="MissingDependencyException">The decoder is not installed.</exception>
    public static void CheckDecoder()
    {
        if (!OpusFile.TryLoad())
            throw new MissingDependencyException("The decoder of the music is missing. Install libopusfile0.");
    }

    protected override (AUDELFormat Format, long Frames) Open(ReadOnlyMemory<byte> file)
    {
        pinnedFile = file.Pin();
        decoder = OpusFile.Open((byte*)pinnedFile.Pointer, (nuint)file.Length, out int error);
        try
        {
            if (decoder == 0)
                throw new InvalidDataException($"This is not a valid Ogg Opus file (error {error}).");
            int channels = OpusFile.ChannelCount(decoder, 0);
            // The format is reported once for the whole file, so a later link with another channel
            // count would be misread in Decode.
            for (int link = OpusFile.LinkCount(decoder) - 1; link >= 0; link--)
                if (OpusFile.ChannelCount(decoder, link) != channels || channels > 2)
                    throw new InvalidDataException(
                        "The Ogg Opus file must have 1 or 2 channels, and the same number from start to end."
                    );
            long frames = OpusFile.Length(decoder, -1);
            return frames < 0
                ? throw new InvalidDataException("The length of the Ogg Opus file can't be determined.")
                : (new(channels, SampleRate), frames);
        }
        catch
        {
            // OpenBuffer does not clean up when Open throws, so the decoder and the pin are given
            // back here.
            Release();
            throw;
        }
    }

    protected override void Release()
    {
        // The decoder goes before the pin because it still refers to the pinned bytes. Close and
        // the finalizer can both get here, and the zeroed handle prevents a second free.
        if (decoder != 0)
            OpusFile.Free(decoder);
        decoder = 0;
        pinnedFile.Dispose();
    }

    protected override bool SeekFrame(long frame) => OpusFile.Seek(decoder, frame) == 0;

    protected override int Decode(Span<byte> bytes)
    {
        int capacity = bytes.Length / sizeof(short);
        int sampleCount = 0;
        fixed (byte* start = bytes)
            while (sampleCount < capacity)
            {
                // Capacity counts samples of all channels, but the result counts them per channel.
                // In stereo, 3,840 bytes hold 1,920 samples, which 960 returned frames fill.
                int frames = OpusFile.Read(decoder, (short*)start + sampleCount, capacity - sampleCount, null);
                if (frames == OpusFile.MissingData)
                    continue;
                // Other errors end the sound just as its real end does, and what was decoded so
                // far is still returned.
                if (frames <= 0)
                    break;
                sampleCount += frames * Format.ChannelCount;
            }
        return sampleCount * sizeof(short);
    }
}
