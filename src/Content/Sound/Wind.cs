namespace Velmora.Content.Sound;

/// <summary>Noise that rises or falls over the whole length of its note: what leads into a new section.</summary>
/// <param name="Tone">How much of a gliding tone is in it.</param>
sealed record Wind(double From, double To, double Gain, double Tone = 0) : IInstrument
{
    public void Play(in Stroke stroke, Stereo sound)
    {
        var dice = new Dice(stroke.Seed);
        Filter left = new();
        Filter right = new();
        int tail = Stereo.Rate / 20;
        int frames = Math.Min(stroke.Length + tail, sound.Length - stroke.Start);
        double phase = 0;
        bool rising = To > From;
        for (int i = 0; i < frames; i++)
        {
            double way = Math.Min(1, i / (double)stroke.Length);
            double centre = From * Math.Pow(To / From, way);
            if (i % 32 == 0)
            {
                left.Tune(centre, 1.6);
                right.Tune(centre * 1.12, 1.6);
            }
            left.Run((float)dice.Between(-1, 1));
            right.Run((float)dice.Between(-1, 1));
            phase += centre * 0.25 / Stereo.Rate;
            double level =
                Gain
                * stroke.Strength
                * (rising ? way * way : (1 - way) * (1 - way) * Math.Min(1, i / 200.0))
                * Math.Min(1, (frames - i) / (double)tail);
            double tone = Tone * Wave.ReadSine(phase);
            sound.Left[stroke.Start + i] += (float)(level * (left.Band + tone));
            sound.Right[stroke.Start + i] += (float)(level * (right.Band + tone));
        }
    }
}
