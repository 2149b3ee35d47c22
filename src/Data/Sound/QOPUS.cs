using System.Buffers;

namespace Velmora.Data;

/// <summary>Reads Ogg Opus files.</summary>
public sealed unsafe class QOPUS : AudioLoader
{
    const int SampleRate = 48_000;

    MemoryHandle held;
    nint decoder;

    ~QOPUS() => Release();

    protected override (AUDELFormat Format, long Frames) Open(ReadOnlyMemory<byte> file)
    {
        held = file.Pin();
        decoder = OpusFile.Open((byte*)held.Pointer, (nuint)file.Length, out int error);
        try
        {
            if (decoder == 0)
                throw new InvalidDataException($"This is no Ogg Opus file, or a broken one (error {error}).");
            int channels = OpusFile.ChannelCount(decoder, 0);
            for (int link = OpusFile.LinkCount(decoder) - 1; link >= 0; link--)
                if (OpusFile.ChannelCount(decoder, link) != channels || channels > 2)
                    throw new InvalidDataException(
                        "The Ogg Opus file should have 1 or 2 channels, the same from its start to its end."
                    );
            long frames = OpusFile.Length(decoder, -1);
            return frames < 0
                ? throw new InvalidDataException("The Ogg Opus file tells no length.")
                : (new(channels, SampleRate), frames);
        }
        catch
        {
            Release();
            throw;
        }
    }

    protected override void Release()
    {
        if (decoder != 0)
            OpusFile.Free(decoder);
        decoder = 0;
        held.Dispose();
    }

    protected override bool SeekFrame(long frame) => OpusFile.Seek(decoder, frame) == 0;

    protected override int ReadOnce(Span<byte> bytes)
    {
        int room = bytes.Length / sizeof(short);
        int done = 0;
        fixed (byte* start = bytes)
            while (done < room)
            {
                int frames = OpusFile.Read(decoder, (short*)start + done, room - done, null);
                if (frames == OpusFile.Hole)
                    continue;
                if (frames <= 0)
                    break;
                done += frames * Format.ChannelCount;
            }
        return done * sizeof(short);
    }
}
