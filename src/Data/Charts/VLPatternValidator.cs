namespace Velmora.Data.Charts;

/// <summary>
/// Checks a chart for notes that the game cannot judge and for passages that no player can hit. Reports each problem as
/// a message.
/// </summary>
public sealed partial class VLPatternValidator(MasterScore score, Action<string> onFailAction)
{
    /// <summary>The first and last track of each side, and the label that stands for the side in messages.</summary>
    static readonly (int First, int Last, int Label)[] twoLanes = [(0, 2, 999), (3, 5, 345)];
    static readonly (int First, int Last, int Label)[] sixLanes = [(6, 8, 678), (9, 11, 91011)];
    static readonly (int First, int Last, int Label)[] fourLanes = [(12, 13, 1213), (14, 15, 1415)];

    /// <summary>Runs all checks and returns whether the chart passed them.</summary>
    public static bool Validate(MasterScore score, Action<string> onFailAction)
    {
        bool isValid = true;
        var validator = new VLPatternValidator(
            score,
            message =>
            {
                isValid = false;
                onFailAction(message);
            }
        );
        validator.CheckNotes();
        validator.CheckBeginningAndEnd();
        validator.CheckPlayable();
        return isValid;
    }

    /// <summary>Checks the attributes and positions of all notes.</summary>
    public void CheckNotes()
    {
        CheckTwoLineNotCenter();
        CheckSixLineNotCenter();
        CheckFourLineNotInside();
        CheckTwoLineLinkedNotes();
        CheckFourLineLinkedNotes();
        CheckSixLineLinkedNotes();
        CheckSameTickNote();
    }

    public static bool IsSlideHeadNote(Event note) => note is { Type: EventType.Note, Data.Attr: 1 or 3 or 5 or 7 };

    public static bool IsSlideTailNote(Event note) => note is { Type: EventType.Note, Data.Attr: 2 or 4 or 6 or 8 };

    public static bool IsFlickNote(Event note) => note is { Type: EventType.Note, Data.Attr: > 9 };

    public static bool IsSuperFlickNote(Event note) =>
        note is { Type: EventType.Note, Data.Attr: (>= 20 and <= 29) or (>= 40 and <= 49) or (>= 60 and <= 79) };

    /// <summary>
    /// Whether a note repeats a swing for players who have missed it. It lies on the lanes that they still have. Others
    /// don't see it, so it doesn't count as a note of the chart.
    /// </summary>
    public static bool IsRepeatedSwing(Event note) =>
        IsSuperFlickNote(note) && note.Data.Vel == ScoreDefine.RepeatedSwingVelocity;

    /// <summary>With two lanes, only the later notes of a slide may lie outside the middle lane of a side.</summary>
    public void CheckTwoLineNotCenter() =>
        Check(nameof(CheckTwoLineNotCenter), [0, 2, 3, 5], static note => !IsSlideTailNote(note));

    /// <summary>With six lanes, swings must lie in the middle lane of a side.</summary>
    public void CheckSixLineNotCenter() => Check(nameof(CheckSixLineNotCenter), [6, 8, 9, 11], IsSuperFlickNote);

    /// <summary>With four lanes, swings must lie in one of the two inner lanes.</summary>
    public void CheckFourLineNotInside() => Check(nameof(CheckFourLineNotInside), [12, 15], IsSuperFlickNote);

    public void CheckTwoLineLinkedNotes() => CheckLinkedNotes(nameof(CheckTwoLineLinkedNotes), twoLanes);

    public void CheckFourLineLinkedNotes() => CheckLinkedNotes(nameof(CheckFourLineLinkedNotes), fourLanes);

    public void CheckSixLineLinkedNotes() => CheckLinkedNotes(nameof(CheckSixLineLinkedNotes), sixLanes);

    /// <summary>A track may have only one note at a time.</summary>
    public void CheckSameTickNote()
    {
        foreach (var (index, track) in score.Tracks)
        {
            var ticks = new HashSet<int>();
            foreach (var note in GetNotes(track))
                if (!ticks.Add(note.Tick))
                    Fail(nameof(CheckSameTickNote), index, note);
        }
    }

    void Check(string name, int[] tracks, Func<Event, bool> isWrong)
    {
        foreach (int index in tracks)
            if (score.Tracks.TryGetValue(index, out var track))
                foreach (var note in GetNotes(track))
                    if (isWrong(note))
                        Fail(name, index, note);
    }

    void CheckLinkedNotes(string name, (int First, int Last, int Label)[] sets)
    {
        foreach (var (first, last, label) in sets)
        {
            var notes = score
                .Tracks.Where(entry => entry.Key >= first && entry.Key <= last)
                .SelectMany(static entry => GetNotes(entry.Value))
                .OrderBy(static note => note.Tick)
                .ThenBy(static note => !IsSlideTailNote(note))
                .ToList();
            CheckLinkedNotes(name, label, notes);
        }
    }

    /// <summary>
    /// Checks the slides of one side. Each must start with a head, and the attribute of its other notes must be the
    /// head's attribute plus one.
    /// </summary>
    void CheckLinkedNotes(string name, int label, List<Event> notes)
    {
        Event? head = null;
        int end = 0;
        for (int i = 0; i < notes.Count; i++)
        {
            var note = notes[i];
            if (!IsSlideTailNote(note))
            {
                head = IsSlideHeadNote(note) ? note : null;
                end = note.Tick + note.Data.Dur;
                continue;
            }
            if (head == null || note.Tick > end)
            {
                // Of notes with the same tick, the head of a slide is sorted last.
                bool hasHead = i + 1 < notes.Count && notes[i + 1].Tick == note.Tick && IsSlideHeadNote(notes[i + 1]);
                if (!hasHead)
                {
                    Fail(name + " - No linked starting note", label, note);
                    continue;
                }
                head = notes[++i];
            }
            if (note.Data.Attr != head.Data.Attr + 1)
                Fail(name + " - Invalid link group idx", label, note);
            end = note.Tick + note.Data.Dur;
        }
    }

    static IEnumerable<Event> GetNotes(Track track) =>
        track.Events.Where(static chartEvent => chartEvent.Type == EventType.Note);

    void Fail(string check, int track, Event note) =>
        onFailAction($"{check}: Track {track} / Note {note.Tick} (Measure {note.Tick / score.TicksPerMeasure})");
}
