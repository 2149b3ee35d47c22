using Orrik.Foundation;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>
/// An effect that changes how notes move or look. All times are in seconds since the start of the play.
/// </summary>
public abstract class EffectorImplBase
{
    public virtual void NotifyTempoChange(float bpm, float eventTime) { }

    public virtual void Apply(float currentTime, bool immediate) { }

    public virtual void OnUpdate(float currentTime, float deltaTime) { }

    public virtual void Reset() { }

    public virtual string GetDiagnosticString() => "";
}

/// <summary>Has no effect.</summary>
public sealed class EffectorEmpty : EffectorImplBase;

/// <summary>Changes the speed of the notes within two seconds.</summary>
public sealed class EffectorSpeed(IVLRenderer renderer, float speed) : EffectorImplBase
{
    const float updateSpeed = 0.5f;

    readonly Interpolator interpolator = new();

    public override void Apply(float currentTime, bool immediate)
    {
        interpolator.Initialize(renderer.GetRendererSpeed());
        interpolator.Begin(speed, updateSpeed);
    }

    public override void OnUpdate(float currentTime, float deltaTime)
    {
        if (!interpolator.IsRunning)
            return;
        interpolator.UpdateValue(deltaTime);
        renderer.SetRendererSpeed(interpolator.GetValue());
    }

    public override void Reset() => interpolator.Stop();
}

/// <summary>Hides notes on a part of their lane, or shows them everywhere again.</summary>
public sealed class EffectorClip(GlobalNoteShaderController noteShaderController, float bias, float slope, float pos)
    : EffectorImplBase
{
    public override void Apply(float currentTime, bool immediate)
    {
        noteShaderController.BeginRamp(bias, slope, pos, speed: 1);
        if (immediate)
            noteShaderController.Skip();
    }

    public override void Reset() => noteShaderController.StopRamp();
}

/// <summary>Fades all notes out and in again, once per measure.</summary>
public sealed class EffectorClipBlink(GlobalNoteShaderController noteShaderController) : EffectorImplBase
{
    readonly TempoSync syncer = new();

    public override void NotifyTempoChange(float bpm, float eventTime) => syncer.NotifyTempoChange(bpm, eventTime);

    public override void Apply(float currentTime, bool immediate) => syncer.Start(currentTime);

    public override void OnUpdate(float currentTime, float deltaTime)
    {
        syncer.Update(deltaTime);
        noteShaderController.BeginRamp(syncer.Bias, 0, 0, speed: 1);
        noteShaderController.Skip();
    }

    public override void Reset() => noteShaderController.StopRamp();

    public override string GetDiagnosticString() => syncer.DiagnosticString;
}

/// <summary>Changes the size of the notes.</summary>
public sealed class EffectorScale(GlobalNoteScaleController scaleController, float scale) : EffectorImplBase
{
    public override void Apply(float currentTime, bool immediate)
    {
        scaleController.Begin(scale, 1);
        if (immediate)
            scaleController.Skip();
    }

    public override void Reset() => scaleController.Stop();
}

/// <summary>
/// Makes notes shrink gradually and jump back to their largest size, twice per second. Until the first measure starts,
/// they are even larger.
/// </summary>
public sealed class EffectorBounceScale(GlobalNoteScaleController scaleController) : EffectorImplBase
{
    const float bias = 0.025f; // Delay, as a fraction of a bounce.
    const float splitBit = 2; // Bounces per second.
    const float maxSize = 1.25f;
    const float minSize = 0.75f;

    readonly TempoSync syncer = new();

    public override void NotifyTempoChange(float bpm, float eventTime) => syncer.NotifyTempoChange(bpm, eventTime);

    public override void Apply(float currentTime, bool immediate) => syncer.Start(currentTime);

    public override void OnUpdate(float currentTime, float deltaTime)
    {
        syncer.Update(deltaTime);
        scaleController.Begin(maxSize - (maxSize - minSize) * ((splitBit * syncer.CurrentMeasurePos - bias) % 1), 1);
        scaleController.Skip();
    }

    public override void Reset() => scaleController.Stop();
}

/// <summary>Shows a fixed number of lanes, which super flicks can't change.</summary>
public sealed class EffectorGearLock(IVLRenderer renderer, VLGear gear, int lineCount) : EffectorImplBase
{
    public override void Apply(float currentTime, bool immediate)
    {
        renderer.SetGearLock(true);
        gear.SetArbitaryLine(lineCount, 0);
        gear.RepeatCurrentAnimation();
    }

    public override void Reset() => renderer.SetGearLock(false);
}

/// <summary>
/// Mirrors the displayed lanes and, if <paramref name="movesNotes"/> is set, also the notes on them.
/// </summary>
public sealed class EffectorGearChange(VLGear gear, bool movesNotes) : EffectorImplBase
{
    public override void Apply(float currentTime, bool immediate) => Set(true);

    public override void Reset() => Set(false);

    void Set(bool isOn)
    {
        gear.SetFlip(isOn);
        if (movesNotes)
            FlipNoteTrack = isOn;
    }
}

/// <summary>Sets whether notes of different types look different.</summary>
public sealed class EffectorMaterial(
    GlobalNoteMaterialController noteMaterialController,
    eNoteMaterialType materialType
) : EffectorImplBase
{
    public override void Apply(float currentTime, bool immediate) => noteMaterialController.Begin(materialType);
}
