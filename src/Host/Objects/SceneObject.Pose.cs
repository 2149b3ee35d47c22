using System.Numerics;

namespace Orrik.Host;

partial class SceneObject
{
    Vector3 position;
    Quaternion rotation = Quaternion.Identity;
    Vector3 scale = Vector3.One;
    Matrix4x4 worldMatrix = Matrix4x4.Identity;
    bool isWorldMatrixOutdated = true; // If this is true, it is also true for all objects below.

    /// <summary>Position relative to the parent.</summary>
    public Vector3 Position
    {
        get => position;
        set
        {
            if (position == value)
                return;
            position = value;
            InvalidateWorldMatrix();
        }
    }

    /// <summary>Rotation relative to the parent.</summary>
    public Quaternion Rotation
    {
        get => rotation;
        set
        {
            if (rotation == value)
                return;
            rotation = value;
            InvalidateWorldMatrix();
        }
    }

    /// <summary>Scale relative to the parent.</summary>
    public Vector3 Scale
    {
        get => scale;
        set
        {
            if (scale == value)
                return;
            scale = value;
            InvalidateWorldMatrix();
        }
    }

    public float X
    {
        get => position.X;
        set => Position = position with { X = value };
    }
    public float Y
    {
        get => position.Y;
        set => Position = position with { Y = value };
    }

    /// <summary>
    /// The rotation as angles in degrees around the x, y and z axes, which are applied in the order z, x, y.
    /// </summary>
    public Vector3 EulerAngles
    {
        get
        {
            var q = rotation;
            float sinX = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1);
            float y = MathF.Atan2(2 * (q.X * q.Z + q.W * q.Y), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            float z = MathF.Atan2(2 * (q.X * q.Y + q.W * q.Z), 1 - 2 * (q.X * q.X + q.Z * q.Z));
            return new Vector3(MathF.Asin(sinX), y, z) * (180 / MathF.PI);
        }
        set
        {
            var radians = value * (MathF.PI / 180);
            Rotation = Quaternion.CreateFromYawPitchRoll(radians.Y, radians.X, radians.Z);
        }
    }

    /// <summary>The matrix that converts points of this object's local space to world space.</summary>
    public ref readonly Matrix4x4 WorldMatrix
    {
        get
        {
            if (isWorldMatrixOutdated)
            {
                isWorldMatrixOutdated = false;
                worldMatrix = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(rotation);
                worldMatrix.Translation = position;
                if (parent != null)
                    worldMatrix *= parent.WorldMatrix;
            }
            return ref worldMatrix;
        }
    }

    public Vector3 WorldPosition
    {
        get => WorldMatrix.Translation;
        set => Position = parent?.ToLocal(value) ?? value;
    }

    public Quaternion WorldRotation
    {
        get => parent == null ? rotation : parent.WorldRotation * rotation;
        set => Rotation = parent == null ? value : Quaternion.Inverse(parent.WorldRotation) * value;
    }

    public Vector3 WorldScale
    {
        get => parent == null ? scale : parent.WorldScale * scale;
        set
        {
            var parentScale = parent?.WorldScale ?? Vector3.One;
            Scale = new(
                DivideOrZero(value.X, parentScale.X),
                DivideOrZero(value.Y, parentScale.Y),
                DivideOrZero(value.Z, parentScale.Z)
            );
        }
    }

    /// <summary>Converts a point of this object's local space to world space.</summary>
    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, WorldMatrix);

    /// <summary>
    /// Converts a point of world space to this object's local space. Returns the point unchanged if the object is
    /// scaled to zero.
    /// </summary>
    public Vector3 ToLocal(Vector3 point) =>
        Matrix4x4.Invert(WorldMatrix, out var inverse) ? Vector3.Transform(point, inverse) : point;

    /// <summary>Sets the local position to 0 and the scale to 1, and removes the rotation.</summary>
    public void ResetPose()
    {
        Position = Vector3.Zero;
        Rotation = Quaternion.Identity;
        Scale = Vector3.One;
    }

    /// <summary>Marks the world matrices of this object and all objects below it as outdated.</summary>
    void InvalidateWorldMatrix()
    {
        if (isWorldMatrixOutdated)
            return;
        isWorldMatrixOutdated = true;
        foreach (var child in children)
            child.InvalidateWorldMatrix();
    }

    static float DivideOrZero(float value, float divisor) => divisor == 0 ? 0 : value / divisor;
}
