using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// One side of the gear: a drum with three faces, each a set of lanes. It turns one of them to the player.
/// </summary>
public sealed class GearSide : Component
{
    readonly SceneObject drum = new("Drum");
    readonly SceneObject centerDrum = new("Centre drum");
    float angle;
    float startAngle;
    float targetAngle = float.NaN;

    public LineFlipper Flipper { get; } = new();
    public LineFlipper CenterFlipper { get; } = new();

    /// <summary>-1 for the left one.</summary>
    public int Sign { get; private set; }

    /// <summary>How far it has turned, in degrees.</summary>
    public float Angle
    {
        get => angle;
        set
        {
            (angle, targetAngle) = (value, float.NaN);
            drum.EulerAngles = centerDrum.EulerAngles = new(0, 0, Sign * value);
        }
    }

    /// <summary>Puts the drums in their places. Those of the centre lanes stand further in.</summary>
    public void Initialize(int sign)
    {
        Sign = sign;
        (Flipper.Object.Parent, CenterFlipper.Object.Parent) = (CreateHolder(2.2f), CreateHolder(1.5f));
        (drum.Parent, centerDrum.Parent) = (Flipper.Object, CenterFlipper.Object);

        SceneObject CreateHolder(float x) =>
            new("Side") { Parent = Object, Position = new Vector3(sign * x, 0, 0) - PlayField.NoteOffset };
    }

    /// <summary>Puts a face on its drum; it is upright when the side has turned by so much.</summary>
    public void Add(Component face, float faceAngle, float x = 0)
    {
        face.Object.Parent = faceAngle == PlayField.CenterAngle ? centerDrum : drum;
        face.Object.EulerAngles = new(0, 0, -Sign * faceAngle);
        face.Object.Position = Vector3.Transform(new(x, 0, 0), face.Object.Rotation);
    }

    /// <summary>Turns the shorter way from where it stood when this began.</summary>
    public void RotateTo(float endAngle, float progress)
    {
        if (targetAngle != endAngle || progress == 0)
            startAngle = angle;
        float turn = ((endAngle - startAngle) % 360 + 540) % 360 - 180;
        float now = progress >= 1 ? endAngle : startAngle + turn * progress;
        Angle = now;
        targetAngle = endAngle;
    }
}
