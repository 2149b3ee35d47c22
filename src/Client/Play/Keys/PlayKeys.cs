using System.Numerics;
using Orrik.Host;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>
/// Plays with keys: S D F and J K L are the lanes, the row above them flicks. The judges know only touches, so each
/// press places one. While a play is paused, or this is off, all of them end.
/// </summary>
public sealed class PlayKeys : Component
{
    /// <summary>A still finger would lose a vibrato, and one that moves further would flick.</summary>
    const float Tremble = 12;

    /// <summary>
    /// A flick jumps across the middle in the frame after its press, and counts from the key's own time.
    /// </summary>
    const float FlickReach = 32;
    const int FlickFrames = 3;

    readonly Finger[] fingers =
    [
        new(Key.S, 0, false),
        new(Key.D, 1, false),
        new(Key.F, 2, false),
        new(Key.J, 3, false),
        new(Key.K, 4, false),
        new(Key.L, 5, false),
        new(Key.W, 0, true),
        new(Key.E, 1, true),
        new(Key.R, 2, true),
        new(Key.U, 3, true),
        new(Key.I, 4, true),
        new(Key.O, 5, true),
    ];

    public VLScorePlayer? Player { get; set; }
    public InGameTouchUnit? Areas { get; set; }

    protected override void Enabled() => Touches.Gathering += Place;

    protected override void Disabled()
    {
        Touches.Gathering -= Place;
        LiftAll();
    }

    void Place()
    {
        if (Player is not { State: ScorePlayerBase.STATE.Playing } || Areas == null)
        {
            LiftAll();
            return;
        }
        foreach (var finger in fingers)
        {
            if (Keys.IsPressed(finger.Key))
                Press(finger);
            else if (finger.Touch != null)
                Hold(finger);
        }
    }

    void Press(Finger finger)
    {
        finger.Lift();
        if (NearestArea(finger) is not { } area)
            return;
        finger.Middle = new Vector2(Screen.Width, Screen.Height) / 2 + new Vector2(area.Object.X, area.Object.Y);
        finger.Way = finger.Flicks ? NextFlick((uint)area.m_TrackIndex) * FlickReach : new(Tremble, 0);
        finger.Frames = 0;
        finger.Touch = Touches.Press(
            finger.Flicks ? finger.Middle - finger.Way : finger.Middle,
            Keys.PressedAt(finger.Key)
        );
    }

    static void Hold(Finger finger)
    {
        int frame = ++finger.Frames;
        if (finger.Flicks ? frame == FlickFrames : !Keys.IsHeld(finger.Key))
            finger.Lift();
        else if (finger.Flicks)
            Touches.Move(finger.Touch!.Value, finger.Middle + finger.Way, Keys.PressedAt(finger.Key));
        else
            Touches.Move(finger.Touch!.Value, finger.Middle + (frame % 2 == 1 ? finger.Way : -finger.Way));
    }

    /// <summary>
    /// The live lane of the key's hand that lies nearest to it, so that mirrored lanes are played as they are seen.
    /// </summary>
    InGameTouchTrack? NearestArea(Finger finger)
    {
        InGameTouchTrack? nearest = null;
        foreach (var area in Areas!.Tracks)
        {
            if (!area.m_IsEnable || !area.IsMainTrack() || area.Width <= 0 || area.Object.X < 0 != finger.X < 0)
                continue;
            if (nearest == null || Math.Abs(area.Object.X - finger.X) < Math.Abs(nearest.Object.X - finger.X))
                nearest = area;
        }
        return nearest;
    }

    /// <summary>
    /// Where the next flick of a lane goes; up when there is none. A swing belongs to all lanes of its side.
    /// </summary>
    Vector2 NextFlick(uint track)
    {
        foreach (var note in Player!.ViewNotes)
        {
            if (!note.IsDirectionNote || note.JudgementSelf || !Player.CheckNoteSideGearStatus(note))
                continue;
            bool isSwing = note.NoteDirection is not (eNoteDirection.Left or eNoteDirection.Up or eNoteDirection.Right);
            if (isSwing ? note.NoteSide != GetTrackSideByIndex(track) : note.TranslatedTrackIdx != track)
                continue;
            return note.NoteDirection switch
            {
                eNoteDirection.Up => Vector2.UnitY,
                eNoteDirection.Left or eNoteDirection.LeftSuper1 or eNoteDirection.LeftSuper2 => -Vector2.UnitX,
                _ => Vector2.UnitX,
            };
        }
        return Vector2.UnitY;
    }

    void LiftAll()
    {
        foreach (var finger in fingers)
            finger.Lift();
    }

    /// <summary>A key, its place on the screen, and the touch that it has placed.</summary>
    sealed class Finger(Key key, int place, bool flicks)
    {
        public Key Key => key;
        public bool Flicks => flicks;
        public float X { get; } = place < 3 ? PlayField.KeyX[place] : -PlayField.KeyX[5 - place];
        public int? Touch { get; set; }
        public Vector2 Middle { get; set; }
        public Vector2 Way { get; set; }
        public int Frames { get; set; }

        public void Lift()
        {
            if (Touch is { } id)
                Touches.Release(id);
            Touch = null;
        }
    }
}
