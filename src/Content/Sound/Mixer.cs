using Velmora.Content.Songs;

namespace Velmora.Content.Sound;

/// <summary>Plays a score: every part on its instrument, all in one room.</summary>
sealed class Mixer(Score score, Song song)
{
    const double TailSeconds = 3;

    readonly int length = (int)Math.Round(song.Seconds * StereoSound.FrameRate);

    /// <summary>How loud each part stands in the mix; filled for whoever wants to see it.</summary>
    public List<(Part Part, Loudness Loudness)>? Levels { get; init; }

    /// <summary>The finished song. A loop's end leads into its start.</summary>
    public StereoSound Play(double loudness, bool loop = false)
    {
        int frames = length + (int)(TailSeconds * StereoSound.FrameRate);
        StereoSound dry = new(frames);
        StereoSound room = new(frames);
        StereoSound echo = new(frames);
        StereoSound partSound = new(frames);
        var kicks = song
            .Notes.Where(note => note.Part.Role == PartRole.Drums && note.Part.Name == "kick")
            .Select(GetStartFrame)
            .ToArray();
        var ducking = CreateDucking(kicks, frames);
        var sectionLevels = CreateSectionLevels(frames);
        foreach (var part in score.Parts)
        {
            partSound.Clear();
            if (!PlayNotes(part.Part, partSound))
                continue;
            ApplyFilters(part.Part, partSound);
            AddToMix(part, partSound, ducking, sectionLevels, dry, room, echo);
            Levels?.Add((part.Part, new(partSound)));
        }
        SpatialEffects.ApplyEcho(echo, score.EchoSteps * 15 / score.Tempo);
        dry.Add(echo, 1, 1);
        room.Add(echo, 0.2f, 0.2f);
        SpatialEffects.ApplyReverb(room, score.ReverbSeconds);
        dry.Add(room, 1, 1);
        var mix = loop ? dry.ToLoop(length) : CutAtEnd(dry);
        return Master.Finish(mix, loudness, loop);
    }

    int GetStartFrame(Note note) => (int)(song.SecondsAt(note.Bar, note.Tick) * StereoSound.FrameRate);

    bool PlayNotes(Part part, StereoSound partSound)
    {
        var instrument = Instruments.Find(part.Instrument);
        var notes = song.Notes.Where(note => note.Part == part).ToList();
        var starts = notes.Select(note => (note.Start, note.Pitch)).ToHashSet();
        double lastPitch = 0;
        int lastEnd = -1;
        int lastStart = -1;
        int stringIndex = 0;
        foreach (var note in notes)
        {
            long seed =
                1
                + (note.Start * 7919L + note.Pitch * 104729L + part.Name.Sum(character => character) * 1299709L)
                    % 2147483000;
            var random = new SeededRandom(seed);
            random.Next();
            // Nobody plays like a clock: a few milliseconds off, but never before the song begins. The kick is the
            // clock.
            double delay = part.Role switch
            {
                PartRole.Sweep => 0,
                PartRole.Drums => part.Name == "kick" ? 0 : random.Between(-0.0025, 0.0035),
                _ => random.Between(-0.003, 0.006),
            };
            double strength = Math.Clamp(note.Strength * random.Between(0.93, 1.05), 0, 1);
            // A hand goes over the strings one by one.
            stringIndex = instrument is PluckedString && note.Start == lastStart ? stringIndex + 1 : 0;
            lastStart = note.Start;
            int start = Math.Max(0, GetStartFrame(note) + (int)((delay + stringIndex * 0.011) * StereoSound.FrameRate));
            // A note that is struck again must end first, or nobody would hear two.
            double heldSeconds = song.SecondsAt(0, note.Length);
            if (starts.Contains((note.Start + note.Length, note.Pitch)))
                heldSeconds -= Math.Min(0.035, heldSeconds * 0.3);
            bool isTied =
                part.Role is PartRole.Melody or PartRole.Double or PartRole.Bass
                && note.Start == lastEnd
                && Math.Abs(lastPitch - note.Pitch) <= 5;
            instrument.Play(
                new(
                    start,
                    (int)(heldSeconds * StereoSound.FrameRate),
                    note.Pitch,
                    strength,
                    isTied ? lastPitch : note.Pitch,
                    seed
                ),
                partSound
            );
            (lastPitch, lastEnd) = (note.Pitch, note.Start + note.Length);
        }
        return notes.Count > 0;
    }

