using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Projects points of the play's 3D world onto the screen, as seen from the camera's resting position. The stage and
/// the touch areas are placed with it, so they don't follow movements of the camera.
/// </summary>
public static class PlayCamera
{
    /// <summary>Distance from the camera at which a world unit is as large as a unit of the virtual screen.</summary>
    public static readonly float FocalLength = Screen.Height / 2f / MathF.Tan(PlayField.FieldOfView * MathF.PI / 360);
    static readonly (float Sin, float Cos) pitch = MathF.SinCos(PlayField.CameraPitch * MathF.PI / 180);

    /// <summary>
    /// Returns the position of a point relative to the center of the screen, with y pointing up, and the size of one
    /// world unit at that point.
    /// </summary>
    public static (Vector2 Position, float Scale) Project(float x, float y, float z)
    {
        float height = y - PlayField.CameraPosition.Y;
        float depth = z - PlayField.CameraPosition.Z;
        float scale = FocalLength / (pitch.Cos * depth - pitch.Sin * height);
        return (new(scale * x, scale * (pitch.Cos * height + pitch.Sin * depth)), scale);
    }
}
