using System.Numerics;
using Orrik.Host;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>
/// Plays with keys: S D F and J K L are the lanes, the row above them flicks. The judges know only touches, so each
/// press places one. While a play is paused, or this is off, all of them end.
/// </summary>
public sealed class KeyboardPlayInput : Component
{
    /// <summary>A still finger would lose a vibrato, and one that moves further would flick.</summary>
    const float TrembleDistance = 12;

    /// <summary>
    /// A flick jumps across the middle in the frame after its press, and counts from the key's own time.
    /// </summary>
    const float HalfFlickDistance = 32;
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
    public InGameTouchUnit? TouchAreas { get; set; }

    protected override void Enabled() => Touches.Updating += UpdateTouches;

    protected override void Disabled()
    {
        Touches.Updating -= UpdateTouches;
        ReleaseAll();
    }

    void UpdateTouches()
    {
        if (Player is not { State: ScorePlayerBase.STATE.Playing } || TouchAreas == null)
        {
            ReleaseAll();
            return;
        }
        foreach (var finger in fingers)
        {
            if (Keys.IsPressed(finger.Key))
                Press(finger);
            else if (finger.Touch != null)
                UpdateFinger(finger);
        }
    }

    void Press(Finger finger)
    {
        finger.Release();
        if (FindNearestArea(finger) is not { } area)
            return;
        finger.Center = new Vector2(Screen.Width, Screen.Height) / 2 + new Vector2(area.Object.X, area.Object.Y);
        finger.Offset = finger.IsFlick
            ? GetNextFlickDirection((uint)area.m_TrackIndex) * HalfFlickDistance
            : new(TrembleDistance, 0);
        finger.Frames = 0;
        finger.Touch = Touches.Press(
            finger.IsFlick ? finger.Center - finger.Offset : finger.Center,
            Keys.PressedAt(finger.Key)
        );
    }

    static void UpdateFinger(Finger finger)
    {
        int frame = ++finger.Frames;
        if (finger.IsFlick ? frame == FlickFrames : !Keys.IsHeld(finger.Key))
            finger.Release();
        else if (finger.IsFlick)
            Touches.Move(finger.Touch!.Value, finger.Center + finger.Offset, Keys.PressedAt(finger.Key));
        else
            Touches.Move(finger.Touch!.Value, finger.Center + (frame % 2 == 1 ? finger.Offset : -finger.Offset));
    }

    /// <summary>
    /// The live lane of the key's hand that lies nearest to it, so that mirrored lanes are played as they are seen.
    /// </summary>
    InGameTouchTrack? FindNearestArea(Finger finger)
    {
        InGameTouchTrack? nearest = null;
        foreach (var area in TouchAreas!.Tracks)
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
    Vector2 GetNextFlickDirection(uint track)
    {
        foreach (var note in Player!.ViewNotes)
        {
            if (!note.IsDirectionNote || note.JudgementSelf || !Player.CheckNoteSideGearStatus(note))
                continue;
            bool canBeFlickedHere =
                note.NoteDirection is not (eNoteDirection.Left or eNoteDirection.Up or eNoteDirection.Right);
            if (canBeFlickedHere ? note.NoteSide != GetTrackSideByIndex(track) : note.TranslatedTrackIdx != track)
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

    void ReleaseAll()
    {
        foreach (var finger in fingers)
            finger.Release();
    }

    /// <summary>A key, its place on the screen, and the touch that it has placed.</summary>
    sealed class Finger(Key key, int laneIndex, bool isFlick)
    {
        public Key Key => key;
        public bool IsFlick => isFlick;
        public float X { get; } = laneIndex < 3 ? PlayField.KeyX[laneIndex] : -PlayField.KeyX[5 - laneIndex];
        public int? Touch { get; set; }
        public Vector2 Center { get; set; }
        public Vector2 Offset { get; set; }
        public int Frames { get; set; }

        public void Release()
        {
            if (Touch is { } id)
                Touches.Release(id);
            Touch = null;
        }
    }
}
