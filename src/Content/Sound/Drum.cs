namespace Velmora.Content.Sound;

/// <summary>A drum or cymbal, made of layers that start together.</summary>
sealed record Drum(params Drum.Layer[] Layers) : IInstrument
{
    public double Gain { get; init; } = 1;

    /// <summary>From -1, left, to 1, right.</summary>
    public double Pan { get; init; }

    /// <summary>Held shorter than its sound, it is damped: an open hi-hat that closes.</summary>
    public bool Damped { get; init; }

    public void Play(in Stroke stroke, Stereo sound)
    {
        float toLeft = (float)(Gain * Math.Sqrt(1 - Pan));
        float toRight = (float)(Gain * Math.Sqrt(1 + Pan));
        var dice = new Dice(stroke.Seed);
        // Whatever is left at the end is led to silence, not cut.
        int fade = Damped ? Stereo.Rate / 16 : Stereo.Rate / 200;
        foreach (var layer in Layers)
        {
            int frames = Math.Min((int)(layer.Length * Stereo.Rate), sound.Length - stroke.Start);
            if (Damped)
                frames = Math.Min(frames, stroke.Length + fade);
            var next = layer.Begin(dice, stroke.Strength);
            for (int i = 0; i < frames; i++)
            {
                float value = (float)next(i / (double)Stereo.Rate) * Math.Min(1, (frames - i) / (float)fade);
                sound.Left[stroke.Start + i] += value * toLeft;
                sound.Right[stroke.Start + i] += value * toRight;
            }
        }
    }

    public abstract record Layer(double Length)
    {
        /// <summary>
        /// Starts a stroke: what comes back gives its samples, one a call, by the time since the stroke.
        /// </summary>
        public abstract Func<double, double> Begin(Dice dice, double strength);

        /// <summary>What is left after a frame of something that falls to a third in so many seconds.</summary>
        protected static double Fade(double seconds) => Math.Exp(-1 / (seconds * Stereo.Rate));
    }

    /// <summary>A skin: a sine that falls from one pitch to another.</summary>
    public sealed record Skin(double From, double To, double Fall, double Decay, double Level, double Drive = 0)
        : Layer(Decay * 2.5)
    {
        public override Func<double, double> Begin(Dice dice, double strength)
        {
            double phase = 0;
            double above = (From - To) * (0.6 + strength * 0.4);
            double drive = 1 + Drive;
            double level = 1;
            double fall = Fade(Fall);
            double fade = Fade(Decay / 2.5);
            double whole = Level * strength / (Drive > 0 ? Math.Tanh(drive) : 1);
            return time =>
            {
                phase += (To + above) / Stereo.Rate;
                double value = Wave.ReadSine(phase) * level * Math.Min(1, time * 1200);
                above *= fall;
                level *= fade;
                return whole * (Drive > 0 ? MathF.Tanh((float)(value * drive)) : value);
            };
        }
    }

    /// <summary>Noise between two frequencies. Several hands clap one after the other.</summary>
    public sealed record Hiss(double From, double To, double Decay, double Level, double Attack = 0.0008, int Hands = 1)
        : Layer(Decay * 2.5 + Attack + Hands * 0.011)
    {
        public override Func<double, double> Begin(Dice dice, double strength)
        {
            Filter high = new();
            Filter low = new();
            high.Tune(From);
            low.Tune(To * (0.6 + strength * 0.5));
            double whole = Level * strength;
            double gap = 0.0095 + dice.Roll() * 0.002;
            double struck = 0;
            double level = 1;
            double clapped = Fade(0.005);
            double fade = Fade(Decay / 2.5);
            int left = Hands - 1;
            return time =>
            {
                if (left > 0 && time - struck > gap)
                    (left, struck, level) = (left - 1, time, 1);
                high.Run((float)dice.Between(-1, 1));
                low.Run(high.High);
                double value = whole * low.Low * level * Math.Min(1, (time - struck) / Attack);
                level *= left > 0 ? clapped : fade;
                return value;
            };
        }
    }

    /// <summary>A plate: six tones that don't fit together, heard only from a frequency on.</summary>
    public sealed record Plate(double Pitch, double From, double Decay, double Level) : Layer(Decay * 2.5)
    {
        static readonly double[] ratios = [1, 1.342, 1.2312, 1.6532, 1.9523, 2.1523];

        public override Func<double, double> Begin(Dice dice, double strength)
        {
            Filter first = new();
            Filter second = new();
            first.Tune(From);
            second.Tune(From);
            uint[] steps = [.. ratios.Select(ratio => Wave.Step(Pitch * ratio * 3))];
            uint[] phases = [.. steps.Select(_ => (uint)(dice.Roll() * uint.MaxValue))];
            double level = Level * strength / ratios.Length;
            double fade = Fade(Decay / 2.5);
            return time =>
            {
                // Each tone shakes the next one: a full spectrum without steps that would fold back.
                float sum = 0;
                float shake = 0;
                for (int i = 0; i < phases.Length; i++)
                    sum += shake = Wave.ReadSine(phases[i] += steps[i], shake * 0.55f);
                first.Run(sum);
                second.Run(first.High);
                level *= fade;
                return level * second.High * Math.Min(1, time * 1500);
            };
        }
    }
}
