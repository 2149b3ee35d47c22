using Velmora.Content.Songs;

namespace Velmora.Content.Charts;

/// <summary>A pulse that is to be played, and how it would be played best.</summary>
sealed record Wish(Pulse Pulse, StrokeKind Kind, bool IsPair = false)
{
    public int Step => Pulse.Step;

    /// <summary>How long it is held: all pieces of a slide, one of the others.</summary>
    public IReadOnlyList<int> Lengths { get; init; } = [0];
}

/// <summary>Chooses what of a song is played: as much as a difficulty wants, the most missed first.</summary>
sealed class Choice(Song song, DraftRules rules, IReadOnlyList<int> lines)
{
    /// <summary>Sections are filled in pieces of so many bars, so that what is repeated is chosen alike.</summary>
    const int PhraseBars = 2;

    /// <summary>Tones of so many sixteenths are held.</summary>
    const int LongSteps = 6;

    const int InARow = 3;
    const double ManyPairs = 0.3, MostPairs = 0.6, BetweenPairs = 1.15;

    /// <summary>Players hear the beat before the first note comes, and their hands are free when the gear turns.</summary>
    const double FirstSecond = 2, BeforeSwing = 0.3;

    readonly double stepSeconds = 60 / song.Tempo / Chart.BeatSteps;

    /// <param name="density">1 plays what the difficulty asks for, in a section of middle strength.</param>
    public List<Wish> Make(List<Pulse> pulses, double density)
    {
        var swings = Enumerable.Range(1, song.Bars - 1).Where(IsTurn).Select(static bar => bar * Chart.BarSteps).ToHashSet();
        var here = new List<(Pulse Pulse, int Phrase)>();
        var left = new Dictionary<int, int>(); // how many notes each phrase still takes
        foreach (var pulse in pulses)
        {
            int bar = pulse.Step / Chart.BarSteps;
            if (pulse.Step % rules.Grid != 0 || bar == 0 || pulse.Step * stepSeconds < FirstSecond || IsQuiet(pulse.Step)) continue;
            int phrase = pulse.Section.Bar * PhraseBars + (bar - pulse.Section.Bar) / PhraseBars;
            left[phrase] = (int)Math.Round(rules.Rate * density * Strength(pulse.Section) * PhraseBars * Chart.BarSteps * stepSeconds);
            here.Add((pulse, phrase));
        }

        var chosen = new SortedDictionary<int, Pulse>();
        int reach = (int)Math.Ceiling(rules.Gap / stepSeconds - 0.01) - 1;
        foreach (int swing in swings) chosen[swing] = pulses.Find(pulse => pulse.Step == swing) ?? throw new InvalidDataException($"{song.Title}: nothing sounds where the lines turn, in bar {swing / Chart.BarSteps + 1}.");
        foreach (var (pulse, phrase) in here.OrderByDescending(static entry => entry.Pulse.Weight).ThenBy(static entry => entry.Pulse.Step))
        {
            if (left[phrase] == 0 || Enumerable.Range(pulse.Step - reach, 2 * reach + 1).Any(chosen.ContainsKey)) continue;
            chosen.Add(pulse.Step, pulse);
            left[phrase]--;
        }
        return Shape([.. chosen.Values], swings);
    }

    public bool IsQuiet(int step) => (step / Chart.BarSteps + 1) * Chart.BarSteps - step <= QuietAfter(step / Chart.BarSteps);

    /// <summary>Sixteenths of rest at the end of a bar: a breath before a loud section, and none so near a swing that the hands aren't free.</summary>
    double QuietAfter(int bar)
    {
        if (bar + 1 >= song.Bars) return 0;
        if (!DraftRules.IsLoud(SectionOf(bar)) && DraftRules.IsLoud(SectionOf(bar + 1))) return Chart.BeatSteps;
        return IsTurn(bar + 1) ? Math.Ceiling(BeforeSwing / stepSeconds) : 0;
    }

    bool IsTurn(int bar) => lines[bar] != lines[bar - 1];

    Section SectionOf(int bar) => song.Sections.Last(section => section.Bar <= bar);

    static double Strength(Section section) => section.Name switch
    {
        "intro" or "break" or "end" => 0.65,
        _ when DraftRules.IsLoud(section) => 1.25,
        "lift" or "rise" => 0.95,
        _ => 0.72,
    };

    List<Wish> Shape(List<Pulse> pulses, HashSet<int> swings)
    {
        var wishes = new List<Wish>();
        int heldUntil = 0, beside = 0, lastPhrase = -1, longs = 0;
        bool slides = false;
        foreach (var pulse in pulses)
        {
            int shown = lines[pulse.Step / Chart.BarSteps], phrase = pulse.Step / (PhraseBars * Chart.BarSteps);
            if (phrase != lastPhrase) (lastPhrase, longs) = (phrase, 0);
            if (swings.Contains(pulse.Step))
            {
                wishes.Add(new(pulse, StrokeKind.SwingLeft, IsPair: true));
                continue;
            }
            if (pulse.Step < heldUntil)
            {
                // A slide plays the tune itself; beside other long notes one hand is left.
                if (rules.OneAtATime || slides && pulse.Steps > 0 || (pulse.Step - beside) * stepSeconds < rules.HandGap * 1.4) continue;
                beside = pulse.Step;
                wishes.Add(new(pulse, StrokeKind.Tap));
                continue;
            }
            var wish = longs < rules.Longs || IsLongest(pulse) ? Long(pulse, longs == 0 ? shown : 2) : new(pulse, StrokeKind.Tap);
            wishes.Add(wish);
            if (wish.Kind == StrokeKind.Tap) continue;
            (heldUntil, beside, slides) = (pulse.Step + wish.Lengths.Sum() + 1, pulse.Step, wish.Kind == StrokeKind.Slide);
            longs++;
        }
        return LeaveRoom(MarkPairs(MarkFlicks(wishes)));
    }

