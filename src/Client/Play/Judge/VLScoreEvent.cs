using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Velmora.Data.Charts;

namespace Velmora;

/// <summary>A note of the chart, with all that a play knows of it.</summary>
public sealed partial class VLScoreEvent : ScoreEventBase
{
    /// <summary>The press offset of a note that nobody pressed.</summary>
    public const long NoSyncTime = -99999;

    /// <summary>Mirrors the lanes of every set, for all notes.</summary>
    public static bool FlipNoteTrack { get; set; }

    public eNoteType NoteType { get; set; }
    public eNoteDirection NoteDirection { get; set; }
    public eNoteSide NoteSide { get; set; }

    public eNoteState State { get; set; }

    /// <summary>How many steps of combo it has given.</summary>
    public int ComboSteps { get; set; }

    /// <summary>The judgement it got last. A slide goes on with that of its head.</summary>
    public int Judgement { get; set; }

    /// <summary>By how many milliseconds the press was late.</summary>
    public long SyncTime { get; set; }

    public bool JudgementSelf => State != eNoteState.Waiting;

    /// <summary>It takes no further judgement.</summary>
    public bool IsInactive => State is eNoteState.Ended or eNoteState.Broken;

    /// <summary>It has been held, if only for a while; and to its end.</summary>
    public bool IsHitStart => ComboSteps > 0 || State is eNoteState.Held or eNoteState.Ended;
    public bool IsHitEnd => State == eNoteState.Ended;

    /// <summary>Its judgement is the one by which the player has begun to hold it.</summary>
    public bool IsFirstLongJudgement => State == eNoteState.Held && ComboSteps == 1;

    /// <summary>What is left to hold, in ticks; the drawing shortens it.</summary>
    public float LastDuration { get; set; }

    /// <summary>The slide that it belongs to: its head, its last piece and its neighbours.</summary>
    [AllowNull]
    public VLScoreEvent FirstNote
    {
        get => field ?? this;
        set;
    }

    [AllowNull]
    public VLScoreEvent LastNote
    {
        get => FirstNote == this ? field ?? this : FirstNote.LastNote;
        set;
    }
    public VLScoreEvent? PrevNote { get; set; }
    public VLScoreEvent? NextNote { get; set; }

    /// <summary>1, 3, 5 or 7: tells slides apart that run at the same time.</summary>
    public int LinePairIndex { get; set; }

    /// <summary>The note to hit at the same time: while both sides are turned alike, and while they are not.</summary>
    public VLScoreEvent? TwinNote { get; set; }
    public VLScoreEvent? TwinNoteAnother { get; set; }

    /// <summary>Its twin has made the sound of both.</summary>
    public bool AlreadySound { get; set; }

    /// <summary>8 or 9, or 0 for none; and its place in the run, from 1.</summary>
    public int GroupIndex { get; set; }
    public int NumberInGroup { get; set; }

    // Where it was drawn last, for the developer's views.
    public Vector3 debugPosInLocal { get; set; }
    public Vector3 debugPosInWorld_Center { get; set; }
    public float debugTimeRatio { get; set; }

    /// <summary>Reads its kind off the chart and forgets its neighbours, for a new try.</summary>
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
        (State, ComboSteps, Judgement, AlreadySound) = (eNoteState.Waiting, 0, 0, false);
        (SyncTime, LastDuration) = (0, Duration);
    }

    protected override void OnClose(ScoreBase score) =>
        FirstNote = LastNote = PrevNote = NextNote = TwinNote = TwinNoteAnother = null;
}

/// <summary>A chart whose events are notes.</summary>
public abstract class VLScore : ScoreBase
{
    protected sealed override ScoreEventBase OnAllocEvent() => new VLScoreEvent();
}
