using Orrik.Host;

namespace Velmora;

/// <summary>Keeps its object turned to a camera, whatever turns below it.</summary>
public sealed class BillbordMesher : Component
{
    public Camera? UniversCam { get; set; }

    protected override void LateFrame()
    {
        if (UniversCam is { } camera)
            Object.WorldRotation = camera.Object.WorldRotation;
    }
}