    /// <summary>Tones that one would miss to hold: the longest, and those on which four bars end.</summary>
    static bool IsLongest(Pulse pulse) =>
        pulse.IsAccent && pulse.Steps >= ((pulse.Step / Chart.BarSteps - pulse.Section.Bar) % 4 == 3 ? 8 : 12);

    /// <summary>Two lines have nowhere to slide to.</summary>
    Wish Long(Pulse pulse, int lines)
    {
        if (rules.Slides && lines > 2 && Slide(pulse, lines) is { } slide) return slide;
        int length = HeldSteps(pulse);
        if (pulse.Steps < LongSteps || length < 3) return new(pulse, StrokeKind.Tap);
        return new(pulse, rules.Vibratos && pulse.Steps >= 2 * Chart.BeatSteps && pulse.IsAccent ? StrokeKind.Vibrato : StrokeKind.Hold) { Lengths = [length] };
    }

    /// <summary>A tone is let go a little before it ends, and before the gear turns.</summary>
    int HeldSteps(Pulse pulse) => Math.Min(pulse.Steps - 1, LastStepFor(pulse) - pulse.Step) / 2 * 2;

    int LastStepFor(Pulse pulse)
    {
        int end = pulse.Section.Bar + pulse.Section.Bars, bar = pulse.Step / Chart.BarSteps + 1;
        while (bar < end && !IsTurn(bar)) bar++;
        return bar * Chart.BarSteps - Chart.BeatSteps;
    }

    Wish? Slide(Pulse pulse, int lines)
    {
        var run = pulse.Run.Take(lines / 2).ToList();
        if (run.Count < 2 || run.SkipLast(1).Any(steps => steps * stepSeconds < 0.19) || run.Sum() < Chart.BeatSteps) return null;
        if (pulse.Step + run.Sum() > LastStepFor(pulse)) return null;
        run[^1] = run[^1] > Chart.BeatSteps ? run[^1] - 2 : 0;
        return new(pulse, StrokeKind.Slide) { Lengths = run };
    }

    /// <summary>Fills are flicked, then short accents and the last notes of a bar.</summary>
    List<Wish> MarkFlicks(List<Wish> wishes) => Mark(wishes, 0, _ => rules.Flicks, static wish => wish.Kind == StrokeKind.Tap,
        static wish => (wish.Pulse.IsFill ? 8 : 0) + (wish.Pulse.IsAccent ? 4 : 0) + wish.Step % Chart.BarSteps / 4.0, static wish => wish with { Kind = StrokeKind.FlickUp });

    /// <summary>Accents and beats are played with both hands, and where there are many of them also what lies between beats.</summary>
    List<Wish> MarkPairs(List<Wish> wishes) => Mark(wishes, BetweenPairs * rules.HandGap, section => Math.Min(MostPairs, rules.Pairs * (DraftRules.IsLoud(section) ? 1.5 : 0.4)), wish => wish.Kind is StrokeKind.Tap or StrokeKind.Hold && (wish.Pulse.IsAccent || wish.Step % (rules.Pairs > ManyPairs ? Chart.BeatSteps / 2 : Chart.BeatSteps) == 0),
        static wish => wish.Pulse.Weight + (wish.Pulse.IsAccent ? 4 : 0), static wish => wish with { IsPair = true });

    /// <summary>Both hands are free for what both play.</summary>
    List<Wish> LeaveRoom(List<Wish> wishes)
    {
        var pairs = wishes.Where(static wish => wish.IsPair).ToList();
        return [.. wishes.Where(wish => wish.IsPair || !pairs.Exists(pair => Math.Abs(pair.Step - wish.Step) * stepSeconds < rules.HandGap - 0.001))];
    }

    /// <summary>Changes a part of the wishes in each four bars: the highest in rank, and none within some seconds of another.</summary>
    List<Wish> Mark(List<Wish> wishes, double apart, Func<Section, double> partOf, Func<Wish, bool> mayBe, Func<Wish, double> rank, Func<Wish, Wish> mark)
    {
        var marked = new HashSet<int>();
        foreach (var phrase in wishes.GroupBy(static wish => (wish.Pulse.Section, (wish.Step / Chart.BarSteps - wish.Pulse.Section.Bar) / (2 * PhraseBars))))
        {
            int left = (int)Math.Round(partOf(phrase.Key.Section) * phrase.Count());
            foreach (var wish in phrase.Where(mayBe).OrderByDescending(rank).ThenBy(static wish => wish.Step))
                if (left > 0 && !marked.Any(step => Math.Abs(step - wish.Step) * stepSeconds < apart) && (apart == 0 || NeighboursOf(wish.Step, -1) + NeighboursOf(wish.Step, 1) < InARow) && marked.Add(wish.Step)) left--;
        }
        return [.. wishes.Select(wish => marked.Contains(wish.Step) ? mark(wish) : wish)];

        int NeighboursOf(int step, int way)
        {
            int count = 0;
            while (marked.Contains(step += way * Chart.BeatSteps / 2)) count++;
            return count;
        }
    }
}
