using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>Mirrors the lanes below this object.</summary>
public sealed class LineFlipper : Component
{
    public void SetFlip(bool flipped) => Object.Scale = flipped ? new Vector3(-1, 1, 1) : Vector3.One;
}
