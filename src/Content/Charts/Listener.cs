using Velmora.Content.Songs;

namespace Velmora.Content.Charts;

/// <summary>Hears a song as a player does: the tune counts most, then what strikes seldom, then the beat.</summary>
sealed class Listener(Song song)
{
    /// <summary>What is fainter isn't heard.</summary>
    const double Faintest = 0.4;

    /// <summary>How often a part strikes in a bar.</summary>
    readonly Dictionary<Part, double> busyness = song
        .Notes.GroupBy(static note => note.Part)
        .ToDictionary(
            static part => part.Key,
            static part =>
                part.DistinctBy(static note => note.Start).Count()
                / (double)part.DistinctBy(static note => note.Bar).Count()
        );

    readonly Part? kick = song.Parts.FirstOrDefault(static part => part.Role == PartRole.Drums);

    /// <summary>All that can be heard, by time.</summary>
    public List<Pulse> Listen()
    {
        var runs = Runs();
        var pulses = new List<Pulse>();
        foreach (var section in song.Sections)
        {
            var notes = song.Notes.Where(note => note.Section == section).ToList();
            var pitches = notes.Where(IsTune).Select(static note => note.Pitch).DefaultIfEmpty().ToList();
            int low = pitches.Min();
            int range = Math.Max(1, pitches.Max() - low);
            foreach (var moment in notes.GroupBy(StepOf).OrderBy(static moment => moment.Key))
            {
                if (Hear(moment.Key, section, [.. moment], low, range) is not { } pulse)
                    continue;
                pulses.Add(
                    runs.TryGetValue(pulse.Step, out var run)
                        ? pulse with
                        {
                            Run = run.Steps,
                            Rises = run.Rises,
                        }
                        : pulse
                );
            }
        }
        return pulses;
    }

    static bool IsTune(Note note) => note.Part.Role is PartRole.Melody or PartRole.Answer;

    static int StepOf(Note note) => note.Bar * Chart.BarSteps + StepsOf(note.Tick);

    static int StepsOf(int ticks) => (int)Math.Round(ticks / (double)Chart.StepTicks);

    Pulse? Hear(int step, Section section, List<Note> notes, int low, int range)
    {
        Note? tone = notes.Exists(IsTune) ? notes.Where(IsTune).MinBy(static note => note.Part.Role) : null;
        var struck = notes.Where(static note => note.Part.Role == PartRole.Drums).ToList();
        double drums = struck.Sum(note => 4 * Presence(note));
        double heard = drums;
        // Pads are felt, not heard.
        foreach (
            var chord in notes
                .Where(static note => note.Part.Role is PartRole.Harmony or PartRole.Bass)
                .DistinctBy(static note => note.Part)
        )
            heard += 1.5 * Presence(chord) * Math.Min(1, Song.BeatTicks / (double)chord.Length);
        if (tone is { } sung)
            heard +=
                (sung.Part.Role == PartRole.Melody ? 13 : 9)
                + (sung.Strength >= Note.Accent ? 3 : 0)
                + Math.Min(2, sung.Length / (double)Song.BeatTicks);
        if (heard < Faintest)
            return null;

        double height =
            tone is { } pitched ? (pitched.Pitch - low) / (double)range
            : struck.Exists(note => note.Part == kick) ? 0.2
            : step % Chart.BeatSteps == 0 ? 0.7
            : 0.95;
        return new(
            step,
            section,
            heard + Metre(step),
            height,
            tone is { } held ? Math.Max(1, StepsOf(held.Length)) : 0,
            tone?.Strength >= Note.Accent || struck.Exists(static note => note.Strength >= 0.98)
        )
        {
            IsFill = tone == null && drums > 3.5 && step % Chart.BeatSteps != 0,
        };
    }

    double Presence(Note note) => note.Strength / (1 + busyness[note.Part] / 4);

    /// <summary>A bar is felt by halves, beats and their halves.</summary>
    static double Metre(int step) =>
        (step % Chart.BarSteps) switch
        {
            0 => 3,
            8 => 2,
            4 or 12 => 1.5,
            var other => other % 2 == 0 ? 0.7 : 0,
        };

    /// <summary>Two or three tones of the melody, by the step of the first one.</summary>
    Dictionary<int, (List<int> Steps, bool Rises)> Runs()
    {
        const int most = 3;
        const int breath = 2;
        var tones = song.Notes.Where(static note => note.Part.Role == PartRole.Melody).ToList();
        var runs = new Dictionary<int, (List<int> Steps, bool Rises)>();
        for (int i = 0; i + 1 < tones.Count; i++)
        {
            int way = Math.Sign(tones[i + 1].Pitch - tones[i].Pitch);
            int end = i + 1;
            while (
                way != 0
                && end < tones.Count
                && end - i < most
                && Follows(tones[end - 1], tones[end])
                && Math.Sign(tones[end].Pitch - tones[end - 1].Pitch) == way
            )
                end++;
            if (end - i > 1)
                runs[StepOf(tones[i])] = ([.. tones[i..end].Select(static tone => StepsOf(tone.Length))], way > 0);
        }
        return runs;

        static bool Follows(Note tone, Note next) =>
            next.Section == tone.Section && next.Start - tone.Start - tone.Length <= breath;
    }
}
