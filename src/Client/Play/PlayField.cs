using System.Numerics;

namespace Velmora;

/// <summary>
/// Dimensions of the playing field. In its 3D world, x points right, y up and z away from the player: notes approach
/// along z and are hit at 0. Positions on the screen are relative to its center.
/// </summary>
public static class PlayField
{
    public const float LaneLength = 10.8f;

    /// <summary>Distance up to which notes are drawn, as a multiple of the lane length.</summary>
    public const float DrawDistanceRatio = 1.55f;

    // Resting position of the camera, its downward angle and its vertical field of view, both in degrees.
    public static readonly Vector3 CameraPosition = new(0, 4, -2.4f);
    public const float CameraPitch = 38.7f;
    public const float FieldOfView = 60;

    /// <summary>Vertical position on the screen at which notes are hit.</summary>
    public const float HitY = -347;

    /// <summary>Vertical position on the screen of notes that are one lane length away.</summary>
    public const float LaneEndY = 375;

    /// <summary>Offset of notes above the surface of their lane.</summary>
    public static readonly Vector3 NoteOffset = new(0, 0.9f, 0);

    // Each side of the field turns like a drum with three faces, which show different lanes. These are the angles, in
    // degrees, at which a face is on top.
    public const float ForwardAngle = 0;
    public const float BackwardAngle = 120;
    public const float CenterAngle = 240;

    /// <summary>Duration of a turn to another face, in seconds.</summary>
    public const float TurnSeconds = 0.2f;

    // Height of the touch areas, and the angle in degrees by which they lean outwards to follow the lanes.
    public const float TouchHeight = 420;
    public const float TouchAngle = 24.6f;

    /// <summary>
    /// Horizontal center of each touch area. The first 16 areas belong to the tracks with the same numbers, in the
    /// sets of <see cref="VLScoreEvent.eNoteSide"/>. The other four cover several lanes.
    /// </summary>
    // csharpier-ignore
    public static ReadOnlySpan<float> TouchX =>
    [
        -684, -470, -257, // 0 to 2: LeftForward
        257, 470, 684, // 3 to 5: RightForward
        -684, -470, -257, // 6 to 8: LeftBackward
        257, 470, 684, // 9 to 11: RightBackward
        -449, -193, 193, 449, // 12 to 15: CenterLeft and CenterRight
        -470, 470, // 16 and 17: the whole left and right side
        -321, 321, // 18 and 19: the left and the right half of the center
    ];

    /// <summary>
    /// Width of each touch area, in the order of <see cref="TouchX"/>. Of the first six areas, normally
    /// only the middle one of each side is used, so the others have a width of 0.
    /// </summary>
    public static ReadOnlySpan<float> TouchWidth =>
        [0, 560, 0, 0, 560, 0, 190, 190, 190, 190, 190, 190, 230, 230, 230, 230, 620, 620, 440, 440];

    /// <summary>Widths of the first six touch areas in charts whose slides use the outer lanes, too.</summary>
    public static ReadOnlySpan<float> TouchWidthForSlides => [158, 230, 158, 158, 230, 158];

    /// <summary>
    /// Horizontal positions of the left hand's three keys, from the outside in. The right hand mirrors them.
    /// </summary>
    public static ReadOnlySpan<float> KeyX => [-684, -470, -257];
}
