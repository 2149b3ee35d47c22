using Velmora.Content.Songs;

namespace Velmora.Content.Sound;

/// <summary>
/// Renders a song: plays each part on its instrument, then mixes all parts with reverberation and echo.
/// </summary>
/// <param name="score">The score, which has the settings of the parts.</param>
/// <param name="song">The notes of the same score.</param>
sealed class Mixer(Score score, Song song)
{
    /// <summary>Time after the last bar in which sounds may fade out.</summary>
    const double TailSeconds = 3;

    /// <summary>Length of the song in frames.</summary>
    readonly int length = (int)Math.Round(song.Seconds * StereoSound.FrameRate);

    /// <summary>
    /// Whether this is the music of a screen. In songs, players follow the hats and other light drums, so these are
    /// louder and the overtones of melodies are softer.
    /// </summary>
    public bool IsScreenMusic { get; init; }

    /// <summary>If set, <see cref="Render"/> adds the loudness of each part in the mix to this list.</summary>
    public List<(Part Part, Loudness Loudness)>? Levels { get; init; }

    /// <summary>Renders the song.</summary>
    /// <param name="loudness">Loudness of the result in LUFS.</param>
    /// <param name="loop">Whether the song is played in a loop. If so, sounds at its end fade out at its start.</param>
    public StereoSound Render(double loudness, bool loop = false)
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
        // A sixteenth lasts 15 / tempo seconds.
        SpatialEffects.ApplyEcho(echo, score.EchoSteps * 15 / score.Tempo);
        dry.Add(echo, 1, 1);
        room.Add(echo, 0.2f, 0.2f);
        SpatialEffects.ApplyReverb(room, score.ReverbSeconds);
        dry.Add(room, 1, 1);
        var mix = loop ? dry.ToLoop(length) : CutAtEnd(dry);
        return Master.Finish(mix, loudness, loop);
    }

    /// <summary>Returns the frame at which a note starts.</summary>
    int GetStartFrame(Note note) => (int)(song.SecondsAt(note.Bar, note.Tick) * StereoSound.FrameRate);

    /// <summary>Renders the notes of a part. Returns false if it has none.</summary>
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
            // Derive the seed from the note itself, so that other notes of the score don't change how it sounds. The
            // first random numbers of similar seeds are similar, so skip one.
            long seed =
                1
                + (note.Start * 7919L + note.Pitch * 104729L + part.Name.Sum(character => character) * 1299709L)
                    % 2147483000;
            var random = new SeededRandom(seed);
            random.Next();
            // Shift notes by a few milliseconds, as human players would. Only the bass drum and sweeps are exactly on
            // time.
            double delay = part.Role switch
            {
                PartRole.Sweep => 0,
                PartRole.Drums => part.Name == "kick" ? 0 : random.NextBetween(-0.0025, 0.0035),
                _ => random.NextBetween(-0.003, 0.006),
            };
            double strength = Math.Clamp(GetStrength(note) * random.NextBetween(0.93, 1.05), 0, 1);
            // The strings of a chord are struck one after the other.
            stringIndex = instrument is PluckedString && note.Start == lastStart ? stringIndex + 1 : 0;
            lastStart = note.Start;
            int start = Math.Max(0, GetStartFrame(note) + (int)((delay + stringIndex * 0.011) * StereoSound.FrameRate));
            // If the same pitch follows at once, end a little earlier, so that two notes can be heard.
            double heldSeconds = song.SecondsAt(0, note.Length);
            if (starts.Contains((note.Start + note.Length, note.Pitch)))
                heldSeconds -= Math.Min(0.035, heldSeconds * 0.3);
            bool isTied =
                part.Role is PartRole.Melody or PartRole.Double or PartRole.Bass
                && note.Start == lastEnd
                && Math.Abs(lastPitch - note.Pitch) <= 5;
            double glideFrom = isTied ? lastPitch : note.Pitch;
            instrument.Play(
                new(start, (int)(heldSeconds * StereoSound.FrameRate), note.Pitch, strength, glideFrom, seed),
                partSound
            );
            lastPitch = note.Pitch;
            lastEnd = note.Start + note.Length;
        }
        return notes.Count > 0;
    }

    /// <summary>
    /// Returns how strongly a note is played. Drummers hit softer between the beats, apart from accents.
    /// </summary>
    static double GetStrength(Note note)
    {
        bool isSoft =
            note.Part.Role == PartRole.Drums
            && note.Part.Name != "kick"
            && note.Strength < Note.Accent
            && note.Tick % Song.BeatTicks != 0;
        return isSoft ? note.Strength * 0.7 : note.Strength;
    }

    /// <summary>Applies the filters that the score's sections set for a part.</summary>
    void ApplyFilters(Part part, StereoSound partSound)
    {
        foreach (var (entry, section) in score.Sections.Zip(song.Sections))
        {
            if (!entry.Filters.TryGetValue(part.Name, out var filter))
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
                // Fade the filter in and out within 5 ms to avoid clicks.
                float amount = Math.Min(1, Math.Min(i - start, end - i) / 240f);
                partSound.Left[i] += (left.Low - partSound.Left[i]) * amount;
                partSound.Right[i] += (right.Low - partSound.Right[i]) * amount;
            }
        }
    }

    /// <summary>Sets the loudness and the position of a part, and adds it to the mix.</summary>
    /// <param name="entry">The part and its options.</param>
    /// <param name="partSound">The part's sound. This method changes it to what is heard in the mix.</param>
    /// <param name="ducking">Strength of the ducking by the bass drum for each frame, from 0 to 1.</param>
    /// <param name="sectionLevels">Volume of the song's section for each frame.</param>
    /// <param name="dry">Sum of all parts.</param>
    /// <param name="room">Input of the reverberation.</param>
    /// <param name="echo">Input of the echo.</param>
    void AddToMix(
        Score.PartEntry entry,
        StereoSound partSound,
        float[] ducking,
        float[] sectionLevels,
        StereoSound dry,
        StereoSound room,
        StereoSound echo
    )
    {
        var defaults = ChannelSettings.GetDefault(entry.Part, IsScreenMusic);
        double GetOption(string name, double defaultValue) => entry.Options.GetValueOrDefault(name, defaultValue);
        double lowCut = GetOption("low", defaults.LowCut);
        double pan = GetOption("pan", 0) / 100;
        float duckingAmount = (float)(1 - StereoSound.ToFactor(-GetOption("duck", defaults.Duck)));
        float chorus = (float)GetOption("chorus", 0) / 100;
        if (chorus > 0)
            SpatialEffects.ApplyChorus(partSound, chorus);
        // The overtones of held notes would cover the light drums. Plucked strings fade soon enough.
        if (
            !IsScreenMusic
            && entry.Part.Role == PartRole.Melody
            && Instruments.Find(entry.Part.Instrument) is not PluckedString
        )
        {
            Filter.SoftenAbove(partSound.Left, 4500);
            Filter.SoftenAbove(partSound.Right, 4500);
        }
        // Measure the part first, so that its loudness in the mix doesn't depend on the volume of its instrument.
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
            // Skip silence, but not its first block, in which the filters still fade out.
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
                    leftValue = left.High;
                    rightValue = right.High;
                }
                leftValue *= level * leftGain;
                rightValue *= level * rightGain;
                partSound.Left[i] = leftValue;
                partSound.Right[i] = rightValue;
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
    /// Returns for each frame how much the bass drum reduces the volume of other parts: from 1 at its strokes to 0
    /// about 0.15 s later.
    /// </summary>
    /// <param name="kicks">Frames at which the bass drum is struck.</param>
    static float[] CreateDucking(int[] kicks, int frames)
    {
        // Lengths in frames.
        const int fall = 144;
        const int hold = 1900;
        const int rise = 5200;
        var curve = new float[frames];
        foreach (int kick in kicks)
            for (int i = Math.Max(0, kick - fall); i < Math.Min(frames, kick + hold + rise); i++)
            {
                float level = LevelAt(i - kick);
                curve[i] = Math.Max(curve[i], level * level * (3 - 2 * level));
            }
        return curve;

        // Returns the level a number of frames after a stroke, before it is smoothed.
        static float LevelAt(int frame)
        {
            if (frame < 0)
                return (frame + fall) / (float)fall;
            return frame < hold ? 1 : 1 - (frame - hold) / (float)rise;
        }
    }

    /// <summary>Returns the volume of the current section for each frame, with short transitions.</summary>
    float[] CreateSectionLevels(int frames)
    {
        var volumes = new float[frames];
        int frame = 0;
        float current = (float)StereoSound.ToFactor(score.Sections[0].Level);
        foreach (var (entry, section) in score.Sections.Zip(song.Sections))
        {
            float target = (float)StereoSound.ToFactor(entry.Level);
            bool isLast = section == song.Sections[^1];
            int end = isLast ? frames : (int)(song.SecondsAt(section.Bar + section.Bars, 0) * StereoSound.FrameRate);
            for (; frame < end; frame++)
            {
                current += (target - current) * 0.002f;
                volumes[frame] = current;
            }
        }
        return volumes;
    }

    /// <summary>Cuts the sound at the end of the last bar, and fades it out in the 2.5 seconds before.</summary>
    StereoSound CutAtEnd(StereoSound sound)
    {
        const float fadeFrames = 2.5f * StereoSound.FrameRate;
        var result = new StereoSound(length);
        for (int i = 0; i < length; i++)
        {
            float fade = Math.Min(1, (length - i) / fadeFrames);
            result.Left[i] = sound.Left[i] * fade * fade;
            result.Right[i] = sound.Right[i] * fade * fade;
        }
        return result;
    }

    /// <summary>The settings of a part in the mix, unless its score has others.</summary>
    /// <param name="Level">Loudness in LUFS.</param>
    /// <param name="LowCut">Frequency in Hz below which the sound is cut off.</param>
    /// <param name="Room">Volume of the reverberation in percent.</param>
    /// <param name="Echo">Volume of the echo in percent.</param>
    /// <param name="Duck">Reduction of the volume at each stroke of the bass drum, in dB.</param>
    readonly record struct ChannelSettings(double Level, double LowCut, double Room, double Echo, double Duck)
    {
        /// <summary>Loudness of the drums in LUFS, by the names of their parts.</summary>
        static readonly Dictionary<string, double> drumLevels = new()
        {
            ["kick"] = -18,
            ["snare"] = -19.5,
            ["clap"] = -20,
            ["snap"] = -22,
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

        /// <summary>By how many dB the light drums are louder in songs than in the music of screens.</summary>
        static readonly Dictionary<string, double> lightDrumGains = new()
        {
            ["rim"] = 1,
            ["hat"] = 1.5,
            ["open"] = 1.5,
            ["ride"] = 1.5,
            ["shaker"] = 1.5,
            ["tambourine"] = 1.5,
        };

        public static ChannelSettings GetDefault(Part part, bool isScreenMusic) =>
            part.Role switch
            {
                // Level, low cut, room, echo and duck.
                PartRole.Melody => new(-15.5, 160, 22, 14, 1),
                PartRole.Answer => new(-19.5, 200, 30, 20, 2),
                PartRole.Double => new(-23, 200, 32, 20, 2),
                PartRole.Harmony => new(-22, 130, 26, 4, 5),
                PartRole.Bass => new(-17.5, 0, 0, 0, 5),
                PartRole.Drums => new(
                    drumLevels.GetValueOrDefault(part.Name, -22)
                        + (isScreenMusic ? 0 : lightDrumGains.GetValueOrDefault(part.Name)),
                    part.Name is "kick" or "taiko" or "impact" ? 0 : 90,
                    part.Name == "kick" ? 1 : 9,
                    0,
                    0
                ),
                _ => new(-27, 150, 35, 10, 0),
            };
    }
}
