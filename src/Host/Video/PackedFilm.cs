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

    PackedFilm(ReadOnlyMemory<byte> file, int count, double secondsPerPicture) =>
        (this.file, Count, SecondsPerPicture) = (file, count, secondsPerPicture);

    internal static ReadOnlySpan<byte> Mark => "FILM"u8;

    /// <summary>Opens a file in memory. Fails with the reason when it is none, or not whole.</summary>
    public static PackedFilm Read(ReadOnlyMemory<byte> file)
    {
        if (file.Length < PlacesStart || !file.Span.StartsWith(Mark))
            throw new InvalidDataException("This is no film.");
        uint microseconds = Number(file, 4);
        uint count = Number(file, 8);
        if (microseconds == 0 || count == 0)
            throw new InvalidDataException("The film is empty.");
        if (count >= (file.Length - PlacesStart) / sizeof(uint))
            throw new InvalidDataException($"The film tells of {count} pictures, but it is cut off.");
        var film = new PackedFilm(file, (int)count, microseconds / 1e6);
        for (int i = 0; i < count; i++)
            if (film.Place(i) >= film.Place(i + 1))
                throw new InvalidDataException($"The film's picture {i} has no place in the file.");
        return film.Place(film.Count) <= file.Length ? film : throw new InvalidDataException("The film is cut off.");
    }

    public override Picture? Picture(int index) =>
        Orrik.Host.Picture.FromBytes(file.Span[(int)Place(index)..(int)Place(index + 1)], $"film picture {index}");

    uint Place(int index) => Number(file, PlacesStart + index * sizeof(uint));

    static uint Number(ReadOnlyMemory<byte> file, int at) => BinaryPrimitives.ReadUInt32LittleEndian(file.Span[at..]);
}
