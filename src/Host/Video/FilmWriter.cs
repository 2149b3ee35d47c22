using System.Buffers.Binary;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>Puts pictures together into a film.</summary>
public sealed class FilmWriter(double picturesPerSecond)
{
    const int Quality = 85;

    readonly List<byte[]> pictures = [];

    public void Add(SKImage picture)
    {
        using var packed = picture.Encode(SKEncodedImageFormat.Jpeg, Quality);
        pictures.Add(packed.ToArray());
    }

    public byte[] ToArray()
    {
        int place = PackedFilm.PlacesStart + (pictures.Count + 1) * sizeof(uint);
        var file = new byte[place + pictures.Sum(static picture => picture.Length)];
        PackedFilm.Mark.CopyTo(file);
        Write(4, (int)Math.Round(1e6 / picturesPerSecond));
        Write(8, pictures.Count);
        for (int i = 0; i < pictures.Count; i++)
        {
            Write(PackedFilm.PlacesStart + i * sizeof(uint), place);
            pictures[i].CopyTo(file, place);
            place += pictures[i].Length;
        }
        Write(PackedFilm.PlacesStart + pictures.Count * sizeof(uint), place);
        return file;

        void Write(int at, int number) => BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(at), number);
    }
}
