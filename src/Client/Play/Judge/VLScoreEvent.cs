using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Velmora.Data.Charts;

namespace Velmora;

/// <summary>A note or another event of a chart, with its state during the current attempt.</summary>
public sealed partial class VLScoreEvent : ScoreEventBase
{
    /// <summary>Value of <see cref="SyncTime"/> for a note that was not pressed.</summary>
    public const long NoSyncTime = -99999;

    /// <summary>Whether all notes move to the mirrored lane of their set.</summary>
    public static bool FlipNoteTrack { get; set; }

    public eNoteType NoteType { get; set; }
    public eNoteDirection NoteDirection { get; set; }
    public eNoteSide NoteSide { get; set; }

    public eNoteState State { get; set; }

    /// <summary>Number of combo steps that the note has given so far. A held note gives several.</summary>
    public int ComboSteps { get; set; }

    /// <summary>The latest judgement of the note. All notes of a slide get the judgement of the first one.</summary>
    public int Judgement { get; set; }

    /// <summary>By how many milliseconds the note was pressed too late. Negative if it was pressed too early.</summary>
    public long SyncTime { get; set; }

    /// <summary>Whether the note has been judged, or at least its start.</summary>
    public bool JudgementSelf => State != eNoteState.Waiting;

    /// <summary>Whether the note is over and gets no further judgement.</summary>
    public bool IsInactive => State is eNoteState.Ended or eNoteState.Broken;

    /// <summary>Whether the player has hit the note, or at least its start.</summary>
    public bool IsHitStart => ComboSteps > 0 || State is eNoteState.Held or eNoteState.Ended;

    /// <summary>Whether the player has hit the whole note.</summary>
    public bool IsHitEnd => State == eNoteState.Ended;

    /// <summary>Whether the latest judgement is the one for the start of a held note.</summary>
    public bool IsFirstLongJudgement => State == eNoteState.Held && ComboSteps == 1;

    /// <summary>Remaining duration of a held note in ticks. It determines the length of the body.</summary>
    public float LastDuration { get; set; }

    /// <summary>First note of the slide that the note belongs to. A note without a slide refers to itself.</summary>
    [AllowNull]
    public VLScoreEvent FirstNote
    {
        get => field ?? this;
        set;
    }

    /// <summary>Last note of the slide that the note belongs to. A note without a slide refers to itself.</summary>
    [AllowNull]
    public VLScoreEvent LastNote
    {
        get => FirstNote == this ? field ?? this : FirstNote.LastNote;
        set;
    }

    // Neighbors within the slide.
    public VLScoreEvent? PrevNote { get; set; }
    public VLScoreEvent? NextNote { get; set; }

    /// <summary>Distinguishes slides that run at the same time: 1, 3, 5 or 7.</summary>
    public int LinePairIndex { get; set; }

    /// <summary>The note to hit at the same time while both sides of the gear show the same kind of lanes.</summary>
    public VLScoreEvent? TwinNote { get; set; }

    /// <summary>
    /// The note to hit at the same time while one side shows its forward lanes and the other one its backward lanes.
    /// </summary>
    public VLScoreEvent? TwinNoteAnother { get; set; }

    /// <summary>Whether the hit sound has already been played for the twin of the note.</summary>
    public bool AlreadySound { get; set; }

    /// <summary>Number of the group: 8 or 9, or 0 if the note has none.</summary>
    public int GroupIndex { get; set; }

    /// <summary>Position in a run of consecutive notes of the group, from 1. 0 if the note has no group.</summary>
    public int NumberInGroup { get; set; }

    // Position in the last frame, for debug views.
    public Vector3 debugPosInLocal { get; set; }
    public Vector3 debugPosInWorld_Center { get; set; }
    public float debugTimeRatio { get; set; }

    /// <summary>
    /// Prepares the note for a new attempt: derives its type from the chart and clears its links to other notes.
    /// </summary>
    internal void Prepare()
    {
        MakeNoteType();
        MakeNoteDirection();
        MakeNoteHitGroup();
        MakeNoteSide();
        FirstNote = LastNote = this;
        PrevNote = NextNote = TwinNote = TwinNoteAnother = null;
    }

    protected override bool OnOpen(ScoreBase score, uint trackIdx, uint eventIdx, Event eventRawData) => true;

    protected override void OnReset(ScoreBase score)
    {
        State = eNoteState.Waiting;
        ComboSteps = 0;
        Judgement = 0;
        AlreadySound = false;
        SyncTime = 0;
        LastDuration = Duration;
    }

    protected override void OnClose(ScoreBase score) =>
        FirstNote = LastNote = PrevNote = NextNote = TwinNote = TwinNoteAnother = null;
}

/// <summary>Base class of charts whose events are of type <see cref="VLScoreEvent"/>.</summary>
public abstract class VLScore : ScoreBase
{
    protected sealed override ScoreEventBase OnAllocEvent() => new VLScoreEvent();
}
