using System.Buffers.Binary;

namespace Orrik.Host;

/// <summary>
/// A row of pictures in one file. It begins with "FILM", then come whole numbers of four bytes: the microseconds that
/// each picture stands, the number of pictures, the place of each picture in the file and the place behind the last.
/// The pictures are JPEG, PNG or WebP files.
/// </summary>
public sealed class PackedFilm : Film
{
    internal const int PlacesStart = 12;

    readonly ReadOnlyMemory<byte> file;

    PackedFilm(ReadOnlyMemory<byte> file, int count, double secondsPerFrame) =>
        (this.file, FrameCount, SecondsPerFrame) = (file, count, secondsPerFrame);

    internal static ReadOnlySpan<byte> Signature => "FILM"u8;

    /// <summary>Opens a file in memory. Fails with the reason when it is none, or not whole.</summary>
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

    uint GetOffset(int index) => ReadNumber(file, PlacesStart + index * sizeof(uint));

    static uint ReadNumber(ReadOnlyMemory<byte> file, int position) =>
        BinaryPrimitives.ReadUInt32LittleEndian(file.Span[position..]);
}
