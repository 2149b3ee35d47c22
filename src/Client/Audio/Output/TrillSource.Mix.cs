using Orrik.Host;

namespace Velmora;

partial class TrillSource
{
    /// <summary>A sound that begins louder than this begins inside a wave.</summary>
    const float Silence = 0.01f * short.MaxValue;

    float left;
    float right; // the gains that the last frame had

    internal bool Sounds => state is SourceState.Waiting or SourceState.Playing;

    float LeftGain => gain * Math.Min(1, 1 - pan);
    float RightGain => gain * Math.Min(1, 1 + pan);

    /// <summary>Adds its next frames to the sum. The first of them is this one of the device's count.</summary>
    internal void Mix(long firstFrame, Span<float> room, Span<float> sum)
    {
        if (cursor.Piece < count)
        {
            if (state == SourceState.Waiting)
                Begin();
            (blockFrame, blockStart) = (firstFrame, cursor.Played);
            int length = ISoundDevice.Channels * Read(room);
            Add(room[..length], sum, LeftGain, RightGain);
            if (length == room.Length)
                return;
        }
        state = queued ? SourceState.Waiting : SourceState.Stopped;
    }

    /// <summary>Adds the next frames to the sum, ever more quietly.</summary>
    internal int MixEnding(Span<float> room, Span<float> sum)
    {
        int frames = Read(room);
        Add(room[..(ISoundDevice.Channels * frames)], sum, 0, 0);
        return frames;
    }

    /// <summary>Begins at the cursor: softly in the middle of a wave, else with its full attack.</summary>
    void Begin()
    {
        bool softly = cursor.Piece < count && Loudness(pieces[cursor.Piece], cursor.Frame) > Silence;
        (left, right) = softly ? (0, 0) : (LeftGain, RightGain);
        state = SourceState.Playing;
    }

    void FadeOut()
    {
        if (state == SourceState.Playing)
            device.AddEnding(this);
    }

    void Add(ReadOnlySpan<float> frames, Span<float> sum, float toLeft, float toRight)
    {
        int at = 0;
        if (left != toLeft || right != toRight)
        {
            int ramp = Math.Min(frames.Length, ISoundDevice.Channels * TrillDevice.RampFrames);
            float leftStep = 2 * (toLeft - left) / ramp;
            float rightStep = 2 * (toRight - right) / ramp;
            for (; at < ramp; at += 2)
            {
                sum[at] += frames[at] * (left += leftStep);
                sum[at + 1] += frames[at + 1] * (right += rightStep);
            }
            (left, right) = (toLeft, toRight);
        }
        for (; at < frames.Length; at += 2)
        {
            sum[at] += frames[at] * toLeft;
            sum[at + 1] += frames[at + 1] * toRight;
        }
    }

    /// <summary>
    /// Reads frames at the device's rate, left and right in turn. Answers fewer than there is room for when the sound
    /// ends.
    /// </summary>
    int Read(Span<float> room)
    {
        int done = 0;
        while (done < room.Length && cursor.Piece < count)
        {
            ref readonly var piece = ref pieces[cursor.Piece];
            done +=
                piece.Format.SampleRate == ISoundDevice.Rate
                    ? Copy(piece, room[done..])
                    : Resample(piece, room[done..]);
            if (cursor.Frame >= piece.Frames)
                NextPiece(piece);
        }
        return done / ISoundDevice.Channels;
    }

    void NextPiece(in Piece piece)
    {
        if (piece.Frames > 0)
            (cursor.LeftBefore, cursor.RightBefore) = Frame(piece, piece.Frames - 1);
        cursor.Frame -= piece.Frames;
        if (!looping || piece.Frames == 0)
            cursor.Piece++;
    }

    int Copy(in Piece piece, Span<float> room)
    {
        int frames = Math.Min(piece.Frames - cursor.Frame, room.Length / ISoundDevice.Channels);
        int channels = piece.Format.ChannelCount;
        var samples = piece.Samples.AsSpan(cursor.Frame * channels, frames * channels);
        if (channels == ISoundDevice.Channels)
            for (int i = 0; i < samples.Length; i++)
                room[i] = samples[i];
        else
            for (int i = 0; i < samples.Length; i++)
                room[2 * i] = room[2 * i + 1] = samples[i];
        cursor.Frame += frames;
        cursor.Played += frames;
        return frames * ISoundDevice.Channels;
    }
}
