namespace Velmora.Content.Songs;

/// <summary>A chord. Its root and bass are semitones above C, from 0 (C) to 11 (B).</summary>
/// <param name="Intervals">Semitones of the chord's notes above the root, which is the first one.</param>
/// <param name="Bass">The lowest note, which is the root unless the name has another one: "G/B".</param>
public sealed record Chord(int Root, IReadOnlyList<int> Intervals, int Bass)
{
    /// <summary>The names of the white keys, each at its distance from C in semitones.</summary>
    const string NoteLetters = "C D EF G A B";

    /// <summary>The intervals of each kind of chord, by the ending of the chord's name.</summary>
    static readonly Dictionary<string, int[]> intervalsByName = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["5"] = [0, 7],
        ["dim"] = [0, 3, 6],
        ["aug"] = [0, 4, 8],
        ["sus2"] = [0, 2, 7],
        ["sus4"] = [0, 5, 7],
        ["add9"] = [0, 4, 7, 14],
        ["madd9"] = [0, 3, 7, 14],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["69"] = [0, 4, 7, 9, 14],
        ["7"] = [0, 4, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["m7"] = [0, 3, 7, 10],
        ["7sus4"] = [0, 5, 7, 10],
        ["m7b5"] = [0, 3, 6, 10],
        ["dim7"] = [0, 3, 6, 9],
        ["7b9"] = [0, 4, 7, 10, 13],
        ["7#5"] = [0, 4, 8, 10],
        ["9"] = [0, 4, 7, 10, 14],
        ["maj9"] = [0, 4, 7, 11, 14],
        ["m9"] = [0, 3, 7, 10, 14],
        ["9sus4"] = [0, 5, 7, 10, 14],
        ["m11"] = [0, 3, 7, 10, 17],
    };

    /// <summary>Parses a chord such as "Am7", "Bbmaj9" or "G/B". Returns null if the name is invalid.</summary>
    public static Chord? Parse(string name)
    {
        int slash = name.IndexOf('/');
        var chordName = slash < 0 ? name : name[..slash];
        if (
            ParseNote(chordName, out int length) is not { } root
            || !intervalsByName.TryGetValue(chordName[length..], out var intervals)
        )
            return null;
        if (slash < 0)
            return new(root, intervals, root);
        return ParseNote(name[(slash + 1)..], out length) is { } bass && slash + 1 + length == name.Length
            ? new(root, intervals, bass)
            : null;
    }

    /// <summary>
    /// Parses the note at the start of a text, such as "F#" or "Bb". Returns semitones above C, or null if there is no
    /// note.
    /// </summary>
    /// <param name="length">Number of characters that belong to the note.</param>
    public static int? ParseNote(string name, out int length)
    {
        length = 1;
        int note = name == "" || name[0] == ' ' ? -1 : NoteLetters.IndexOf(char.ToUpperInvariant(name[0]));
        if (note < 0)
            return null;
        while (length < name.Length && name[length] is '#' or 'b')
        {
            note += name[length] == '#' ? 1 : -1;
            length++;
        }
        return (note + 12) % 12;
    }

    /// <summary>Returns the chord transposed by a number of semitones.</summary>
    public Chord Transpose(int semitones) =>
        semitones == 0 ? this : new((Root + semitones + 12) % 12, Intervals, (Bass + semitones + 12) % 12);

    /// <summary>Whether a pitch belongs to the chord, in any octave.</summary>
    public bool Contains(int pitch) =>
        Intervals.Any(interval => (Root + interval - pitch) % 12 == 0) || (Bass - pitch) % 12 == 0;

    /// <summary>
    /// Returns the pitches with which to play the chord, from low to high. They are as close as possible to each other,
    /// to those of the previous chord and to a preferred pitch.
    /// </summary>
    /// <param name="previous">Pitches of the previous chord; empty for the first one.</param>
    /// <param name="preferredPitch">The preferred average pitch.</param>
    public int[] GetVoicing(IReadOnlyList<int> previous, int preferredPitch)
    {
        // A chord of five notes would be too dense, so leave out the root, which the bass plays.
        int[] notes =
        [
            .. Intervals
                .Skip(Intervals.Count > 4 ? 1 : 0)
                .Select(interval => (Root + interval) % 12)
                .Distinct()
                .Order(),
        ];
        int[]? best = null;
        double minCost = double.MaxValue;
        for (int lowest = preferredPitch - 14; lowest <= preferredPitch + 2; lowest++)
        {
            if (!notes.Contains(lowest % 12))
                continue;
            int[] voicing = [.. notes.Select(note => lowest + (note - lowest % 12 + 12) % 12).Order()];
            double cost = Math.Abs(voicing.Average() - preferredPitch) * 0.6;
            if (previous.Count > 0)
                cost += Distance(voicing, previous) + Distance(previous, voicing);
            if (cost >= minCost)
                continue;
            best = voicing;
            minCost = cost;
        }
        return best!;

        // Returns the sum of the distances from each pitch to the nearest one of the other chord.
        static int Distance(IReadOnlyList<int> pitches, IReadOnlyList<int> others) =>
            pitches.Sum(pitch => others.Min(other => Math.Abs(other - pitch)));
    }
}
