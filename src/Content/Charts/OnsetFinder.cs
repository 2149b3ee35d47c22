using Velmora.Content.Songs;

namespace Velmora.Content.Charts;

/// <summary>
/// Finds the moments of a song at which something can be heard, and estimates how prominent each one is. The melody
/// counts most, then instruments that play rarely, then the position in the bar.
/// </summary>
sealed class OnsetFinder(Song song)
{
    /// <summary>Moments of a lower weight are ignored.</summary>
    const double MinWeight = 0.4;

    /// <summary>Average number of notes that each part plays in a bar, without bars in which it is silent.</summary>
    readonly Dictionary<Part, double> notesPerBar = song
        .Notes.GroupBy(static note => note.Part)
        .ToDictionary(
            static part => part.Key,
            static part =>
                part.DistinctBy(static note => note.Start).Count()
                / (double)part.DistinctBy(static note => note.Bar).Count()
        );

    /// <summary>The first drum part, which scores use for the bass drum.</summary>
    readonly Part? bassDrum = song.Parts.FirstOrDefault(static part => part.Role == PartRole.Drums);

    /// <summary>Returns the moments in the order of time.</summary>
    public List<Onset> Find()
    {
        var runs = FindRuns();
        var onsets = new List<Onset>();
        foreach (var section in song.Sections)
        {
            var notes = song.Notes.Where(note => note.Section == section).ToList();
            var melody = notes.Where(IsMelody).ToList();
            var pitches = melody.Select(static note => note.Pitch).DefaultIfEmpty().ToList();
            int low = pitches.Min();
            int range = Math.Max(1, pitches.Max() - low);
            foreach (var group in notes.GroupBy(GetStep).OrderBy(static group => group.Key))
            {
                if (CreateOnset(group.Key, section, [.. group], low, range) is not { } onset)
                    continue;
                if (runs.TryGetValue(onset.Step, out var run))
                    onset = onset with { Run = run.Steps, IsRising = run.Rises };
                bool isDuringMelodyNote = onset.MelodySteps == 0 && melody.Exists(note => IsHeldAt(note, onset.Step));
                onsets.Add(onset with { IsDuringMelodyNote = isDuringMelodyNote });
            }
        }
        return onsets;
    }

    static bool IsMelody(Note note) => note.Part.Role is PartRole.Melody or PartRole.Answer;

    /// <summary>Returns the sixteenth at which a note starts, counted from the start of the song.</summary>
    public static int GetStep(Note note) => note.Bar * Chart.BarSteps + ToSteps(note.Tick);

    static bool IsHeldAt(Note note, int step) => GetStep(note) < step && step < GetStep(note) + ToSteps(note.Length);

    static int ToSteps(int ticks) => (int)Math.Round(ticks / (double)Chart.StepTicks);

    /// <summary>Weighs the notes of one moment. Returns null if they can hardly be heard.</summary>
    /// <param name="low">Lowest pitch of the section's melody.</param>
    /// <param name="range">Semitones between the lowest and the highest pitch of the section's melody.</param>
    Onset? CreateOnset(int step, Section section, List<Note> notes, int low, int range)
    {
        // The main melody comes before the answer.
        Note? melodyNote = notes.Exists(IsMelody) ? notes.Where(IsMelody).MinBy(static note => note.Part.Role) : null;
        var drumNotes = notes.Where(static note => note.Part.Role == PartRole.Drums).ToList();
        double drums = drumNotes.Sum(note => 4 * GetPresence(note));
        double weight = drums;
        // The start of a long chord is hardly noticeable, so longer notes count less.
        var chords = notes
            .Where(static note => note.Part.Role is PartRole.Harmony or PartRole.Bass)
            .DistinctBy(static note => note.Part);
        foreach (var chord in chords)
            weight += 1.5 * GetPresence(chord) * Math.Min(1, Song.BeatTicks / (double)chord.Length);
        if (melodyNote != null)
            weight += GetMelodyWeight(melodyNote.Value);
        if (weight < MinWeight)
            return null;

        bool isBeat = step % Chart.BeatSteps == 0;
        int melodySteps = melodyNote == null ? 0 : Math.Max(1, ToSteps(melodyNote.Value.Length));
        bool isAccent = melodyNote?.Strength >= Note.Accent || drumNotes.Exists(static note => note.Strength >= 0.98);
        return new(step, section, weight + GetMetricWeight(step), GetHeight(), melodySteps, isAccent)
        {
            IsFill = melodyNote == null && drums > 3.5 && !isBeat,
        };

        // Without a melody, the bass drum is low, and the other drums are high.
        double GetHeight()
        {
            if (melodyNote != null)
                return (melodyNote.Value.Pitch - low) / (double)range;
            if (drumNotes.Exists(note => note.Part == bassDrum))
                return 0.2;
            return isBeat ? 0.7 : 0.95;
        }
    }

    static double GetMelodyWeight(Note note)
    {
        int role = note.Part.Role == PartRole.Melody ? 13 : 9;
        int accent = note.Strength >= Note.Accent ? 3 : 0;
        return role + accent + Math.Min(2, note.Length / (double)Song.BeatTicks);
    }

    /// <summary>Returns how noticeable a note is. Notes of parts that play often are less noticeable.</summary>
    double GetPresence(Note note) => note.Strength / (1 + notesPerBar[note.Part] / 4);

    /// <summary>Returns the weight of a position in the bar: highest on the first beat, lowest off the beat.</summary>
    static double GetMetricWeight(int step) =>
        (step % Chart.BarSteps) switch
        {
            0 => 3,
            8 => 2,
            4 or 12 => 1.5,
            var other => other % 2 == 0 ? 0.7 : 0,
        };

    /// <summary>
    /// Finds two or three melody notes that follow each other without a pause, all upwards or all downwards. Returns
    /// their lengths by the step of the first one.
    /// </summary>
    Dictionary<int, (List<int> Steps, bool Rises)> FindRuns()
    {
        const int maxCount = 3;
        const int maxPauseTicks = 2;
        var notes = song.Notes.Where(static note => note.Part.Role == PartRole.Melody).ToList();
        var runs = new Dictionary<int, (List<int> Steps, bool Rises)>();
        for (int start = 0; start + 1 < notes.Count; start++)
        {
            int direction = Math.Sign(notes[start + 1].Pitch - notes[start].Pitch);
            if (direction == 0)
                continue;
            int end = start + 1;
            while (end < notes.Count && end - start < maxCount && Continues(notes[end - 1], notes[end], direction))
                end++;
            if (end - start > 1)
                runs[GetStep(notes[start])] = (
                    [.. notes[start..end].Select(static note => ToSteps(note.Length))],
                    direction > 0
                );
        }
        return runs;

        static bool Continues(Note note, Note next, int direction) =>
            next.Section == note.Section
            && next.Start - note.Start - note.Length <= maxPauseTicks
            && Math.Sign(next.Pitch - note.Pitch) == direction;
    }
}
