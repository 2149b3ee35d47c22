using Velmora.Content.Songs;

namespace Velmora.Content.Charts;

/// <summary>Hears a song as a player does: the tune counts most, then what strikes seldom, then the beat.</summary>
sealed class OnsetFinder(Song song)
{
    /// <summary>What is fainter isn't heard.</summary>
    const double MinWeight = 0.4;

    /// <summary>How often a part strikes in a bar.</summary>
    readonly Dictionary<Part, double> notesPerBar = song
        .Notes.GroupBy(static note => note.Part)
        .ToDictionary(
            static part => part.Key,
            static part =>
                part.DistinctBy(static note => note.Start).Count()
                / (double)part.DistinctBy(static note => note.Bar).Count()
        );

    readonly Part? bassDrum = song.Parts.FirstOrDefault(static part => part.Role == PartRole.Drums);

    /// <summary>All that can be heard, by time.</summary>
    public List<Onset> Find()
    {
        var runs = FindRuns();
        var onsets = new List<Onset>();
        foreach (var section in song.Sections)
        {
            var notes = song.Notes.Where(note => note.Section == section).ToList();
            var pitches = notes.Where(IsMelody).Select(static note => note.Pitch).DefaultIfEmpty().ToList();
            int low = pitches.Min();
            int range = Math.Max(1, pitches.Max() - low);
            foreach (var group in notes.GroupBy(GetStep).OrderBy(static group => group.Key))
            {
                if (CreateOnset(group.Key, section, [.. group], low, range) is not { } onset)
                    continue;
                onsets.Add(
                    runs.TryGetValue(onset.Step, out var run)
                        ? onset with
                        {
                            Run = run.Steps,
                            IsRising = run.Rises,
                        }
                        : onset
                );
            }
        }
        return onsets;
    }

    static bool IsMelody(Note note) => note.Part.Role is PartRole.Melody or PartRole.Answer;

    static int GetStep(Note note) => note.Bar * Chart.BarSteps + ToSteps(note.Tick);

    static int ToSteps(int ticks) => (int)Math.Round(ticks / (double)Chart.StepTicks);

    Onset? CreateOnset(int step, Section section, List<Note> notes, int low, int range)
    {
        Note? tone = notes.Exists(IsMelody) ? notes.Where(IsMelody).MinBy(static note => note.Part.Role) : null;
        var drumNotes = notes.Where(static note => note.Part.Role == PartRole.Drums).ToList();
        double drums = drumNotes.Sum(note => 4 * GetPresence(note));
        double weight = drums;
        // Pads are felt, not heard.
        foreach (
            var chords in notes
                .Where(static note => note.Part.Role is PartRole.Harmony or PartRole.Bass)
                .DistinctBy(static note => note.Part)
        )
            weight += 1.5 * GetPresence(chords) * Math.Min(1, Song.BeatTicks / (double)chords.Length);
        if (tone is { } sung)
            weight +=
                (sung.Part.Role == PartRole.Melody ? 13 : 9)
                + (sung.Strength >= Note.Accent ? 3 : 0)
                + Math.Min(2, sung.Length / (double)Song.BeatTicks);
        if (weight < MinWeight)
            return null;

        double GetHeight =
            tone is { } pitched ? (pitched.Pitch - low) / (double)range
            : drumNotes.Exists(note => note.Part == bassDrum) ? 0.2
            : step % Chart.BeatSteps == 0 ? 0.7
            : 0.95;
        return new(
            step,
            section,
            weight + GetMetricWeight(step),
            GetHeight,
            tone is { } role ? Math.Max(1, ToSteps(role.Length)) : 0,
            tone?.Strength >= Note.Accent || drumNotes.Exists(static note => note.Strength >= 0.98)
        )
        {
            IsFill = tone == null && drums > 3.5 && step % Chart.BeatSteps != 0,
        };
    }

    double GetPresence(Note note) => note.Strength / (1 + notesPerBar[note.Part] / 4);

    /// <summary>A bar is felt by halves, beats and their halves.</summary>
    static double GetMetricWeight(int step) =>
        (step % Chart.BarSteps) switch
        {
            0 => 3,
            8 => 2,
            4 or 12 => 1.5,
            var other => other % 2 == 0 ? 0.7 : 0,
        };

    /// <summary>Two or three tones of the melody, by the step of the first one.</summary>
    Dictionary<int, (List<int> Steps, bool Rises)> FindRuns()
    {
        const int maxCount = 3;
        const int maxPauseTicks = 2;
        var notes = song.Notes.Where(static note => note.Part.Role == PartRole.Melody).ToList();
        var runs = new Dictionary<int, (List<int> Steps, bool Rises)>();
        for (int start = 0; start + 1 < notes.Count; start++)
        {
            int direction = Math.Sign(notes[start + 1].Pitch - notes[start].Pitch);
            int end = start + 1;
            while (
                direction != 0
                && end < notes.Count
                && end - start < maxCount
                && Continues(notes[end - 1], notes[end])
                && Math.Sign(notes[end].Pitch - notes[end - 1].Pitch) == direction
            )
                end++;
            if (end - start > 1)
                runs[GetStep(notes[start])] = (
                    [.. notes[start..end].Select(static note => ToSteps(note.Length))],
                    direction > 0
                );
        }
        return runs;

        static bool Continues(Note note, Note next) =>
            next.Section == note.Section && next.Start - note.Start - note.Length <= maxPauseTicks;
    }
}
