namespace Velmora.Content.Charts;

/// <summary>
/// Says how the chosen pulses are played: long tones are held, falling and rising ones slide, fills are flicked,
/// accents take both hands.
/// </summary>
sealed class Shaper(Songs.Song song, DraftRules rules, IReadOnlyList<int> lines, Choice choice)
{
    /// <summary>Tones of so many sixteenths are held, and accents of so many shaken.</summary>
    const int HeldSteps = 6;
    const int ShakenSteps = 8;

    /// <summary>Seconds on each lane of a slide, at least.</summary>
    const double PieceSeconds = 0.19;

    /// <summary>The hand beside a hold plays everything alone: it gets so much more time.</summary>
    const double Alone = 1.4;

    // Notes for both hands: the most there are of all notes, how many follow each other, how much time they want, and
    // from which part on they also lie between beats.
    const double MostPairs = 0.6;
    const double BetweenPairs = 1.15;
    const double ManyPairs = 0.3;
    const int PairsInARow = 3;

    readonly double stepSeconds = 60 / song.Tempo / Chart.BeatSteps;

    public List<Wish> Shape(List<Pulse> pulses)
    {
        var wishes = new List<Wish>();
        int phrase = -1;
        int longs = 0;
        int beside = 0;
        Wish? held = null;
        foreach (var pulse in pulses)
        {
            if (pulse.Bar / Choice.PhraseBars != phrase)
                (phrase, longs) = (pulse.Bar / Choice.PhraseBars, 0);
            if (pulse.Step % Chart.BarSteps == 0 && choice.IsTurn(pulse.Bar))
            {
                wishes.Add(new(pulse, StrokeKind.SwingLeft, IsPair: true));
            }
            else if (held != null && pulse.Step <= held.Step + held.Lengths.Sum())
            {
                // A slide plays the tune itself.
                if (
                    rules.OneAtATime
                    || held.Kind == StrokeKind.Slide && pulse.Steps > 0
                    || (pulse.Step - beside) * stepSeconds < rules.HandGap * Alone
                )
                    continue;
                beside = pulse.Step;
                wishes.Add(new(pulse, StrokeKind.Tap));
            }
            else
            {
                var wish =
                    longs < rules.Longs || IsLongest(pulse)
                        ? Long(pulse, maySlide: longs == 0)
                        : new(pulse, StrokeKind.Tap);
                wishes.Add(wish);
                if (wish.Kind == StrokeKind.Tap)
                    continue;
                (held, beside) = (wish, pulse.Step);
                longs++;
            }
        }
        return LeaveRoom(MarkPairs(MarkFlicks(ShakeSome(wishes))));
    }

    /// <summary>Tones that one would miss to hold: the longest, and those on which four bars end.</summary>
    static bool IsLongest(Pulse pulse) =>
        pulse.IsAccent && pulse.Steps >= ((pulse.Bar - pulse.Section.Bar) % 4 == 3 ? 8 : 12);

    Wish Long(Pulse pulse, bool maySlide)
    {
        if (maySlide && rules.Slides && Slide(pulse) is { } slide)
            return slide;
        // It is let go a little before the tone ends.
        int length = Math.Min(pulse.Steps - 1, LastStepFor(pulse) - pulse.Step) / 2 * 2;
        if (pulse.Steps < HeldSteps || length < 3)
            return new(pulse, StrokeKind.Tap);
        return new(
            pulse,
            rules.Vibratos && pulse.Steps >= ShakenSteps && pulse.IsAccent ? StrokeKind.Vibrato : StrokeKind.Hold
        )
        {
            Lengths = [length],
        };
    }

    /// <summary>In a song whose long accents all slide, the longest tones are shaken.</summary>
    List<Wish> ShakeSome(List<Wish> wishes)
    {
        if (!rules.Vibratos || wishes.Exists(static wish => wish.Kind == StrokeKind.Vibrato))
            return wishes;
        int longest = wishes
            .Where(static wish => wish.Kind == StrokeKind.Hold)
            .Select(static wish => wish.Lengths[0])
            .DefaultIfEmpty()
            .Max();
        return
        [
            .. wishes.Select(wish =>
                wish.Kind == StrokeKind.Hold && wish.Lengths[0] == longest
                    ? wish with
                    {
                        Kind = StrokeKind.Vibrato,
                    }
                    : wish
            ),
        ];
    }

