namespace Velmora.Content.Songs;

/// <summary>Writes the notes of one part in one section.</summary>
sealed class PartWriter(
    Score score,
    Score.SectionLine line,
    Section section,
    Part part,
    int octave,
    Dictionary<Part, (Chord Chord, int[] Notes)> voices,
    List<Note> notes
)
{
    // Semitones above the root for a bass step: the fifth for a "5", whatever the chord calls its third for a "3".
    const string BassSteps = "1234567890";

    public IEnumerable<Note> Write(Row row) =>
        part.Role switch
        {
            PartRole.Melody or PartRole.Answer or PartRole.Double => row.Text.Split(' ') switch
            {
                ["under", var other] => Follow(row, other, under: true),
                ["with", var other] => Follow(row, other, under: false),
                _ => row.Steps(line.Bars).SelectMany(step => Tune(row, step)),
            },
            PartRole.Harmony => Harmony(row),
            PartRole.Bass => row.Steps(line.Bars)
                .Select(step => New(step, Bass(row, step), step.Tick % 48 == 0 ? 0.8 : 0.7)),
            _ => row.Steps(line.Bars)
                .Select(step => New(step, 0, Strength(row, step) + (step.Tick % 48 == 0 ? 0.05 : 0))),
        };

    Note New(Row.Step step, int pitch, double strength) =>
        new(part, section, section.Bar + step.Bar, step.Tick, step.Length, pitch, Math.Clamp(strength, 0.05, 1));

    double Strength(Row row, Row.Step step) =>
        step.Sign switch
        {
            "x" => 0.72,
            "X" => 0.95,
            "o" => 0.38,
            _ => throw score.Wrong(row.Line, step.Sign, "stroke: x, X or o"),
        };

    /// <summary>A step of a tune. "5_6" shares its own time among several notes; the last one is held on.</summary>
    IEnumerable<Note> Tune(Row row, Row.Step step)
    {
        var parts = step.Sign.Split('_');
        int each = step.Own / parts.Length;
        for (int i = 0; i < parts.Length; i++)
        {
            var piece = step with
            {
                Tick = step.Tick + i * each,
                Length = i < parts.Length - 1 ? each : step.Length - i * each,
            };
            bool loud = parts[i].EndsWith('!');
            bool soft = parts[i].EndsWith('?');
            double strength =
                (
                    loud ? 0.95
                    : soft ? 0.5
                    : 0.74
                )
                + (
                    piece.Tick % 96 == 0 ? 0.05
                    : piece.Tick % 48 == 0 ? 0.02
                    : 0
                );
            yield return New(piece, Degree(row, parts[i].TrimEnd('!', '?')), strength);
        }
    }

    int Degree(Row row, string sign)
    {
        var digits = sign.TrimStart('#', 'b');
        int bend =
            sign.Length == digits.Length ? 0
            : sign[0] == '#' ? 1
            : -1;
        int low = digits.Count(c => c == ',');
        int high = digits.Count(c => c == '\'');
        if (!int.TryParse(digits.TrimEnd(',', '\''), out int degree))
            throw score.Wrong(row.Line, sign, "degree of the scale");
        // The first degree lies between G and F#, so that a singer stays in reach whatever the key.
        int root = line.Key.Root - (line.Key.Root > 6 ? 12 : 0);
        return 12 * (octave + 1 + high - low) + root + line.Key.Semitones(degree) + bend + line.Up;
    }

    /// <summary>
    /// A second voice: the notes of another part, or the nearest chord note at least a third under them.
    /// </summary>
    IEnumerable<Note> Follow(Row row, string other, bool under)
    {
        var leader = notes.Where(n => n.Part.Name == other && n.Section == section).ToList();
        if (leader.Count == 0)
            throw score.Wrong(row.Line, other, "tune written above");
        int shift =
            12 * (octave - (int)score.Parts.Find(p => p.Part.Name == other)!.Options.GetValueOrDefault("octave", 5));
        foreach (var note in leader)
        {
            var chord = section.ChordAt(note.Bar, note.Tick);
            int pitch = note.Pitch;
            if (under)
                for (pitch -= 3; !chord.Has(pitch); )
                    pitch--;
            yield return note with
            {
                Part = part,
                Pitch = pitch + shift,
                Strength = note.Strength * 0.9,
            };
        }
    }

    /// <summary>
    /// Whole chords for "x", single notes of them for "a" (the lowest) to "h". What is held when the chord changes is
    /// struck again.
    /// </summary>
    IEnumerable<Note> Harmony(Row row)
    {
        foreach (var step in row.Steps(line.Bars))
        {
            int from = (section.Bar + step.Bar) * Song.BarTicks + step.Tick;
            int end = from + step.Length;
            while (from < end)
            {
                int next = section
                    .Chords.Select(c => c.Bar * Song.BarTicks + c.Tick)
                    .FirstOrDefault(start => start > from, end);
                int until = Math.Min(next, end);
                var piece = new Row.Step(
                    from / Song.BarTicks - section.Bar,
                    from % Song.BarTicks,
                    until - from,
                    step.Sign,
                    until - from
                );
                var voicing = Voicing(section.ChordAt(from / Song.BarTicks, from % Song.BarTicks));
                if (step.Sign[0] is >= 'a' and <= 'h')
                {
                    int tone = step.Sign[0] - 'a';
                    yield return New(
                        piece,
                        voicing[tone % voicing.Length] + 12 * (tone / voicing.Length),
                        piece.Tick % 48 == 0 ? 0.78 : 0.66
                    );
                }
                else
                    foreach (int pitch in voicing)
                        yield return New(piece, pitch, Strength(row, step));
                from = until;
            }
        }
    }

    int[] Voicing(Chord chord)
    {
        var (before, played) = voices.GetValueOrDefault(part);
        if (before != chord)
            voices[part] = (chord, played = chord.Voice(played ?? [], 12 * (octave + 1) + 6));
        return played;
    }

    int Bass(Row row, Row.Step step)
    {
        var chord = section.ChordAt(section.Bar + step.Bar, step.Tick);
        int number = BassSteps.IndexOf(step.Sign[0]) + 1;
        int root = 12 * (octave + 1) + chord.Bass - (chord.Bass > 7 ? 12 : 0); // from G# on an octave lower, or it would growl no more
        return number switch
        {
            1 => root,
            8 => root + 12,
            3 or 5 or 7 => Above(number / 2),
            10 => Next(step) - 1, // "0" leads into the next chord from a semitone below
            _ => throw score.Wrong(row.Line, step.Sign, "bass note: 1, 3, 5, 7, 8 or 0"),
        };

        int Above(int nth)
        {
            int above = nth < chord.Steps.Count ? chord.Steps[nth] : 12;
            return root + (chord.Root + above - chord.Bass + 24) % 12 + (above == 12 ? 12 : 0);
        }
    }

    int Next(Row.Step step)
    {
        int now = (section.Bar + step.Bar) * Song.BarTicks + step.Tick;
        var next = section.Chords.FirstOrDefault(c => c.Bar * Song.BarTicks + c.Tick > now, section.Chords[0]).Chord;
        return 12 * (octave + 1) + next.Bass - (next.Bass > 7 ? 12 : 0);
    }
}
