using Orrik.Host;

namespace Velmora;

partial class TrillSource
{
    Cursor cursor;

    // All in frames of the sound, counted on over loops and buffers.
    long taken;
    double told;
    double blockStart;
    long? blockFrame;

    /// <summary>The next frame to mix: its buffer, its place there, and the frames played so far.</summary>
    struct Cursor
    {
        public int Piece;
        public int Frame;
        public double Fraction;
        public double Played;
        public float LeftBefore;
        public float RightBefore;
    }

    int Rate =>
        pieces[Math.Clamp(cursor.Piece, 0, Math.Max(0, count - 1))].Format.SampleRate is > 0 and var rate
            ? rate
            : ISoundDevice.Rate;

    /// <summary>
    /// Where the player's ears are, in seconds from the start of the oldest buffer that it holds; never backwards.
    /// After a start or a seek that is the new place at once. A buffer may be out of the queue just before its end is
    /// heard, then it is below 0.
    /// </summary>
    public double GetOffset()
    {
        double heard = device.FramesHeard;
        lock (device.Gate)
        {
            double rate = Rate;
            if (blockFrame is { } first)
                told = Math.Clamp(
                    blockStart + (heard - first) * rate / ISoundDevice.Rate,
                    told,
                    Math.Max(told, cursor.Played)
                );
            double frames = told - taken;
            if (looping && pieces[0].Frames > 0)
                frames %= pieces[0].Frames;
            return frames / rate;
        }
    }

    void MoveTo(double frame)
    {
        int length = pieces[0].Frames;
        frame = frame > 0 ? frame : 0;
        int start = (int)(looping && length > 0 ? frame % length : Math.Min(frame, length));
        cursor = new()
        {
            Frame = start,
            Played = start,
            Piece = start == length ? count : 0,
        };
        (taken, told, blockFrame) = (0, start, null);
    }
}
