using Velmora.Content.Songs;

namespace Velmora.Content.Sound;

/// <summary>Plays a score: every part on its instrument, all in one room.</summary>
sealed class Mixer(Score score, Song song)
{
    const double TailSeconds = 3;

    readonly int length = (int)Math.Round(song.Seconds * Stereo.Rate);

    /// <summary>How loud each part stands in the mix; filled for whoever wants to see it.</summary>
    public List<(Part Part, Loudness Loudness)>? Levels { get; init; }

    /// <summary>The finished song. A loop's end leads into its start.</summary>
    public Stereo Play(double loudness, bool loop = false)
    {
        int frames = length + (int)(TailSeconds * Stereo.Rate);
        Stereo dry = new(frames);
        Stereo room = new(frames);
        Stereo echo = new(frames);
        Stereo work = new(frames);
        var kicks = song
            .Notes.Where(n => n.Part.Role == PartRole.Drums && n.Part.Name == "kick")
            .Select(Start)
            .ToArray();
        var duck = Duck(kicks, frames);
        var sections = SectionLevels(frames);
        foreach (var part in score.Parts)
        {
            work.Clear();
            if (!PlayNotes(part.Part, work))
                continue;
            Sweep(part.Part, work);
            Place(part, work, duck, sections, dry, room, echo);
            Levels?.Add((part.Part, new(work)));
        }
        Space.Echo(echo, score.Echo * 15 / score.Tempo);
        dry.Add(echo, 1, 1);
        room.Add(echo, 0.2f, 0.2f);
        Space.Room(room, score.Room);
        dry.Add(room, 1, 1);
        var whole = loop ? dry.Wrap(length) : End(dry);
        return Master.Finish(whole, loudness, loop);
    }

    int Start(Note note) => (int)(song.SecondsAt(note.Bar, note.Tick) * Stereo.Rate);

    bool PlayNotes(Part part, Stereo work)
    {
        var instrument = Instruments.Find(part.Instrument);
        var notes = song.Notes.Where(note => note.Part == part).ToList();
        var struck = notes.Select(note => (note.Start, note.Pitch)).ToHashSet();
        double last = 0;
        int end = -1;
        int before = -1;
        int strum = 0;
        foreach (var note in notes)
        {
            long seed = 1 + (note.Start * 7919L + note.Pitch * 104729L + part.Name.Sum(c => c) * 1299709L) % 2147483000;
            var dice = new Dice(seed);
            dice.Roll();
            // Nobody plays like a clock: a few milliseconds off, but never before the song begins. The kick is the
            // clock.
            double late = part.Role switch
            {
                PartRole.Sweep => 0,
                PartRole.Drums => part.Name == "kick" ? 0 : dice.Between(-0.0025, 0.0035),
                _ => dice.Between(-0.003, 0.006),
            };
            double strength = Math.Clamp(note.Strength * dice.Between(0.93, 1.05), 0, 1);
            // A hand goes over the strings one by one.
            strum = instrument is PluckedString && note.Start == before ? strum + 1 : 0;
            before = note.Start;
            int start = Math.Max(0, Start(note) + (int)((late + strum * 0.011) * Stereo.Rate));
            // A note that is struck again must end first, or nobody would hear two.
            double held = song.SecondsAt(0, note.Length);
            if (struck.Contains((note.Start + note.Length, note.Pitch)))
                held -= Math.Min(0.035, held * 0.3);
            bool tied =
                part.Role is PartRole.Melody or PartRole.Double or PartRole.Bass
                && note.Start == end
                && Math.Abs(last - note.Pitch) <= 5;
            instrument.Play(
                new(start, (int)(held * Stereo.Rate), note.Pitch, strength, tied ? last : note.Pitch, seed),
                work
            );
            (last, end) = (note.Pitch, note.Start + note.Length);
        }
        return notes.Count > 0;
    }

    /// <summary>The filters that a section draws over a part.</summary>
    void Sweep(Part part, Stereo work)
    {
        foreach (var (line, section) in score.Sections.Zip(song.Sections))
        {
            if (!line.Filters.TryGetValue(part.Name, out var sweep))
                continue;
            Filter left = new();
            Filter right = new();
            int from = (int)(song.SecondsAt(section.Bar, 0) * Stereo.Rate);
            int to = (int)(song.SecondsAt(section.Bar + section.Bars, 0) * Stereo.Rate);
            for (int i = from; i < to; i++)
            {
                if ((i - from) % 32 == 0)
                {
                    double frequency = sweep.From * Math.Pow(sweep.To / sweep.From, (i - from) / (double)(to - from));
                    left.Tune(frequency, 1.1);
                    right.Tune(frequency, 1.1);
                }
                left.Run(work.Left[i]);
                right.Run(work.Right[i]);
                // The filter comes and goes within 5 ms, or its edges would click.
                float amount = Math.Min(1, Math.Min(i - from, to - i) / 240f);
                work.Left[i] += (left.Low - work.Left[i]) * amount;
                work.Right[i] += (right.Low - work.Right[i]) * amount;
            }
        }
    }

