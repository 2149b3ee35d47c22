using Orrik.Foundation;
using Velmora.Data.Charts;
using static Velmora.VLDefine;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>The notes of the play: made ready at each reset, and let go as they pass.</summary>
partial class VLScorePlayer
{
    static readonly (uint First, uint Last)[] laneSets = [(0, 2), (3, 5), (6, 8), (9, 11), (12, 13), (14, 15)];

    readonly List<VLScoreEvent> noteEvents = new(ScoreDefine.EVENT_MAX_NUM);
    readonly List<VLScoreEvent> laneSetNotes = [];
    readonly CachedList<VLScoreEvent> playNotes = new(ScoreDefine.EVENT_MAX_NUM); // still to judge, the earliest first
    VLScoreEvent? finalNote;
    bool isFinalNoteReported;

    /// <summary>The lanes with which the chart begins: 2, 4 or 6.</summary>
    public byte StartLineNum { get; private set; }

    /// <summary>The notes in sight, the earliest first.</summary>
    public List<VLScoreEvent> ViewNotes { get; } = new(ScoreDefine.EVENT_MAX_NUM);

    /// <summary>The tick of the last note, or of the chart's end when there is none.</summary>
    public uint FinalNoteTick => FindFinalNote()?.Tick ?? Score.EndTick;

    /// <summary>
    /// The note that ends last, whichever lanes the gear shows now: a song goes on where a side swings to its other
    /// lanes.
    /// </summary>
    public VLScoreEvent? FindFinalNote() => finalNote;

    /// <summary>The next one on the same lane that is still to judge.</summary>
    public VLScoreEvent? FindNextNoteInTrack(VLScoreEvent note)
    {
        var node = playNotes.First;
        while (node != null && node.Value != note)
            node = node.Next;
        while ((node = node?.Next) != null && node.Value.TrackIdx != note.TrackIdx) { }
        return node?.Value;
    }

    /// <summary>Lets go of what was let go of a chain.</summary>
    public void RemoveInactiveNotes(int linePairIndex)
    {
        for (var node = playNotes.First; node != null; )
        {
            var (note, next) = (node.Value, node.Next);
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
        (finalNote, isFinalNoteReported) = (null, false);
        foreach (var note in noteEvents)
        {
            playNotes.AddLast(note);
            if (finalNote == null || note.EndTick >= finalNote.EndTick)
                finalNote = note; // of a pair the one that is judged last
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
    /// Joins the pieces of slides. A slide that is broken in the chart ends this for its set of lanes.
    /// </summary>
    void LinkSlides(uint first, uint last)
    {
        laneSetNotes.Clear();
        foreach (var note in noteEvents)
            if (note.TrackIdx >= first && note.TrackIdx <= last)
                laneSetNotes.Add(note);
        // A piece comes before a head at the same tick: it is the end of the slide before, or its head is the very
        // next.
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
            if (head == null || previous != head && note.Tick > previous!.Tick + previous.Duration)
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
            (note.FirstNote, note.PrevNote, previous!.NextNote, head.LastNote) = (head, previous, note, note);
            previous = note;
        }
    }

    /// <summary>Finds the notes to hit together. A piece of a slide is marked by its own head.</summary>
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
        if (
            a.IsForwardSide && b.IsForwardSide
            || a.IsBackwardSide && b.IsBackwardSide
            || a.IsCenterSide && b.IsCenterSide
        )
            (a.TwinNote, b.TwinNote) = (b, a);
        else if (a.IsSplitted(b.NoteSide))
            (a.TwinNoteAnother, b.TwinNoteAnother) = (b, a);
    }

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

    /// <summary>Notes that were held stay until the last piece of their slide is well past.</summary>
    void RemovePastNotes()
    {
        for (var node = playNotes.First; node != null && node.Value.Tick <= CurTick; )
        {
            var (note, next) = (node.Value, node.Next);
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