    /// <summary>Two lines have nowhere to slide to, four have two lanes for a hand.</summary>
    Wish? Slide(Pulse pulse)
    {
        int lanes = lines[pulse.Bar] / 2;
        var run = pulse.Run.Take(lanes).ToList();
        if (
            run.Count < 2
            || run.SkipLast(1).Any(steps => steps * stepSeconds < PieceSeconds)
            || run.Sum() < Chart.BeatSteps
            || pulse.Step + run.Sum() > LastStepFor(pulse)
        )
            return null;
        run[^1] = run[^1] > Chart.BeatSteps ? run[^1] - 2 : 0;
        return new(pulse, StrokeKind.Slide) { Lengths = run };
    }

    /// <summary>A beat before the section ends or the gear turns.</summary>
    int LastStepFor(Pulse pulse)
    {
        int end = pulse.Section.Bar + pulse.Section.Bars;
        int bar = pulse.Bar + 1;
        while (bar < end && !choice.IsTurn(bar))
            bar++;
        return bar * Chart.BarSteps - Chart.BeatSteps;
    }

    /// <summary>Fills are flicked, then short accents and the last notes of a bar.</summary>
    List<Wish> MarkFlicks(List<Wish> wishes)
    {
        var flicks = Best(
            wishes.Where(static wish => wish.Kind == StrokeKind.Tap),
            wishes,
            _ => rules.Flicks,
            static wish =>
                (wish.Pulse.IsFill ? 8 : 0) + (wish.Pulse.IsAccent ? 4 : 0) + wish.Step % Chart.BarSteps / 4.0,
            static (_, _) => true
        );
        return [.. wishes.Select(wish => flicks.Contains(wish.Step) ? wish with { Kind = StrokeKind.FlickUp } : wish)];
    }

    /// <summary>Accents and beats are played with both hands, in loud sections more of them.</summary>
    List<Wish> MarkPairs(List<Wish> wishes)
    {
        int grid = rules.Pairs > ManyPairs ? Chart.BeatSteps / 2 : Chart.BeatSteps;
        var pairs = Best(
            wishes.Where(wish =>
                wish.Kind is StrokeKind.Tap or StrokeKind.Hold && (wish.Pulse.IsAccent || wish.Step % grid == 0)
            ),
            wishes,
            section => Math.Min(MostPairs, rules.Pairs * (DraftRules.IsLoud(section) ? 1.5 : 0.4)),
            static wish => wish.Pulse.Weight + (wish.Pulse.IsAccent ? 4 : 0),
            (wish, pairs) =>
                !pairs.Any(step => Math.Abs(step - wish.Step) * stepSeconds < BetweenPairs * rules.HandGap)
                && Row(pairs, wish.Step, -1) + Row(pairs, wish.Step, 1) < PairsInARow
        );
        return [.. wishes.Select(wish => pairs.Contains(wish.Step) ? wish with { IsPair = true } : wish)];

        static int Row(HashSet<int> pairs, int step, int way)
        {
            int count = 0;
            while (pairs.Contains(step += way * Chart.BeatSteps / 2))
                count++;
            return count;
        }
    }

    /// <summary>The steps of the best wishes in each four bars, up to a part of all.</summary>
    static HashSet<int> Best(
        IEnumerable<Wish> some,
        List<Wish> all,
        Func<Songs.Section, double> partOf,
        Func<Wish, double> rank,
        Func<Wish, HashSet<int>, bool> fits
    )
    {
        var best = new HashSet<int>();
        var counts = all.CountBy(PhraseOf).ToDictionary();
        foreach (var phrase in some.GroupBy(PhraseOf))
        {
            int left = (int)Math.Round(partOf(phrase.Key.Section) * counts[phrase.Key]);
            foreach (var wish in phrase.OrderByDescending(rank).ThenBy(static wish => wish.Step))
                if (left > 0 && fits(wish, best) && best.Add(wish.Step))
                    left--;
        }
        return best;

        static (Songs.Section Section, int Phrase) PhraseOf(Wish wish) =>
            (wish.Pulse.Section, (wish.Pulse.Bar - wish.Pulse.Section.Bar) / 4);
    }

    /// <summary>Both hands are free for what both play.</summary>
    List<Wish> LeaveRoom(List<Wish> wishes)
    {
        var pairs = wishes.Where(static wish => wish.IsPair).ToList();
        return
        [
            .. wishes.Where(wish =>
                wish.IsPair
                || !pairs.Exists(pair => Math.Abs(pair.Step - wish.Step) * stepSeconds < rules.HandGap - 0.001)
            ),
        ];
    }
}
