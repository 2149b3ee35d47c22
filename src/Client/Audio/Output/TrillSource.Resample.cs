using Orrik.Host;

namespace Velmora;

// Sounds of another rate than the device's.
partial class TrillSource
{
    /// <summary>Reads a sound of another rate: between its frames lies a curve through the two on each side.</summary>
    int Resample(in Piece piece, Span<float> room)
    {
        double step = piece.Format.SampleRate / (double)ISoundDevice.Rate;
        int frame = cursor.Frame;
        int done = 0;
        int second = piece.Format.ChannelCount - 1;
        int channels = piece.Format.ChannelCount;
        double fraction = cursor.Fraction;
        var samples = piece.Samples.AsSpan(0, piece.Frames * channels);
        for (; done < room.Length && frame < piece.Frames; done += 2)
        {
            float x = (float)fraction;
            if (frame > 0 && frame + 2 < piece.Frames)
            {
                var near = samples.Slice((frame - 1) * channels, 4 * channels);
                room[done] = Curve(near[0], near[channels], near[2 * channels], near[3 * channels], x);
                room[done + 1] = second == 0 ? room[done] : Curve(near[1], near[3], near[5], near[7], x);
            }
            else
            {
                var (a, b, c, d) = (
                    Near(piece, frame - 1),
                    Near(piece, frame),
                    Near(piece, frame + 1),
                    Near(piece, frame + 2)
                );
                room[done] = Curve(a.Left, b.Left, c.Left, d.Left, x);
                room[done + 1] = Curve(a.Right, b.Right, c.Right, d.Right, x);
            }
            fraction += step;
            int whole = (int)fraction;
            frame += whole;
            fraction -= whole;
        }
        cursor.Played += frame - cursor.Frame + fraction - cursor.Fraction;
        (cursor.Frame, cursor.Fraction) = (frame, fraction);
        return done;
    }

    static float Curve(float a, float b, float c, float d, float x) =>
        b + 0.5f * x * (c - a + x * (2 * a - 5 * b + 4 * c - d + x * (3 * (b - c) + d - a)));

    /// <summary>A frame of this buffer, or of its neighbours where it lies beyond the edges.</summary>
    (float Left, float Right) Near(in Piece piece, int frame)
    {
        if (frame < 0)
            return (cursor.LeftBefore, cursor.RightBefore);
        if (frame < piece.Frames)
            return Frame(piece, frame);
        int next = looping ? cursor.Piece : cursor.Piece + 1;
        frame -= piece.Frames;
        return next < count && frame < pieces[next].Frames ? Frame(pieces[next], frame) : default;
    }

    static (float Left, float Right) Frame(in Piece piece, int frame)
    {
        int at = frame * piece.Format.ChannelCount;
        return (piece.Samples[at], piece.Samples[at + piece.Format.ChannelCount - 1]);
    }

    static float Loudness(in Piece piece, int frame)
    {
        var (left, right) = Frame(piece, Math.Min(frame, piece.Frames - 1));
        return Math.Max(Math.Abs(left), Math.Abs(right));
    }
}
