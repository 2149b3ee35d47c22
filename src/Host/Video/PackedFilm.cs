using System.Buffers.Binary;

namespace Orrik.Host;

/// <summary>
/// A film in the game's own format, in which each frame is a JPEG, PNG or WebP file. The file starts with "FILM",
/// followed by unsigned 32-bit integers (little-endian): the duration of a frame in microseconds, the number of frames,
/// the offset of each frame in the file, and the offset of the end of the last one.
/// </summary>
public sealed class PackedFilm : Film
{
    /// <summary>The offset of the frame duration in the file.</summary>
    internal const int FrameDurationStart = 4;

    /// <summary>The offset of the number of frames in the file.</summary>
    internal const int FrameCountStart = 8;

    /// <summary>The offset of the list of frame offsets in the file.</summary>
    internal const int OffsetsStart = 12;

    readonly ReadOnlyMemory<byte> file;

    PackedFilm(ReadOnlyMemory<byte> file, int count, double secondsPerFrame)
    {
        this.file = file;
        FrameCount = count;
        SecondsPerFrame = secondsPerFrame;
    }

    internal static ReadOnlySpan<byte> Signature => "FILM"u8;

    /// <summary>Opens a film that has been loaded into memory.</summary>
    /// <exception cref="InvalidDataException">The data is not a film, or it is incomplete.</exception>
    public static PackedFilm Read(ReadOnlyMemory<byte> file)
    {
        if (file.Length < OffsetsStart || !file.Span.StartsWith(Signature))
            throw new InvalidDataException("The file is not a film: it does not start with 'FILM'.");
        uint microseconds = ReadNumber(file, FrameDurationStart);
        uint count = ReadNumber(file, FrameCountStart);
        if (microseconds == 0 || count == 0)
            throw new InvalidDataException("The film has no frames, or they have no duration.");
        if (count >= (file.Length - OffsetsStart) / sizeof(uint))
            throw new InvalidDataException($"The film should have {count} frames, but the file is incomplete.");
        var film = new PackedFilm(file, (int)count, microseconds / 1e6);
        for (int i = 0; i < count; i++)
            if (film.GetOffset(i) >= film.GetOffset(i + 1))
                throw new InvalidDataException($"Frame {i} of the film has no data.");
        if (film.GetOffset(film.FrameCount) > file.Length)
            throw new InvalidDataException("The last frames of the film are missing.");
        return film;
    }

    public override Texture? DecodeFrame(int index) =>
        Texture.FromBytes(file.Span[(int)GetOffset(index)..(int)GetOffset(index + 1)], $"frame {index} of a film");

    /// <summary>Returns the offset of a frame. The index after the last frame gives the end of that frame.</summary>
    uint GetOffset(int index) => ReadNumber(file, OffsetsStart + index * sizeof(uint));

    static uint ReadNumber(ReadOnlyMemory<byte> file, int position) =>
        BinaryPrimitives.ReadUInt32LittleEndian(file.Span[position..]);
}
