using Velmora.Content.Pictures;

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
        float toLeft = (float)(Gain * Math.Sqrt(1 - Pan)), toRight = (float)(Gain * Math.Sqrt(1 + Pan));
        var dice = new Dice(stroke.Seed);
        foreach (var layer in Layers)
        {
            int frames = Math.Min((int)(layer.Length * Stereo.Rate), sound.Length - stroke.Start);
            if (Damped) frames = Math.Min(frames, stroke.Length + Stereo.Rate / 40);
            var next = layer.Begin(dice, stroke.Strength);
            for (int i = 0; i < frames; i++)
            {
                // Whatever is left at the end is led to silence in a few milliseconds.
                float value = (float)next(i / (double)Stereo.Rate) * Math.Min(1, (frames - i) / 240f);
                sound.Left[stroke.Start + i] += value * toLeft;
                sound.Right[stroke.Start + i] += value * toRight;
            }
        }
    }

    public abstract record Layer(double Length)
    {
        /// <summary>Starts a stroke: what comes back gives its samples, one a call, by the time since the stroke.</summary>
        public abstract Func<double, double> Begin(Dice dice, double strength);
    }

    /// <summary>A skin: a sine that falls from one pitch to another.</summary>
    public sealed record Skin(double From, double To, double Fall, double Decay, double Level, double Drive = 0) : Layer(Decay * 2.5)
    {
        public override Func<double, double> Begin(Dice dice, double strength)
        {
            double phase = 0, top = To + (From - To) * (0.6 + strength * 0.4), level = Level * strength, drive = 1 + Drive;
            return time =>
            {
                phase += (To + (top - To) * Math.Exp(-time / Fall)) / Stereo.Rate;
                double value = Wave.ReadSine(phase) * Math.Exp(-time / Decay * 2.5) * Math.Min(1, time * 1200);
                return level * (Drive > 0 ? Math.Tanh(value * drive) / Math.Tanh(drive) : value);
            };
        }
    }

    /// <summary>Noise between two frequencies. Several hands clap one after the other.</summary>
    public sealed record Hiss(double From, double To, double Decay, double Level, double Attack = 0.0008, int Hands = 1) : Layer(Decay * 2.5 + Attack + Hands * 0.011)
    {
        public override Func<double, double> Begin(Dice dice, double strength)
        {
            Filter high = new(), low = new();
            high.Tune(From);
            low.Tune(To * (0.6 + strength * 0.5));
            double level = Level * strength, gap = 0.0095 + dice.Roll() * 0.002;
            return time =>
            {
                high.Run((float)dice.Between(-1, 1));
                low.Run(high.High);
                int hand = Math.Min(Hands - 1, (int)(time / gap));
                double since = time - hand * gap;
                return level * low.Low * Math.Min(1, since / Attack) * Math.Exp(-since / (hand < Hands - 1 ? 0.012 : Decay) * 2.5);
            };
        }
    }

    /// <summary>A plate: six tones that don't fit together, heard only from a frequency on.</summary>
    public sealed record Plate(double Pitch, double From, double Decay, double Level) : Layer(Decay * 2.5)
    {
        static readonly double[] ratios = [1, 1.342, 1.2312, 1.6532, 1.9523, 2.1523];

        public override Func<double, double> Begin(Dice dice, double strength)
        {
            Filter first = new(), second = new();
            first.Tune(From);
            second.Tune(From);
            double start = dice.Roll(), level = Level * strength / ratios.Length;
            return time =>
            {
                float sum = 0;
                // Each tone shakes the next one: a full spectrum without steps that would fold back.
                float shake = 0;
                foreach (double ratio in ratios) sum += shake = Wave.ReadSine(start * ratio + time * Pitch * ratio * 3 + shake * 0.55f);
                first.Run(sum);
                second.Run(first.High);
                return level * second.High * Math.Min(1, time * 1500) * Math.Exp(-time / Decay * 2.5);
            };
        }
    }
}