    /// <summary>The filters that a section draws over a part.</summary>
    void ApplyFilters(Part part, StereoSound partSound)
    {
        foreach (var (line, section) in score.Sections.Zip(song.Sections))
        {
            if (!line.Filters.TryGetValue(part.Name, out var filter))
                continue;
            Filter left = new();
            Filter right = new();
            int start = (int)(song.SecondsAt(section.Bar, 0) * StereoSound.FrameRate);
            int end = (int)(song.SecondsAt(section.Bar + section.Bars, 0) * StereoSound.FrameRate);
            for (int i = start; i < end; i++)
            {
                if ((i - start) % 32 == 0)
                {
                    double frequency =
                        filter.From * Math.Pow(filter.To / filter.From, (i - start) / (double)(end - start));
                    left.SetFrequency(frequency, 1.1);
                    right.SetFrequency(frequency, 1.1);
                }
                left.Process(partSound.Left[i]);
                right.Process(partSound.Right[i]);
                // The filter comes and goes within 5 ms, or its edges would click.
                float amount = Math.Min(1, Math.Min(i - start, end - i) / 240f);
                partSound.Left[i] += (left.Low - partSound.Left[i]) * amount;
                partSound.Right[i] += (right.Low - partSound.Right[i]) * amount;
            }
        }
    }

    static void AddToMix(
        Score.PartLine partLine,
        StereoSound partSound,
        float[] ducking,
        float[] sectionLevels,
        StereoSound dry,
        StereoSound room,
        StereoSound echo
    )
    {
        var defaults = ChannelSettings.GetDefault(partLine.Part);
        double GetOption(string name, double defaultValue) => partLine.Options.GetValueOrDefault(name, defaultValue);
        double lowCut = GetOption("low", defaults.LowCut);
        double pan = GetOption("pan", 0) / 100;
        float duckingAmount = (float)(1 - StereoSound.ToFactor(-GetOption("duck", defaults.Duck)));
        // Whatever an instrument's own strength is: a part gets the loudness that its place in the mix asks for.
        if (GetOption("chorus", 0) is > 0 and var chorus)
            SpatialEffects.ApplyChorus(partSound, (float)chorus / 100);
        double gain = StereoSound.ToFactor(defaults.Level + GetOption("level", 0) - new Loudness(partSound).Overall);
        float leftGain = (float)(gain * Math.Min(1, 1 - pan));
        float rightGain = (float)(gain * Math.Min(1, 1 + pan));
        float roomGain = (float)GetOption("room", defaults.Room) / 100;
        float echoGain = (float)GetOption("echo", defaults.Echo) / 100;

        Filter left = new();
        Filter right = new();
        left.SetFrequency(lowCut);
        right.SetFrequency(lowCut);
        const int blockLength = 4096;
        bool isSilent = true;
        for (int blockStart = 0; blockStart < partSound.Length; blockStart += blockLength)
        {
            // The block after the last sound is still done: the filters ring on.
            bool wasSilent = isSilent;
            isSilent = partSound.IsSilent(blockStart, blockLength);
            if (isSilent && wasSilent)
                continue;
            for (int i = blockStart; i < Math.Min(partSound.Length, blockStart + blockLength); i++)
            {
                float leftValue = partSound.Left[i];
                float rightValue = partSound.Right[i];
                float level = sectionLevels[i] * (1 - duckingAmount * ducking[i]);
                if (lowCut > 0)
                {
                    left.Process(leftValue);
                    right.Process(rightValue);
                    (leftValue, rightValue) = (left.High, right.High);
                }
                partSound.Left[i] = leftValue *= level * leftGain;
                partSound.Right[i] = rightValue *= level * rightGain;
                dry.Left[i] += leftValue;
                dry.Right[i] += rightValue;
                room.Left[i] += leftValue * roomGain;
                room.Right[i] += rightValue * roomGain;
                echo.Left[i] += leftValue * echoGain;
                echo.Right[i] += rightValue * echoGain;
            }
        }
    }

