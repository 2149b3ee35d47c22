using Orrik.Foundation;
using Velmora.Data.Charts;
using static Velmora.VLDefine;
using static Velmora.VLScoreEvent;

namespace Velmora;

// The notes of the chart: prepared at each reset, and removed when they are over.
partial class VLScorePlayer
{
    /// <summary>The first and the last track of each set of lanes.</summary>
    static readonly (uint First, uint Last)[] laneSets = [(0, 2), (3, 5), (6, 8), (9, 11), (12, 13), (14, 15)];

    readonly List<VLScoreEvent> noteEvents = new(ScoreDefine.EVENT_MAX_NUM);
    readonly List<VLScoreEvent> laneSetNotes = [];

    // Notes that are not over yet, the earliest first.
    readonly CachedList<VLScoreEvent> playNotes = new(ScoreDefine.EVENT_MAX_NUM);
    VLScoreEvent? finalNote;
    bool isFinalNoteReported;

    /// <summary>Number of lanes with which the chart begins: 2, 4 or 6.</summary>
    public byte StartLineNum { get; private set; }

    /// <summary>The notes to draw, the earliest first.</summary>
    public List<VLScoreEvent> ViewNotes { get; } = new(ScoreDefine.EVENT_MAX_NUM);

    /// <summary>Tick of the last note, or of the end of the chart if it has no notes.</summary>
    public uint FinalNoteTick => FindFinalNote()?.Tick ?? Score.EndTick;

    /// <summary>
    /// Returns the note that ends last, or null if the chart has none. Notes on lanes that the gear doesn't show now
    /// are included, because a side may still change its lanes.
    /// </summary>
    public VLScoreEvent? FindFinalNote() => finalNote;

    /// <summary>Returns the next note on the same track that is not over yet, or null.</summary>
    public VLScoreEvent? FindNextNoteInTrack(VLScoreEvent note)
    {
        var node = playNotes.First;
        while (node != null && node.Value != note)
            node = node.Next;
        for (node = node?.Next; node != null; node = node.Next)
            if (node.Value.TrackIdx == note.TrackIdx)
                return node.Value;
        return null;
    }

    /// <summary>
    /// Removes the finished notes of all slides with the given <see cref="VLScoreEvent.LinePairIndex"/>.
    /// </summary>
    public void RemoveInactiveNotes(int linePairIndex)
    {
        for (var node = playNotes.First; node != null; )
        {
            var note = node.Value;
            var next = node.Next;
            if (note.IsInactive && note.LinePairIndex == linePairIndex && ViewNotes.Remove(note))
                playNotes.Remove(node);
            node = next;
        }
    }

    void PrepareNotes()
    {
        noteEvents.Clear();
        playNotes.Clear();
        ViewNotes.Clear();
        if (FindStartLine() is { } start)
            StartLineNum = start.Attribute;
        foreach (var scoreEvent in Score.Events)
        {
            if (
                scoreEvent.Type != EventType.Note
                || !IsPlayTrack(scoreEvent.TrackIdx)
                || scoreEvent is not VLScoreEvent note
            )
                continue;
            note.Prepare();
            noteEvents.Add(note);
        }
        foreach (var (first, last) in laneSets)
            LinkSlides(first, last);
        FindTwins();
        NumberGroups();
        finalNote = null;
        isFinalNoteReported = false;
        foreach (var note in noteEvents)
        {
            playNotes.AddLast(note);
            if (finalNote == null || note.EndTick >= finalNote.EndTick)
                finalNote = note; // Of two notes that end at the same time, take the one that is judged last.
        }
    }

    ScoreEventBase? FindStartLine()
    {
        foreach (var scoreEvent in Score.Events)
            if (scoreEvent.TrackIdx == ENUM_SCORE_MR_TRACKNUM && scoreEvent.Type == EventType.Note)
                return scoreEvent;
        return null;
    }

