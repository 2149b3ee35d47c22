namespace Velmora.Content.Songs;

/// <summary>Creates the notes of one part in one section.</summary>
/// <param name="entry">The section as the score describes it.</param>
/// <param name="section">The section of the song.</param>
/// <param name="voicings">The latest chord of each part and its pitches. Kept from section to section.</param>
/// <param name="notes">All notes that exist so far, which other parts can follow.</param>
sealed class PartWriter(
    Score score,
    Score.SectionEntry entry,
    Section section,
    Part part,
    int octave,
    Dictionary<Part, (Chord Chord, int[] Notes)> voicings,
    List<Note> notes
)
{
    /// <summary>The signs of bass notes. "0" is the last one, so its number is 10.</summary>
    const string BassSigns = "1234567890";

    /// <summary>Returns the notes of a row.</summary>
    /// <exception cref="InvalidDataException">The row has an invalid sign. The message names the line.</exception>
    public IEnumerable<Note> Write(Row row) =>
        part.Role switch
        {
            PartRole.Melody or PartRole.Answer or PartRole.Double => WriteMelody(row),
            PartRole.Harmony => WriteHarmony(row),
            PartRole.Bass => row.GetSteps(entry.Bars)
                .Select(step => CreateNote(step, GetBassPitch(row, step), IsBeat(step) ? 0.8 : 0.7)),
            _ => row.GetSteps(entry.Bars)
                .Select(step => CreateNote(step, 0, GetStrength(row, step) + (IsBeat(step) ? 0.05 : 0))),
        };

    /// <summary>Returns the notes of a melody, which is written out or follows another part.</summary>
    IEnumerable<Note> WriteMelody(Row row) =>
        row.Text.Split(' ') switch
        {
            ["under", var leader] => WriteFollower(row, leader, under: true),
            ["with", var leader] => WriteFollower(row, leader, under: false),
            _ => row.GetSteps(entry.Bars).SelectMany(step => WriteMelodyStep(row, step)),
        };

    static bool IsBeat(Row.Step step) => step.Tick % Song.BeatTicks == 0;

    Note CreateNote(Row.Step step, int pitch, double strength) =>
        new(part, section, section.Bar + step.Bar, step.Tick, step.Length, pitch, Math.Clamp(strength, 0.05, 1));

    /// <summary>Returns the strength of a drum stroke or of a whole chord.</summary>
    double GetStrength(Row row, Row.Step step) =>
        step.Sign switch
        {
            "x" => 0.72,
            "X" => 0.95,
            "o" => 0.38,
            _ => throw score.CreateError(row.Line, step.Sign, "stroke. Use x, X or o"),
        };

    /// <summary>
    /// Returns the notes of one step of a melody. Several notes, such as "5_6", share the time of the step equally; if
    /// the step is prolonged, the last one is held.
    /// </summary>
    IEnumerable<Note> WriteMelodyStep(Row row, Row.Step step)
    {
        var signs = step.Sign.Split('_');
        int length = step.OwnLength / signs.Length;
        for (int i = 0; i < signs.Length; i++)
        {
            var subStep = step with
            {
                Tick = step.Tick + i * length,
                Length = i < signs.Length - 1 ? length : step.Length - i * length,
            };
            double strength = signs[i] switch
            {
                [.., '!'] => 0.95,
                [.., '?'] => 0.5,
                _ => 0.74,
            };
            yield return CreateNote(
                subStep,
                ParseDegree(row, signs[i].TrimEnd('!', '?')),
                strength + GetMetricAccent(subStep.Tick)
            );
        }
    }

    /// <summary>
    /// Returns the additional strength of a note on a beat, which is highest on the first and third beats.
    /// </summary>
    static double GetMetricAccent(int tick) =>
        (tick % (2 * Song.BeatTicks)) switch
        {
            0 => 0.05,
            Song.BeatTicks => 0.02,
            _ => 0,
        };

    /// <summary>Returns the pitch of a degree of the scale, such as "5", "#4" or "1'".</summary>
    int ParseDegree(Row row, string sign)
    {
        var digits = sign.TrimStart('#', 'b');
        int accidental = sign switch
        {
            ['#', ..] => 1,
            ['b', ..] => -1,
            _ => 0,
        };
        int octavesDown = digits.Count(character => character == ',');
        int octavesUp = digits.Count(character => character == '\'');
        if (!int.TryParse(digits.TrimEnd(',', '\''), out int degree))
            throw score.CreateError(row.Line, sign, "degree of the scale");
        // Play keys from G to B an octave lower, so that melodies stay in a similar range in all keys.
        int root = entry.Key.Root - (entry.Key.Root > 6 ? 12 : 0);
        return 12 * (octave + 1 + octavesUp - octavesDown)
            + root
            + entry.Key.GetSemitones(degree)
            + accidental
            + entry.Transposition;
    }

    /// <summary>
    /// Returns the notes of a part that follows another one: at the same pitch, or on the nearest note of the chord
    /// that is at least a minor third lower.
    /// </summary>
    /// <param name="leaderName">Name of the part to follow.</param>
    /// <param name="under">Whether to play the lower notes.</param>
    IEnumerable<Note> WriteFollower(Row row, string leaderName, bool under)
    {
        var leaderNotes = notes.Where(note => note.Part.Name == leaderName && note.Section == section).ToList();
        if (leaderNotes.Count == 0)
            throw score.CreateError(
                row.Line,
                leaderName,
                "part to follow. It must be defined above, and play in this section"
            );
        var options = score.Parts.Find(leader => leader.Part.Name == leaderName)!.Options;
        int shift = 12 * (octave - (int)options.GetValueOrDefault("octave", 5));
        foreach (var note in leaderNotes)
        {
            var chord = section.ChordAt(note.Bar, note.Tick);
            int pitch = note.Pitch;
            if (under)
            {
                pitch -= 3;
                while (!chord.Contains(pitch))
                    pitch--;
            }
            yield return note with
            {
                Part = part,
                Pitch = pitch + shift,
                Strength = note.Strength * 0.9,
            };
        }
    }

    /// <summary>
    /// Returns the notes of an accompaniment: whole chords for "x", "X" and "o", and single notes of the chord for "a"
    /// (the lowest) to "h". If the chord changes during a step, the new one is struck again.
    /// </summary>
    IEnumerable<Note> WriteHarmony(Row row)
    {
        foreach (var step in row.GetSteps(entry.Bars))
        {
            int from = (section.Bar + step.Bar) * Song.BarTicks + step.Tick;
            int end = from + step.Length;
            while (from < end)
            {
                int next = section
                    .Chords.Select(change => change.Bar * Song.BarTicks + change.Tick)
                    .FirstOrDefault(start => start > from, end);
                int until = Math.Min(next, end);
                var subStep = new Row.Step(
                    from / Song.BarTicks - section.Bar,
                    from % Song.BarTicks,
                    until - from,
                    step.Sign,
                    until - from
                );
                var voicing = GetVoicing(section.ChordAt(from / Song.BarTicks, from % Song.BarTicks));
                if (step.Sign[0] is >= 'a' and <= 'h')
                {
                    int index = step.Sign[0] - 'a';
                    int pitch = voicing[index % voicing.Length] + 12 * (index / voicing.Length);
                    yield return CreateNote(subStep, pitch, IsBeat(subStep) ? 0.78 : 0.66);
                }
                else
                    foreach (int pitch in voicing)
                        yield return CreateNote(subStep, pitch, GetStrength(row, step));
                from = until;
            }
        }
    }

    /// <summary>Returns the pitches of a chord, which stay the same as long as the chord does.</summary>
    int[] GetVoicing(Chord chord)
    {
        var (previousChord, previousPitches) = voicings.GetValueOrDefault(part);
        if (previousChord == chord)
            return previousPitches;
        int[] pitches = chord.GetVoicing(previousPitches ?? [], 12 * (octave + 1) + 6);
        voicings[part] = (chord, pitches);
        return pitches;
    }

    /// <summary>
    /// Returns the pitch at which the bass plays the lowest note of a chord. From G# to B, that is an octave lower, so
    /// that the bass stays low.
    /// </summary>
    int GetBassRoot(Chord chord) => 12 * (octave + 1) + chord.Bass - (chord.Bass > 7 ? 12 : 0);

    /// <summary>Returns the pitch of a bass note.</summary>
    int GetBassPitch(Row row, Row.Step step)
    {
        var chord = section.ChordAt(section.Bar + step.Bar, step.Tick);
        int number = BassSigns.IndexOf(step.Sign[0]) + 1;
        int root = GetBassRoot(chord);
        return number switch
        {
            1 => root,
            8 => root + 12,
            3 or 5 or 7 => GetPitchAbove(number / 2),
            10 => GetNextBassPitch(step) - 1, // "0" is a semitone below the next chord and leads into it.
            _ => throw score.CreateError(row.Line, step.Sign, "bass note. Use 1, 3, 5, 7, 8 or 0"),
        };

        // Returns the first pitch above the root that is the given note of the chord.
        int GetPitchAbove(int index)
        {
            int interval = index < chord.Intervals.Count ? chord.Intervals[index] : 12;
            return root + (chord.Root + interval - chord.Bass + 24) % 12 + (interval == 12 ? 12 : 0);
        }
    }

    /// <summary>
    /// Returns the bass pitch of the chord after a step. After the last chord the section begins again.
    /// </summary>
    int GetNextBassPitch(Row.Step step)
    {
        int tick = (section.Bar + step.Bar) * Song.BarTicks + step.Tick;
        var next = section
            .Chords.FirstOrDefault(change => change.Bar * Song.BarTicks + change.Tick > tick, section.Chords[0])
            .Chord;
        return GetBassRoot(next);
    }
}
