/*
 * Collects pictures as JPEG data in memory and lays them out as one file: signature, frame
 * duration, frame count, offset table, then the pictures in the order they were added.
 */
using System.Buffers.Binary;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>Creates films in the format that <see cref="PackedFilm"/> reads.</summary>
public sealed class FilmWriter(double framesPerSecond)
{
    const int Quality = 85;

    readonly List<byte[]> frames = [];

    /// <summary>Adds a frame.</summary>
    public void Add(SKImage frame)
    {
        using var encoded = frame.Encode(SKEncodedImageFormat.Jpeg, Quality);
        frames.Add(encoded.ToArray());
    }

    /// <summary>Returns the complete file.</summary>
    public byte[] ToArray()
    {
        // The table has one entry more than there are frames: with two, the first picture starts
        // at 12 + 3 * 4 = 24.
        int offset = PackedFilm.OffsetsStart + (frames.Count + 1) * sizeof(uint);
        var file = new byte[offset + frames.Sum(static frame => frame.Length)];
        PackedFilm.Signature.CopyTo(file);
        // In microseconds: 25 frames per second give 40000.
        Write(PackedFilm.FrameDurationStart, (int)Math.Round(1e6 / framesPerSecond));
        Write(PackedFilm.FrameCountStart, frames.Count);
        for (int i = 0; i < frames.Count; i++)
        {
            Write(PackedFilm.OffsetsStart + i * sizeof(uint), offset);
            frames[i].CopyTo(file, offset);
            offset += frames[i].Length;
        }
        // The end of the last picture, from which a reader gets its length.
        Write(PackedFilm.OffsetsStart + frames.Count * sizeof(uint), offset);
        return file;

        void Write(int position, int value) => BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(position), value);
    }
}
