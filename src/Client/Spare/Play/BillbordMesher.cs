using Orrik.Host;

namespace Velmora;

/// <summary>Keeps its object facing a camera, even if the parents of the object are rotated.</summary>
public sealed class BillbordMesher : Component
{
    public Camera? UniversCam { get; set; }

    protected override void LateFrame()
    {
        if (UniversCam is { } camera)
            Object.WorldRotation = camera.Object.WorldRotation;
    }
}
