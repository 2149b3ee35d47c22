using Velmora.Content.Songs;

namespace Velmora.Content.Charts;

/// <summary>Something to hear at a sixteenth, and how much one would miss it.</summary>
/// <param name="Height">Low to high, from 0 to 1, as heard within its section.</param>
/// <param name="Steps">How long the tune's tone lasts; 0 for a stroke of the drums.</param>
sealed record Pulse(int Step, Section Section, double Weight, double Height, int Steps, bool IsAccent)
{
    /// <summary>It belongs to a run of the drums that leads somewhere.</summary>
    public bool IsFill { get; init; }

    /// <summary>The tones that follow without a breath, all upwards or all downwards, with their lengths.</summary>
    public IReadOnlyList<int> Run { get; init; } = [];
    public bool Rises { get; init; }

    const double Faintest = 0.4;

    /// <summary>All pulses of a song. The tune counts most, then what strikes seldom, then the beat.</summary>
    public static List<Pulse> Of(Song song)
    {
        var pulses = new List<Pulse>();
        var frequency = song.Notes.GroupBy(static note => note.Part).ToDictionary(static part => part.Key, static part => part.Select(static note => note.Start).Distinct().Count() / (double)part.Select(static note => note.Bar).Distinct().Count());
        var kick = song.Parts.FirstOrDefault(static part => part.Role == PartRole.Drums);
        foreach (var section in song.Sections)
        {
            var notes = song.Notes.Where(note => note.Section == section).ToLookup(StepOf);
            var tune = notes.SelectMany(static step => step).Where(static note => note.Part.Role is PartRole.Melody or PartRole.Answer).ToList();
            int low = tune.Select(static note => note.Pitch).DefaultIfEmpty().Min(), high = Math.Max(low + 1, tune.Select(static note => note.Pitch).DefaultIfEmpty().Max());
            foreach (var moment in notes.OrderBy(static moment => moment.Key))
            {
                var sung = moment.Where(static note => note.Part.Role is PartRole.Melody or PartRole.Answer).OrderBy(static note => note.Part.Role).Cast<Note?>().FirstOrDefault();
                var struck = moment.Where(static note => note.Part.Role == PartRole.Drums).ToList();
                double drums = struck.Sum(note => 4 * note.Strength / (1 + frequency[note.Part] / 4));
                double harmony = moment.Where(static note => note.Part.Role is PartRole.Harmony or PartRole.Bass).GroupBy(static note => note.Part).Sum(part => 1.5 * part.First().Strength / (1 + frequency[part.Key] / 4) * Math.Min(1, Song.BeatTicks / (double)part.First().Length)); // pads are felt, not heard
                double heard = drums + harmony;
                if (sung is { } tone) heard += (tone.Part.Role == PartRole.Melody ? 13 : 9) + (tone.Strength >= Note.Accent ? 3 : 0) + Math.Min(tone.Length, Song.BarTicks / 2) / 48.0;
                if (heard < Faintest) continue;
                double height = sung is { } note ? (note.Pitch - low) / (double)(high - low) : struck.Exists(note => note.Part == kick) ? 0.2 : moment.Key % Chart.BeatSteps == 0 ? 0.7 : 0.95;
                pulses.Add(new(moment.Key, section, heard + Metre(moment.Key), height, sung is { } held ? Math.Max(1, (int)Math.Round(held.Length / (double)Chart.StepTicks)) : 0, sung?.Strength >= Note.Accent || struck.Exists(static note => note.Strength >= 0.98))
                {
                    IsFill = sung == null && drums > 3.5 && moment.Key % Chart.BeatSteps != 0,
                });
            }
        }
        return FindRuns(pulses, song);
    }

    static int StepOf(Note note) => note.Bar * Chart.BarSteps + (int)Math.Round(note.Tick / (double)Chart.StepTicks);

    /// <summary>A bar is felt by halves, beats and their halves.</summary>
    static double Metre(int step) => (step % Chart.BarSteps) switch { 0 => 3, 8 => 2, 4 or 12 => 1.5, var other => other % 2 == 0 ? 0.7 : 0 };

    static List<Pulse> FindRuns(List<Pulse> pulses, Song song)
    {
        var tones = song.Notes.Where(static note => note.Part.Role == PartRole.Melody).ToList();
        var runs = new Dictionary<int, (List<int> Steps, bool Rises)>();
        for (int i = 0; i + 1 < tones.Count; i++)
        {
            int way = Math.Sign(tones[i + 1].Pitch - tones[i].Pitch), last = i;
            while (way != 0 && last + 1 < tones.Count && last - i < 2 && Math.Sign(tones[last + 1].Pitch - tones[last].Pitch) == way
                && tones[last + 1].Start - tones[last].Start - tones[last].Length <= 2 && tones[last + 1].Section == tones[i].Section) last++;
            if (last > i) runs[StepOf(tones[i])] = ([.. Enumerable.Range(i, last - i + 1).Select(n => (int)Math.Round(tones[n].Length / (double)Chart.StepTicks))], way > 0);
        }
        return [.. pulses.Select(pulse => runs.TryGetValue(pulse.Step, out var run) ? pulse with { Run = run.Steps, Rises = run.Rises } : pulse)];
    }
}
