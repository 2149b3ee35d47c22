/*
 * Keeps the state of effects that change how notes look: a scale, a clipping ramp and a material
 * type. The scale and the ramp advance by the clock's delta time in each frame, while the material
 * type changes only through Begin. The scale and the type are read through getters, whereas the
 * clipping is written to NoteMaterial.Shared.
 */
using Orrik.Foundation;
using Orrik.Host;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>Controls the scale of all notes, which effects change.</summary>
public sealed class GlobalNoteScaleController : Component
{
    readonly Interpolator scaleInterp = new();

    public GlobalNoteScaleController() => scaleInterp.Initialize(1);

    public bool IsRunning => scaleInterp.IsRunning;

    public void Begin(float targetScale, float speed) => scaleInterp.Begin(targetScale, speed);

    public void Stop() => scaleInterp.Stop();

    public void Skip() => scaleInterp.Skip();

    public float GetScale() => scaleInterp.GetValue();

    public void UpdateValue(float deltaTime) => scaleInterp.UpdateValue(deltaTime);

    protected override void Frame() => UpdateValue((float)Clock.DeltaTime);
}

/// <summary>Controls in which section of the lanes notes are visible.</summary>
public sealed class GlobalNoteShaderController : Component
{
    /// <summary>
    /// Matches the initial bias, slope and pos of NoteMaterial. They give 0 + 1 * (d - 1), which is
    /// at most 0 up to the hit position, so nothing is hidden there.
    /// </summary>
    readonly ClippingController clipController = new(0, 1, 1);

    public void BeginRamp(float bias, float slope, float pos, float speed) =>
        clipController.Begin(bias, slope, pos, speed);

    public void StopRamp() => clipController.Stop();

    public void Skip()
    {
        // Frame ignores a ramp that is not running, so the values are written to the material
        // here.
        clipController.Skip();
        clipController.ApplyTo(NoteMaterial.Shared);
    }

    protected override void Frame()
    {
        if (!clipController.IsRunning)
            return;
        clipController.UpdateValue((float)Clock.DeltaTime);
        clipController.ApplyTo(NoteMaterial.Shared);
    }
}

/// <summary>Controls whether notes are drawn in the colors of their types.</summary>
public sealed class GlobalNoteMaterialController : Component
{
    eNoteMaterialType materialType;

    public void Begin(eNoteMaterialType materialType) => this.materialType = materialType;

    public eNoteMaterialType GetMaterialType() => materialType;
}
