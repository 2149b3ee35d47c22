namespace Velmora.Content.Sound;

/// <summary>A drum or a cymbal. Its sound is the sum of several layers that start together.</summary>
sealed record Drum(params Drum.Layer[] Layers) : IInstrument
{
    public double Gain { get; init; } = 1;

    /// <summary>Position between left (-1) and right (1).</summary>
    public double Pan { get; init; }

    /// <summary>
    /// How much noises and cymbals differ between left and right, from 0 to 1. The difference can't be heard on a
    /// single speaker.
    /// </summary>
    public double Width { get; init; } = 0.5;

    /// <summary>Whether the sound stops at the end of the note, as that of a closing hi-hat does.</summary>
    public bool IsDamped { get; init; }

    public void Play(in PlayedNote note, StereoSound sound)
    {
        float leftGain = (float)(Gain * Math.Sqrt(1 - Pan));
        float rightGain = (float)(Gain * Math.Sqrt(1 + Pan));
        var random = new SeededRandom(note.Seed);
        // Fade out at the end: a sudden stop would click.
        int fade = IsDamped ? StereoSound.FrameRate / 16 : StereoSound.FrameRate / 200;
        var delayLine = new float[StereoSound.FrameRate / 160];
        foreach (var layer in Layers)
        {
            int frames = Math.Min((int)(layer.Length * StereoSound.FrameRate), sound.Length - note.Start);
            if (IsDamped)
                frames = Math.Min(frames, note.Length + fade);
            var getSample = layer.Start(random, note.Strength);
            // Noises sound wide if the difference between left and right is the same noise a little later.
            float width = layer is Drumhead ? 0 : (float)Width;
            Array.Clear(delayLine);
            for (int i = 0; i < frames; i++)
            {
                float middle = (float)getSample(i / (double)StereoSound.FrameRate);
                float side = delayLine[i % delayLine.Length] * width;
                delayLine[i % delayLine.Length] = middle;
                float level = Math.Min(1, (frames - i) / (float)fade);
                sound.Left[note.Start + i] += (middle + side) * level * leftGain;
                sound.Right[note.Start + i] += (middle - side) * level * rightGain;
            }
        }
    }

    /// <summary>A part of a drum's sound.</summary>
    /// <param name="Length">Seconds after which the layer can no longer be heard.</param>
    public abstract record Layer(double Length)
    {
        /// <summary>
        /// Starts a note. Each call of the returned function gives the next sample; its parameter is the time since the
        /// start of the note in seconds.
        /// </summary>
        public abstract Func<double, double> Start(SeededRandom random, double strength);

        /// <summary>
        /// Returns the factor by which the volume changes with each frame, if it falls to 37 % in a number of seconds.
        /// </summary>
        protected static double GetDecayFactor(double seconds) => Math.Exp(-1 / (seconds * StereoSound.FrameRate));
    }

    /// <summary>A drumhead: a sine tone whose frequency falls.</summary>
    /// <param name="From">Frequency in Hz at the start.</param>
    /// <param name="To">Frequency in Hz at the end.</param>
    /// <param name="Fall">Seconds in which the frequency covers 63 % of the difference.</param>
    /// <param name="Decay">Seconds in which the volume falls to 8 %.</param>
    /// <param name="Drive">Amount of distortion.</param>
    public sealed record Drumhead(double From, double To, double Fall, double Decay, double Level, double Drive = 0)
        : Layer(Decay * 2.5)
    {
        public override Func<double, double> Start(SeededRandom random, double strength)
        {
            double phase = 0;
            double excess = (From - To) * (0.6 + strength * 0.4);
            double inputGain = 1 + Drive;
            double currentLevel = 1;
            double fallFactor = GetDecayFactor(Fall);
            double fadeFactor = GetDecayFactor(Decay / 2.5);
            double volume = Level * strength / (Drive > 0 ? Math.Tanh(inputGain) : 1);
            return time =>
            {
                phase += (To + excess) / StereoSound.FrameRate;
                double fadeIn = Math.Min(1, time * 1200); // A sudden start would click.
                double value = Waveform.GetSine(phase) * currentLevel * fadeIn;
                excess *= fallFactor;
                currentLevel *= fadeFactor;
                return volume * (Drive > 0 ? MathF.Tanh((float)(value * inputGain)) : value);
            };
        }
    }

    /// <summary>Noise between two frequencies.</summary>
    /// <param name="From">Lowest frequency in Hz.</param>
    /// <param name="To">Highest frequency in Hz. Soft notes have less of the high frequencies.</param>
    /// <param name="Decay">Seconds in which the volume falls to 8 %.</param>
    /// <param name="Attack">Seconds until the noise has its full volume.</param>
    /// <param name="Bursts">Number of bursts in quick succession, as when several people clap.</param>
    public sealed record Noise(
        double From,
        double To,
        double Decay,
        double Level,
        double Attack = 0.0008,
        int Bursts = 1
    ) : Layer(Decay * 2.5 + Attack + Bursts * 0.011)
    {
        public override Func<double, double> Start(SeededRandom random, double strength)
        {
            Filter highPass = new();
            Filter lowPass = new();
            highPass.SetFrequency(From);
            lowPass.SetFrequency(To * (0.6 + strength * 0.5));
            double volume = Level * strength;
            double burstSeconds = 0.0095 + random.Next() * 0.002;
            double burstStart = 0;
            double currentLevel = 1;
            double burstFade = GetDecayFactor(0.005);
            double fadeFactor = GetDecayFactor(Decay / 2.5);
            int remaining = Bursts - 1;
            return time =>
            {
                if (remaining > 0 && time - burstStart > burstSeconds)
                {
                    remaining--;
                    burstStart = time;
                    currentLevel = 1;
                }
                highPass.Process((float)random.NextBetween(-1, 1));
                lowPass.Process(highPass.High);
                double value = volume * lowPass.Low * currentLevel * Math.Min(1, (time - burstStart) / Attack);
                currentLevel *= remaining > 0 ? burstFade : fadeFactor;
                return value;
            };
        }
    }

    /// <summary>A cymbal: six dissonant tones behind a high-pass filter.</summary>
    /// <param name="Pitch">A third of the lowest tone's frequency in Hz.</param>
    /// <param name="From">Frequency of the filter in Hz.</param>
    /// <param name="Decay">Seconds in which the volume falls to 8 %.</param>
    public sealed record Cymbal(double Pitch, double From, double Decay, double Level) : Layer(Decay * 2.5)
    {
        static readonly double[] ratios = [1, 1.342, 1.2312, 1.6532, 1.9523, 2.1523];

        public override Func<double, double> Start(SeededRandom random, double strength)
        {
            Filter first = new();
            Filter second = new();
            first.SetFrequency(From);
            second.SetFrequency(From);
            uint[] steps = [.. ratios.Select(ratio => Waveform.GetStep(Pitch * ratio * 3))];
            uint[] phases = [.. steps.Select(_ => (uint)(random.Next() * uint.MaxValue))];
            double currentLevel = Level * strength / ratios.Length;
            double fadeFactor = GetDecayFactor(Decay / 2.5);
            return time =>
            {
                // Each tone modulates the next one, which gives a dense spectrum with hardly any aliasing.
                float sum = 0;
                float modulation = 0;
                for (int i = 0; i < phases.Length; i++)
                {
                    phases[i] += steps[i];
                    modulation = Waveform.GetSine(phases[i], modulation * 0.55f);
                    sum += modulation;
                }
                first.Process(sum);
                second.Process(first.High);
                currentLevel *= fadeFactor;
                return currentLevel * second.High * Math.Min(1, time * 1500);
            };
        }
    }
}
