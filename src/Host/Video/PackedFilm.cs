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
    internal const int PlacesStart = 12;

    readonly ReadOnlyMemory<byte> file;

    PackedFilm(ReadOnlyMemory<byte> file, int count, double secondsPerFrame) =>
        (this.file, FrameCount, SecondsPerFrame) = (file, count, secondsPerFrame);

    internal static ReadOnlySpan<byte> Signature => "FILM"u8;

    /// <summary>Opens a film that has been loaded into memory.</summary>
    /// <exception cref="InvalidDataException">The data is not a film, or it is incomplete.</exception>
    public static PackedFilm Read(ReadOnlyMemory<byte> file)
    {
        if (file.Length < PlacesStart || !file.Span.StartsWith(Signature))
            throw new InvalidDataException("This is no film.");
        uint microseconds = ReadNumber(file, 4);
        uint count = ReadNumber(file, 8);
        if (microseconds == 0 || count == 0)
            throw new InvalidDataException("The film is empty.");
        if (count >= (file.Length - PlacesStart) / sizeof(uint))
            throw new InvalidDataException($"The film tells of {count} pictures, but it is cut off.");
        var film = new PackedFilm(file, (int)count, microseconds / 1e6);
        for (int i = 0; i < count; i++)
            if (film.GetOffset(i) >= film.GetOffset(i + 1))
                throw new InvalidDataException($"The film's picture {i} has no place in the file.");
        return film.GetOffset(film.FrameCount) <= file.Length
            ? film
            : throw new InvalidDataException("The film is cut off.");
    }

    public override Texture? DecodeFrame(int index) =>
        Orrik.Host.Texture.FromBytes(
            file.Span[(int)GetOffset(index)..(int)GetOffset(index + 1)],
            $"film picture {index}"
        );

    /// <summary>Returns the offset of a frame. The index after the last frame gives the end of that frame.</summary>
    uint GetOffset(int index) => ReadNumber(file, PlacesStart + index * sizeof(uint));

    static uint ReadNumber(ReadOnlyMemory<byte> file, int position) =>
        BinaryPrimitives.ReadUInt32LittleEndian(file.Span[position..]);
}
