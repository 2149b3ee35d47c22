using Orrik.Foundation;

namespace Velmora;

/// <summary>Changes the speed of the notes gradually, within a second.</summary>
public sealed class NoteSpeedRamp
{
    readonly IVLRenderer renderer;
    readonly Interpolator<float> interpolator = new();
    float targetSpeed;

    public NoteSpeedRamp(IVLRenderer renderer)
    {
        this.renderer = renderer;
        interpolator.InterpolateFunc = InterpolateFunc;
        interpolator.OnCompleteCallback = OnComplete;
    }

    public void StartRamp(float targetSpeed)
    {
        this.targetSpeed = targetSpeed;
        interpolator.Initialize(renderer.GetNoteSpeed());
        interpolator.Begin(targetSpeed, 1);
    }

    public void OnUpdate(float deltaTime)
    {
        if (!interpolator.IsRunning)
            return;
        interpolator.UpdateValue(deltaTime);
        renderer.SetNoteSpeed(interpolator.GetValue());
    }

    static float InterpolateFunc(float a, float b, float t) => a + (b - a) * MathF.Sin(t * 0.5f * MathF.PI);

    void OnComplete() => renderer.SetNoteSpeed(targetSpeed);
}
