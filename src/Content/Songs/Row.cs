namespace Velmora.Content.Songs;

/// <summary>
/// A row of a score: what one part plays in a section. The bars are repeated until the section ends.
/// </summary>
/// <param name="Line">Number of the row's line in the score.</param>
/// <param name="Text">The bars as they were written.</param>
/// <param name="Bars">The signs of the steps in each bar.</param>
/// <param name="Fill">Bars that replace the last ones of the section.</param>
sealed record Row(int Line, string Text, List<string[]> Bars, List<string[]> Fill)
{
    /// <summary>A step that is played.</summary>
    /// <param name="Bar">Bar within the section, counted from 0.</param>
    /// <param name="Tick">Start of the step within its bar.</param>
    /// <param name="Length">Length in ticks, including the "-" signs that prolong the step.</param>
    /// <param name="OwnLength">Length in ticks without them.</param>
    public readonly record struct Step(int Bar, int Tick, int Length, string Sign, int OwnLength);

    /// <summary>Parses the bars of a row.</summary>
    /// <param name="hasWords">
    /// Whether the steps are words and the bars are separated by "|", as in melodies and chords. Otherwise each step is
    /// a letter, and spaces separate the bars.
    /// </param>
    public static Row Parse(int line, string text, bool hasWords)
    {
        var halves = text.Split(" fill ", 2);
        return new(line, text.Trim(), Split(halves[0]), halves.Length > 1 ? Split(halves[1]) : []);

        List<string[]> Split(string bars)
        {
            if (!hasWords)
                return [.. bars.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(SplitLetters)];
            var options = StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries;
            return [.. bars.Split('|', options).Select(SplitWords)];
        }

        static string[] SplitWords(string bar) => bar.Split(' ', StringSplitOptions.RemoveEmptyEntries);

        static string[] SplitLetters(string bar) => [.. bar.Select(letter => letter.ToString())];
    }

    /// <summary>Returns the row continued with the bars of another one, and with its fill.</summary>
    public Row Append(Row other) => this with { Bars = [.. Bars, .. other.Bars], Fill = other.Fill };

    /// <summary>
    /// Returns the steps that are played in a section. "-" prolongs the step before it, and "." is a rest.
    /// </summary>
    /// <param name="barCount">Length of the section.</param>
    public IEnumerable<Step> GetSteps(int barCount)
    {
        Step? last = null;
        for (int bar = 0; bar < barCount; bar++)
        {
            int fromEnd = barCount - bar;
            var signs = fromEnd <= Fill.Count ? Fill[^fromEnd] : Bars[bar % Bars.Count];
            for (int i = 0; i < signs.Length; i++)
            {
                int tick = i * Song.BarTicks / signs.Length;
                int length = (i + 1) * Song.BarTicks / signs.Length - tick;
                if (signs[i] == "-")
                {
                    last = last is { } prolonged ? prolonged with { Length = prolonged.Length + length } : null;
                    continue;
                }
                if (last is { } finished)
                    yield return finished;
                last = signs[i] == "." ? null : new(bar, tick, length, signs[i], length);
            }
        }
        if (last is { } end)
            yield return end;
    }
}
