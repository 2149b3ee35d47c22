using System.Numerics;
using System.Text.RegularExpressions;
using Orrik.Foundation;
using Orrik.Host;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>
/// Lets the player use the keyboard: S D F and J K L are the lanes, and the keys above them flick. Each key press
/// creates a touch, because notes are judged by touches. All these touches end while the song is paused, and when this
/// component is disabled.
/// </summary>
public sealed partial class KeyboardPlayInput : Component
{
    /// <summary>
    /// Half the distance that the touch of a held key moves in each frame, back and forth, because vibratos would break
    /// without movement. It moves diagonally: more than 50 to the side or upwards could count as a flick when the lanes
    /// below it change.
    /// </summary>
    static readonly Vector2 halfTremble = new(24, 24);

    /// <summary>
    /// Half the distance that the touch of a flick moves. The touch moves in a single step, in the frame after the
    /// key press, but is judged by the time of the key press.
    /// </summary>
    const float HalfFlickDistance = 32;

    /// <summary>Number of frames after which the touch of a flick ends.</summary>
    const int FlickFrames = 2;

    readonly Finger[] fingers =
    [
        new(Key.S, 0, isFlick: false),
        new(Key.D, 1, isFlick: false),
        new(Key.F, 2, isFlick: false),
        new(Key.J, 3, isFlick: false),
        new(Key.K, 4, isFlick: false),
        new(Key.L, 5, isFlick: false),
        new(Key.W, 0, isFlick: true),
        new(Key.E, 1, isFlick: true),
        new(Key.R, 2, isFlick: true),
        new(Key.U, 3, isFlick: true),
        new(Key.I, 4, isFlick: true),
        new(Key.O, 5, isFlick: true),
    ];

    /// <summary>Explains a type of note, and names the player's keys for it.</summary>
    public static string Explain(string note) => NameKeys($"TUTORIAL_{note}_EXPLAIN".UiLocalize());

    /// <summary>
    /// Inserts the names of keys into a text. The text contains them as on an English keyboard, such as "{W E R}", and
    /// the player reads what is written on their own keyboard, such as "Z E R".
    /// </summary>
    public static string NameKeys(string text) =>
        KeyPlaceholder.Replace(
            text,
            static match => string.Join('\u00A0', match.Groups["key"].Captures.Select(static key => GetName(key.Value)))
        );

    static string GetName(string key) => Platform.Device.GetKeyName(Enum.Parse<Key>(key));

    [GeneratedRegex(@"\{(?:(?<key>[A-Z]) ?)+\}")]
    private static partial Regex KeyPlaceholder { get; }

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
            // After a pause, a held key goes on holding its note.
            bool isHeldWithoutTouch = finger is { IsFlick: false, Touch: null } && Keys.IsHeld(finger.Key);
            if (Keys.IsPressed(finger.Key) || isHeldWithoutTouch)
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
            ? GetNextFlickDirection((uint)area.m_TrackIndex, Keys.PressedAt(finger.Key)) * HalfFlickDistance
            : halfTremble;
        finger.Frames = 0;
        finger.Touch = Touches.Press(finger.Center - finger.Offset, Keys.PressedAt(finger.Key));
    }

    /// <summary>
    /// Moves the touch of a key, or ends it. Its movements have the time of the key press, so that a key that stays
    /// down while the lanes change below it doesn't play the next note.
    /// </summary>
    static void UpdateFinger(Finger finger)
    {
        int frame = ++finger.Frames;
        bool isOver = finger.IsFlick ? frame == FlickFrames : !Keys.IsHeld(finger.Key);
        var offset = frame % 2 == 1 ? finger.Offset : -finger.Offset;
        if (isOver)
            finger.Release();
        else
            Touches.Move(finger.Touch!.Value, finger.Center + offset, Keys.PressedAt(finger.Key));
    }

    /// <summary>
    /// Returns the enabled lane nearest to the key, on the same side. Mirrored lanes are therefore played as they are
    /// displayed.
    /// </summary>
    InGameTouchTrack? FindNearestArea(Finger finger)
    {
        InGameTouchTrack? nearest = null;
        foreach (var area in TouchAreas!.Tracks)
        {
            bool isEnabledLane = area.m_IsEnable && area.IsMainTrack() && area.Width > 0;
            bool isOnSameSide = area.Object.X < 0 == finger.X < 0;
            if (!isEnabledLane || !isOnSameSide)
                continue;
            if (nearest == null || Math.Abs(area.Object.X - finger.X) < Math.Abs(nearest.Object.X - finger.X))
                nearest = area;
        }
        return nearest;
    }

    /// <summary>
    /// Returns the direction of the next flick on a lane that a key press can hit, or up if there is none. A flick that
    /// changes the lanes can be played on all lanes of its side.
    /// </summary>
    Vector2 GetNextFlickDirection(uint track, double pressedAt)
    {
        long pressMs = Player!.GetMsTimeAt(pressedAt);
        foreach (var note in Player.ViewNotes)
        {
            if (!note.IsDirectionNote || note.JudgementSelf || !Player.CheckNoteSideGearStatus(note))
                continue;
            bool canBeFlickedHere = VLProgram.IsLineChange(note)
                ? note.NoteSide == GetTrackSideByIndex(track)
                : note.TranslatedTrackIdx == track;
            if (!canBeFlickedHere || Player.IsTooLate(note.MsTime, pressMs))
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

    /// <summary>A key, its position on the screen, and the touch that it has created.</summary>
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
