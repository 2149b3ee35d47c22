using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Animates the three parameters of <see cref="NoteMaterial"/> that hide notes on a part of their lane.
/// </summary>
public sealed class ClippingController
{
    readonly Interpolator biasInterp = new();
    readonly Interpolator slopeInterp = new();
    readonly Interpolator posInterp = new();

    public ClippingController(float initialBias, float initialSlope, float initialPos)
    {
        biasInterp.Initialize(initialBias);
        slopeInterp.Initialize(initialSlope);
        posInterp.Initialize(initialPos);
    }

    public bool IsRunning => biasInterp.IsRunning || slopeInterp.IsRunning || posInterp.IsRunning;

    public void Begin(float targetBias, float targetSlope, float targetPos, float speed)
    {
        biasInterp.Begin(targetBias, speed);
        slopeInterp.Begin(targetSlope, speed);
        posInterp.Begin(targetPos, speed);
    }

    public void UpdateValue(float deltaTime)
    {
        biasInterp.UpdateValue(deltaTime);
        slopeInterp.UpdateValue(deltaTime);
        posInterp.UpdateValue(deltaTime);
    }

    public void Stop()
    {
        biasInterp.Stop();
        slopeInterp.Stop();
        posInterp.Stop();
    }

    public void Skip()
    {
        biasInterp.Skip();
        slopeInterp.Skip();
        posInterp.Skip();
    }

    public void ApplyTo(NoteMaterial material) =>
        material.Set(biasInterp.GetValue(), slopeInterp.GetValue(), posInterp.GetValue());
}
