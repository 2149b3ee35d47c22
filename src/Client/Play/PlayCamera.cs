using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// What the camera of a play sees from its place of rest, in units of the screen from its middle, y up.
/// The stage and the touch areas lie where this says, also while the camera moves.
/// </summary>
public static class PlayCamera
{
    static readonly float focalLength = Screen.Height / 2f / MathF.Tan(PlayField.FieldOfView * MathF.PI / 360);
    static readonly (float Sin, float Cos) pitch = MathF.SinCos(PlayField.CameraPitch * MathF.PI / 180);

    /// <summary>Where a point of the world is seen, and how large a unit is there.</summary>
    public static (Vector2 Place, float Scale) Project(float x, float y, float z)
    {
        (y, z) = (y - PlayField.CameraPosition.Y, z - PlayField.CameraPosition.Z);
        float scale = focalLength / (pitch.Cos * z - pitch.Sin * y);
        return (new(scale * x, scale * (pitch.Cos * y + pitch.Sin * z)), scale);
    }
}
