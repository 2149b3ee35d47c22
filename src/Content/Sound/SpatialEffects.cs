namespace Velmora.Content.Sound;

/// <summary>Spatial effects: reverberation, echo and chorus.</summary>
static class SpatialEffects
{
    /// <summary>Adds reverberation to a sound.</summary>
    /// <param name="amount">Volume of the reverberation, from 0 to 1.</param>
    /// <param name="seconds">Time in which the reverberation fades by 60 dB.</param>
    public static void AddReverb(StereoSound sound, float amount, double seconds)
    {
        var room = new StereoSound(sound.Length);
        room.Add(sound, amount, amount);
        ApplyReverb(room, seconds);
        sound.Add(room, 1, 1);
    }

    /// <summary>
    /// Replaces a sound with its reverberation. Eight delay lines of different lengths feed each other, and lose high
    /// frequencies each time. The delays change slowly, because otherwise single frequencies would ring like metal.
    /// </summary>
    /// <param name="seconds">Time in which the reverberation fades by 60 dB.</param>
    public static void ApplyReverb(StereoSound sound, double seconds)
    {
        const float normalization = 0.35355339f; // 1 / sqrt(8), for a matrix of 8 x 8.
        const int size = 8192; // Length of the buffers in frames.
        const float maxShift = 20; // Maximum change of a delay in frames.
        int[] lengths = [1709, 2069, 2459, 2887, 3343, 3833, 4357, 4909];
        Diffuse(sound.Left, 863, 613, 337, 211);
        Diffuse(sound.Right, 907, 571, 353, 229);
        var delayLines = lengths.Select(_ => new float[size]).ToArray();
        var feedbacks = lengths
            .Select(length => (float)Math.Pow(0.001, length / (seconds * StereoSound.FrameRate)))
            .ToArray();
        float[] shifts = [0, 5, -10, 15, -15, 10, -5, 0];
        float[] shiftSteps = [0.0007f, 0.0008f, 0.0009f, 0.001f, 0.0011f, 0.0012f, 0.0013f, 0.0014f]; // For each frame.
        Span<float> filtered = stackalloc float[8];
        Span<float> mixed = stackalloc float[8];
        for (int i = 0; i < sound.Length; i++)
        {
            for (int index = 0; index < 8; index++)
            {
                shifts[index] += shiftSteps[index];
                if (Math.Abs(shifts[index]) > maxShift)
                    shiftSteps[index] = MathF.CopySign(shiftSteps[index], -shifts[index]);
                float delayed = GetDelayed(delayLines[index], i, lengths[index] + shifts[index]);
                filtered[index] += (delayed * feedbacks[index] - filtered[index]) * 0.62f;
                mixed[index] = filtered[index];
            }
            float left = sound.Left[i];
            float right = sound.Right[i];
            sound.Left[i] = (mixed[0] - mixed[2] + mixed[4] - mixed[6]) * 0.48f;
            sound.Right[i] = (mixed[1] - mixed[3] + mixed[5] - mixed[7]) * 0.48f;
            // Mix all delay lines with each other by a Hadamard matrix, which keeps the total energy.
            for (int distance = 1; distance < 8; distance *= 2)
            for (int index = 0; index < 8; index++)
            {
                if ((index & distance) != 0)
                    continue;
                float first = mixed[index];
                float second = mixed[index + distance];
                mixed[index] = first + second;
                mixed[index + distance] = first - second;
            }
            for (int index = 0; index < 8; index++)
                delayLines[index][i & (size - 1)] = (index % 2 == 0 ? left : right) + mixed[index] * normalization;
        }
        Filter.KeepRange(sound.Left, 220);
        Filter.KeepRange(sound.Right, 220);
    }

    /// <summary>
    /// Spreads sounds over a few hundredths of a second with all-pass filters, which don't change the volume of any
    /// frequency.
    /// </summary>
    /// <param name="lengths">Delays of the filters in frames.</param>
    static void Diffuse(float[] samples, params int[] lengths)
    {
        foreach (int length in lengths)
        {
            var delayLine = new float[length];
            int position = 0;
            for (int i = 0; i < samples.Length; i++)
            {
                float input = samples[i] + delayLine[position] * 0.6f;
                samples[i] = delayLine[position] - input * 0.6f;
                delayLine[position] = input;
                position = position + 1 == length ? 0 : position + 1;
            }
        }
    }

    /// <summary>
    /// Replaces a sound with its echoes. They alternate between left and right, and lose low and high frequencies each
    /// time.
    /// </summary>
    /// <param name="seconds">Time between two echoes.</param>
    public static void ApplyEcho(StereoSound sound, double seconds)
    {
        const float feedback = 0.42f; // Fraction of each echo on the right that returns to the left.
        int length = Math.Max(1, (int)(seconds * StereoSound.FrameRate));
        int position = 0;
        float[] left = new float[length];
        float[] right = new float[length];
        Filter highPass = new();
        Filter lowPass = new();
        highPass.SetFrequency(350);
        lowPass.SetFrequency(4800);
        for (int i = 0; i < sound.Length; i++)
        {
            float leftValue = left[position];
            float rightValue = right[position];
            highPass.Process((sound.Left[i] + sound.Right[i]) * 0.5f + rightValue * feedback);
            lowPass.Process(highPass.High);
            left[position] = lowPass.Low;
            right[position] = leftValue * 0.9f;
            sound.Left[i] = leftValue;
            sound.Right[i] = rightValue;
            position = position + 1 == length ? 0 : position + 1;
        }
    }

    /// <summary>
    /// Makes one instrument sound like several. Each channel is mixed with a copy of itself whose delay changes slowly.
    /// </summary>
    /// <param name="amount">Strength of the effect, from 0 to 1.</param>
    public static void ApplyChorus(StereoSound sound, float amount)
    {
        ApplyTo(sound.Left, 0);
        ApplyTo(sound.Right, 0.25);

        void ApplyTo(float[] samples, double phase)
        {
            const int size = 2048;
            var delayLine = new float[size];
            for (int i = 0; i < samples.Length; i++)
            {
                delayLine[i & (size - 1)] = samples[i];
                float delay = 620 + 190 * Waveform.GetSine(phase + i * 0.55 / StereoSound.FrameRate);
                samples[i] = samples[i] * (1 - amount * 0.3f) + GetDelayed(delayLine, i, delay) * amount * 0.7f;
            }
        }
    }

    /// <summary>Returns the sample that was written to a delay line a number of frames before a position.</summary>
    /// <param name="delayLine">A ring buffer whose length is a power of two.</param>
    static float GetDelayed(float[] delayLine, int position, float frames)
    {
        int wholeFrames = (int)frames;
        float near = delayLine[(position - wholeFrames) & (delayLine.Length - 1)];
        float far = delayLine[(position - wholeFrames - 1) & (delayLine.Length - 1)];
        return near + (far - near) * (frames - wholeFrames);
    }
}
