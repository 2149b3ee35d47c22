using System.Numerics;

namespace Velmora;

/// <summary>
/// The field of a play in numbers. In its world x runs right, y up and z away from the player: notes come along z and
/// are hit at 0. Places on the screen count from its middle.
/// </summary>
public static class PlayField
{
    public const float LaneLength = 10.8f;

    /// <summary>The farthest note that is drawn, in lengths of a lane.</summary>
    public const float DrawDistanceRatio = 1.55f;

    // The camera: where it stands, and how many degrees it looks down and sees from top to bottom.
    public static readonly Vector3 CameraPosition = new(0, 4, -2.4f);
    public const float CameraPitch = 38.7f;
    public const float FieldOfView = 60;

    /// <summary>How high hit points and notes a lane away lie on the screen.</summary>
    public const float HitY = -347;
    public const float LaneEndY = 375;

    /// <summary>From the plane of a lane up to its notes.</summary>
    public static readonly Vector3 NoteOffset = new(0, 0.9f, 0);

    // A side is a drum of three faces. It turns by so many degrees from one to the next.
    public const float ForwardAngle = 0;
    public const float BackwardAngle = 120;
    public const float CenterAngle = 240;
    public const float SwingSeconds = 0.2f;

    // Touch areas lean outwards, following the lanes.
    public const float TouchHeight = 420;
    public const float TouchAngle = 24.6f;

    /// <summary>The middle of each touch area, by touch track: the lanes, then the sides as a whole.</summary>
    public static ReadOnlySpan<float> TouchX =>
        [-684, -470, -257, 257, 470, 684, -684, -470, -257, 257, 470, 684, -449, -193, 193, 449, -470, 470, -321, 321];

    /// <summary>Their widths. Two lines are one circle on each side: the lanes beside it have no size.</summary>
    public static ReadOnlySpan<float> TouchWidth =>
        [0, 560, 0, 0, 560, 0, 190, 190, 190, 190, 190, 190, 230, 230, 230, 230, 620, 620, 440, 440];

    /// <summary>The widths of the first six in a chart whose slides leave the circles.</summary>
    public static ReadOnlySpan<float> TouchWidthForSlides => [158, 230, 158, 158, 230, 158];

    /// <summary>
    /// Where the three keys of the left hand lie, from the outside in; those of the right hand mirror them.
    /// </summary>
    public static ReadOnlySpan<float> KeyX => [-684, -470, -257];
}