    /// <summary>
    /// Links the notes of each slide on a set of lanes. If the chart contains an invalid slide, the rest of the set
    /// remains without links.
    /// </summary>
    void LinkSlides(uint first, uint last)
    {
        laneSetNotes.Clear();
        foreach (var note in noteEvents)
            if (note.TrackIdx >= first && note.TrackIdx <= last)
                laneSetNotes.Add(note);
        // At the same tick, a tail comes before a head: it either ends the previous slide, or belongs to the head that
        // follows it.
        laneSetNotes.Sort(
            static (a, b) =>
                (a.Tick, a.NoteType != eNoteType.LinkTail, a.TrackIdx).CompareTo(
                    (b.Tick, b.NoteType != eNoteType.LinkTail, b.TrackIdx)
                )
        );

        VLScoreEvent? head = null;
        VLScoreEvent? previous = null;
        for (int i = 0; i < laneSetNotes.Count; i++)
        {
            var note = laneSetNotes[i];
            if (note.NoteType != eNoteType.LinkTail)
            {
                head = previous = note.NoteType == eNoteType.LinkHead ? note : null;
                continue;
            }
            // If no slide continues here, the tail belongs to a head at the same tick, which follows it.
            if (head == null || previous != head && EndsBefore(previous!, note))
            {
                if (
                    i + 1 == laneSetNotes.Count
                    || laneSetNotes[i + 1] is not { NoteType: eNoteType.LinkHead } next
                    || next.Tick != note.Tick
                )
                {
                    Debug.LogError("No linked starting note");
                    return;
                }
                head = previous = next;
                i++;
            }
            if (note.Attribute != head.Attribute + 1)
            {
                Debug.LogError("Invalid link group idx");
                return;
            }
            note.FirstNote = head;
            note.PrevNote = previous;
            previous!.NextNote = note;
            head.LastNote = note;
            previous = note;
        }

        static bool EndsBefore(VLScoreEvent note, VLScoreEvent next) => next.Tick > note.Tick + note.Duration;
    }

    /// <summary>
    /// Links notes that have to be hit at the same time. The tails of a slide whose head has a twin refer to that head.
    /// </summary>
    void FindTwins()
    {
        for (int i = 0; i < noteEvents.Count; i++)
        for (int j = i + 1; j < noteEvents.Count && noteEvents[j].Tick == noteEvents[i].Tick; j++)
            LinkTwins(noteEvents[i], noteEvents[j]);
        foreach (var note in noteEvents)
        {
            if (note.NoteType != eNoteType.LinkTail || note.FirstNote is not { NoteType: eNoteType.LinkHead } head)
                continue;
            if (head.TwinNote != null)
                note.TwinNote = head;
            if (head.TwinNoteAnother != null)
                note.TwinNoteAnother = head;
        }
    }

    static void LinkTwins(VLScoreEvent a, VLScoreEvent b)
    {
        if (a.NoteType == eNoteType.LinkTail || b.NoteType == eNoteType.LinkTail)
            return;
        // Most players don't see repeated swings, so the other note would look like half of a pair.
        if (VLPatternValidator.IsRepeatedSwing(a.RawEvent) != VLPatternValidator.IsRepeatedSwing(b.RawEvent))
            return;
        bool areOnSameLanes =
            a.IsForwardSide && b.IsForwardSide
            || a.IsBackwardSide && b.IsBackwardSide
            || a.IsCenterSide && b.IsCenterSide;
        if (areOnSameLanes)
        {
            a.TwinNote = b;
            b.TwinNote = a;
        }
        else if (a.IsSplitted(b.NoteSide))
        {
            a.TwinNoteAnother = b;
            b.TwinNoteAnother = a;
        }
    }

    /// <summary>Numbers the notes in each run of consecutive notes of the same group.</summary>
    void NumberGroups()
    {
        int group = 0;
        int number = 0;
        foreach (var note in noteEvents)
        {
            number = note.GroupIndex == group ? number + 1 : 1;
            group = note.GroupIndex;
            note.NumberInGroup = group == 0 ? 0 : number;
        }
    }

    /// <summary>Removes notes that are over once the last note of their slide has ended a while ago.</summary>
    void RemovePastNotes()
    {
        for (var node = playNotes.First; node != null && node.Value.Tick <= CurTick; )
        {
            var note = node.Value;
            var next = node.Next;
            if (note.IsInactive && note.LastNote.EndTick + ENUM_SCORE_PLAY_NEAR_TICK < CurTick)
                playNotes.Remove(node);
            node = next;
        }
    }

    void PrepareViewNotes()
    {
        ViewNotes.Clear();
        uint near = Math.Max(CurTick, ENUM_SCORE_PLAY_NEAR_TICK) - ENUM_SCORE_PLAY_NEAR_TICK;
        for (
            var node = playNotes.First;
            node != null && node.Value.Tick <= CurTick + ENUM_SCORE_PLAY_FAR_TICK;
            node = node.Next
        )
            if (node.Value.IsLongNote || node.Value.Tick >= near)
                ViewNotes.Add(node.Value);
    }
}