    /// <summary>
    /// Where the kick pushes others down: 1 at its stroke, 0 a little over a tenth of a second later.
    /// </summary>
    static float[] CreateDucking(int[] kicks, int frames)
    {
        const int fall = 144;
        const int hold = 1900;
        const int rise = 5200;
        var curve = new float[frames];
        foreach (int kick in kicks)
            for (int i = Math.Max(0, kick - fall); i < Math.Min(frames, kick + hold + rise); i++)
            {
                float level =
                    i < kick ? (i - kick + fall) / (float)fall
                    : i < kick + hold ? 1
                    : 1 - (i - kick - hold) / (float)rise;
                curve[i] = Math.Max(curve[i], level * level * (3 - 2 * level));
            }
        return curve;
    }

    float[] CreateSectionLevels(int frames)
    {
        var levels = new float[frames];
        int frame = 0;
        float current = (float)StereoSound.ToFactor(score.Sections[0].Level);
        foreach (var (line, section) in score.Sections.Zip(song.Sections))
        {
            float target = (float)StereoSound.ToFactor(line.Level);
            int isLast =
                section == song.Sections[^1]
                    ? frames
                    : (int)(song.SecondsAt(section.Bar + section.Bars, 0) * StereoSound.FrameRate);
            for (; frame < isLast; frame++)
                levels[frame] = current += (target - current) * 0.002f;
        }
        return levels;
    }

    /// <summary>Songs have whole bars: what would ring on is led to silence in the last second.</summary>
    StereoSound CutAtEnd(StereoSound sound)
    {
        var result = new StereoSound(length);
        for (int i = 0; i < length; i++)
        {
            float fade = Math.Min(1, (length - i) / (float)StereoSound.FrameRate);
            result.Left[i] = sound.Left[i] * fade;
            result.Right[i] = sound.Right[i] * fade;
        }
        return result;
    }

    /// <summary>
    /// Where a kind of part stands when its score doesn't say: loudness in LUFS, cut lows in Hz, room and echo in
    /// percent, ducking in dB.
    /// </summary>
    readonly record struct ChannelSettings(double Level, double LowCut, double Room, double Echo, double Duck)
    {
        static readonly Dictionary<string, double> drumLevels = new()
        {
            ["kick"] = -18,
            ["snare"] = -20,
            ["clap"] = -21,
            ["snap"] = -23,
            ["rim"] = -27,
            ["hat"] = -33,
            ["open"] = -32,
            ["ride"] = -34,
            ["shaker"] = -34,
            ["tambourine"] = -32,
            ["crash"] = -27,
            ["ghost"] = -31,
            ["conga"] = -25,
            ["tumba"] = -25,
            ["slap"] = -27,
            ["taiko"] = -20,
            ["impact"] = -21,
        };

        public static ChannelSettings GetDefault(Part part) =>
            part.Role switch
            {
                PartRole.Melody => new(-17, 160, 22, 14, 1),
                PartRole.Answer => new(-22, 200, 30, 20, 2),
                PartRole.Double => new(-23, 200, 32, 20, 2),
                PartRole.Harmony => new(-22, 130, 26, 4, 5),
                PartRole.Bass => new(-19, 0, 0, 0, 5),
                PartRole.Drums => new(
                    drumLevels.GetValueOrDefault(part.Name, -22),
                    part.Name is "kick" or "taiko" or "impact" ? 0 : 90,
                    part.Name == "kick" ? 1 : 9,
                    0,
                    0
                ),
                _ => new(-27, 150, 35, 10, 0),
            };
    }
}
