using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// One side of the gear. Its three sets of lanes are the faces of two drums, which turn together and show one of the
/// faces to the player.
/// </summary>
public sealed class GearSide : Component
{
    // Horizontal distances of the drums from the middle of the gear.
    const float DrumX = 2.2f;
    const float CenterDrumX = 1.5f;

    readonly SceneObject drum = new("Drum");
    readonly SceneObject centerDrum = new("Center drum");
    float angle;
    float startAngle;
    float targetAngle = float.NaN; // End of the last movement. NaN if the angle was set without one.

    public LineFlipper Flipper { get; } = new();
    public LineFlipper CenterFlipper { get; } = new();

    /// <summary>-1 for the left side, 1 for the right side.</summary>
    public int Sign { get; private set; }

    /// <summary>Rotation of the drums in degrees.</summary>
    public float Angle
    {
        get => angle;
        set
        {
            angle = value;
            targetAngle = float.NaN;
            drum.EulerAngles = centerDrum.EulerAngles = new(0, 0, Sign * value);
        }
    }

    /// <summary>Returns the horizontal center of the center lanes or of the other lanes of the side.</summary>
    public float GetLanesX(bool isCenter) => Sign * (isCenter ? CenterDrumX : DrumX);

    /// <summary>
    /// Positions the two drums of the side. The one with the center lanes is closer to the middle of the gear.
    /// </summary>
    public void Initialize(int sign)
    {
        Sign = sign;
        Flipper.Object.Parent = CreateHolder(DrumX);
        CenterFlipper.Object.Parent = CreateHolder(CenterDrumX);
        drum.Parent = Flipper.Object;
        centerDrum.Parent = CenterFlipper.Object;

        SceneObject CreateHolder(float x) =>
            new("Side") { Parent = Object, Position = new Vector3(sign * x, 0, 0) - PlayField.NoteOffset };
    }

    /// <summary>
    /// Adds a face to its drum. It points up when the drum is rotated by <paramref name="faceAngle"/> degrees.
    /// </summary>
    /// <param name="x">Horizontal offset of the face from the center of the drum.</param>
    public void Add(Component face, float faceAngle, float x = 0)
    {
        face.Object.Parent = faceAngle == PlayField.CenterAngle ? centerDrum : drum;
        face.Object.EulerAngles = new(0, 0, -Sign * faceAngle);
        face.Object.Position = Vector3.Transform(new(x, 0, 0), face.Object.Rotation);
    }

    /// <summary>
    /// Turns the side to an angle, in the shorter direction from where it was at the start of the movement.
    /// </summary>
    /// <param name="progress">Progress of the movement from 0 to 1.</param>
    public void RotateTo(float endAngle, float progress)
    {
        if (targetAngle != endAngle || progress == 0)
            startAngle = angle;
        float turn = ((endAngle - startAngle) % 360 + 540) % 360 - 180;
        Angle = progress >= 1 ? endAngle : startAngle + turn * progress;
        targetAngle = endAngle;
    }
}
