namespace Velmora.Content.Songs;

/// <summary>
/// What one part does in a section: bars of steps that are repeated until the section ends. The fill, if any, takes the
/// place of the last bars.
/// </summary>
sealed record Row(int Line, string Text, List<string[]> Bars, List<string[]> Fill)
{
    /// <summary>One step with a sign, and how long it lasts: its own time and that of the "-" behind it.</summary>
    public readonly record struct Step(int Bar, int Tick, int Length, string Sign, int OwnLength);

    /// <summary>
    /// Reads bars. Melodies and chords have words in bars parted by "|"; steps have a letter each, and a bar is a group
    /// of letters.
    /// </summary>
    public static Row Parse(int line, string text, bool hasWords)
    {
        var halves = text.Split(" fill ", 2);
        return new(line, text.Trim(), Split(halves[0]), halves.Length > 1 ? Split(halves[1]) : []);

        List<string[]> Split(string bars) =>
            hasWords
                ?
                [
                    .. bars.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
                        .Select(bar => bar.Split(' ', StringSplitOptions.RemoveEmptyEntries)),
                ]
                :
                [
                    .. bars.Split(' ', StringSplitOptions.RemoveEmptyEntries)
                        .Select(bar => bar.Select(letter => letter.ToString()).ToArray()),
                ];
    }

    public Row Append(Row other) => this with { Bars = [.. Bars, .. other.Bars], Fill = other.Fill };

    /// <summary>The steps of a section of so many bars. "-" makes the step before it longer, "." is a rest.</summary>
    public IEnumerable<Step> GetSteps(int bars)
    {
        Step? last = null;
        for (int bar = 0; bar < bars; bar++)
        {
            int fromEnd = bars - bar;
            var signs = fromEnd <= Fill.Count ? Fill[^fromEnd] : Bars[bar % Bars.Count];
            for (int i = 0; i < signs.Length; i++)
            {
                int tick = i * Song.BarTicks / signs.Length;
                int length = (i + 1) * Song.BarTicks / signs.Length - tick;
                if (signs[i] == "-")
                {
                    last = last is { } longer ? longer with { Length = longer.Length + length } : null;
                    continue;
                }
                if (last is { } done)
                    yield return done;
                last = signs[i] == "." ? null : new(bar, tick, length, signs[i], length);
            }
        }
        if (last is { } end)
            yield return end;
    }
}