    static void Place(
        Score.PartLine line,
        Stereo work,
        float[] duck,
        float[] sections,
        Stereo dry,
        Stereo room,
        Stereo echo
    )
    {
        var standard = Channel.For(line.Part);
        double Option(string name, double otherwise) => line.Options.GetValueOrDefault(name, otherwise);
        double low = Option("low", standard.Low);
        double pan = Option("pan", 0) / 100;
        float ducked = (float)(1 - Stereo.Gain(-Option("duck", standard.Duck)));
        // Whatever an instrument's own strength is: a part gets the loudness that its place in the mix asks for.
        if (Option("chorus", 0) is > 0 and var chorus)
            Space.Chorus(work, (float)chorus / 100);
        double gain = Stereo.Gain(standard.Level + Option("level", 0) - new Loudness(work).Whole);
        float toLeft = (float)(gain * Math.Min(1, 1 - pan));
        float toRight = (float)(gain * Math.Min(1, 1 + pan));
        float toRoom = (float)Option("room", standard.Room) / 100;
        float toEcho = (float)Option("echo", standard.Echo) / 100;

        Filter left = new();
        Filter right = new();
        left.Tune(low);
        right.Tune(low);
        const int block = 4096;
        bool silent = true;
        for (int at = 0; at < work.Length; at += block)
        {
            // The block after the last sound is still done: the filters ring on.
            bool before = silent;
            silent = work.IsSilent(at, block);
            if (silent && before)
                continue;
            for (int i = at; i < Math.Min(work.Length, at + block); i++)
            {
                float l = work.Left[i];
                float r = work.Right[i];
                float now = sections[i] * (1 - ducked * duck[i]);
                if (low > 0)
                {
                    left.Run(l);
                    right.Run(r);
                    (l, r) = (left.High, right.High);
                }
                work.Left[i] = l *= now * toLeft;
                work.Right[i] = r *= now * toRight;
                dry.Left[i] += l;
                dry.Right[i] += r;
                room.Left[i] += l * toRoom;
                room.Right[i] += r * toRoom;
                echo.Left[i] += l * toEcho;
                echo.Right[i] += r * toEcho;
            }
        }
    }

    /// <summary>
    /// Where the kick pushes others down: 1 at its stroke, 0 a little over a tenth of a second later.
    /// </summary>
    static float[] Duck(int[] kicks, int frames)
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

    float[] SectionLevels(int frames)
    {
        var levels = new float[frames];
        int at = 0;
        float now = (float)Stereo.Gain(score.Sections[0].Level);
        foreach (var (line, section) in score.Sections.Zip(song.Sections))
        {
            float level = (float)Stereo.Gain(line.Level);
            int end =
                section == song.Sections[^1]
                    ? frames
                    : (int)(song.SecondsAt(section.Bar + section.Bars, 0) * Stereo.Rate);
            for (; at < end; at++)
                levels[at] = now += (level - now) * 0.002f;
        }
        return levels;
    }

    /// <summary>Songs have whole bars: what would ring on is led to silence in the last second.</summary>
    Stereo End(Stereo sound)
    {
        var song = new Stereo(length);
        for (int i = 0; i < length; i++)
        {
            float fade = Math.Min(1, (length - i) / (float)Stereo.Rate);
            song.Left[i] = sound.Left[i] * fade;
            song.Right[i] = sound.Right[i] * fade;
        }
        return song;
    }

    /// <summary>
    /// Where a kind of part stands when its score doesn't say: loudness in LUFS, cut lows in Hz, room and echo in
    /// percent, ducking in dB.
    /// </summary>
    readonly record struct Channel(double Level, double Low, double Room, double Echo, double Duck)
    {
        static readonly Dictionary<string, double> drums = new()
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

        public static Channel For(Part part) =>
            part.Role switch
            {
                PartRole.Melody => new(-17, 160, 22, 14, 1),
                PartRole.Answer => new(-22, 200, 30, 20, 2),
                PartRole.Double => new(-23, 200, 32, 20, 2),
                PartRole.Harmony => new(-22, 130, 26, 4, 5),
                PartRole.Bass => new(-19, 0, 0, 0, 5),
                PartRole.Drums => new(
                    drums.GetValueOrDefault(part.Name, -22),
                    part.Name is "kick" or "taiko" or "impact" ? 0 : 90,
                    part.Name == "kick" ? 1 : 9,
                    0,
                    0
                ),
                _ => new(-27, 150, 35, 10, 0),
            };
    }
}
