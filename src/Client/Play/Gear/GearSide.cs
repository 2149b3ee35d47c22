using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// One side of the gear: a drum with three faces, each a set of lanes. It turns one of them to the player.
/// </summary>
public sealed class GearSide : Component
{
    readonly SceneObject sides = new("Drum");
    readonly SceneObject centre = new("Centre drum");
    float angle;
    float from;
    float target = float.NaN;

    public LineFlipper Flipper { get; } = new();
    public LineFlipper CentreFlipper { get; } = new();

    /// <summary>-1 for the left one.</summary>
    public int Sign { get; private set; }

    /// <summary>How far it has turned, in degrees.</summary>
    public float Angle
    {
        get => angle;
        set
        {
            (angle, target) = (value, float.NaN);
            sides.Angles = centre.Angles = new(0, 0, Sign * value);
        }
    }

    /// <summary>Puts the drums in their places. Those of the centre lanes stand further in.</summary>
    public void SetUp(int sign)
    {
        Sign = sign;
        (Flipper.Object.Parent, CentreFlipper.Object.Parent) = (Holder(2.2f), Holder(1.5f));
        (sides.Parent, centre.Parent) = (Flipper.Object, CentreFlipper.Object);

        SceneObject Holder(float x) =>
            new("Side") { Parent = Object, Position = new Vector3(sign * x, 0, 0) - PlayField.NoteUp };
    }

    /// <summary>Puts a face on its drum; it is upright when the side has turned by so much.</summary>
    public void Add(Component face, float itsAngle, float x = 0)
    {
        face.Object.Parent = itsAngle == PlayField.CentreAngle ? centre : sides;
        face.Object.Angles = new(0, 0, -Sign * itsAngle);
        face.Object.Position = Vector3.Transform(new(x, 0, 0), face.Object.Rotation);
    }

    /// <summary>Turns the shorter way from where it stood when this began.</summary>
    public void TurnTo(float to, float share)
    {
        if (target != to || share == 0)
            from = angle;
        float way = ((to - from) % 360 + 540) % 360 - 180;
        float now = share >= 1 ? to : from + way * share;
        Angle = now;
        target = to;
    }
}
