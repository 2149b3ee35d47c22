using Orrik.Foundation;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>A change to how notes move or look. Times are seconds of the play.</summary>
public abstract class EffectorImplBase
{
    public virtual void NotifyTempoChange(float bpm, float eventTime) { }

    public virtual void Apply(float currentTime, bool immediate) { }

    public virtual void OnUpdate(float currentTime, float deltaTime) { }

    public virtual void Reset() { }

    public virtual string GetDiagnosticString() => "";
}

public sealed class EffectorEmpty : EffectorImplBase;

/// <summary>Leads the notes to another speed, within two seconds.</summary>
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

/// <summary>Hides a part of the way that notes come, or shows it again.</summary>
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

/// <summary>Lets all notes vanish and come back once in a measure.</summary>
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

/// <summary>Lets notes grow or shrink.</summary>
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

/// <summary>Lets notes shrink and jump back twice a second.</summary>
public sealed class EffectorBounceScale(GlobalNoteScaleController scaleController) : EffectorImplBase
{
    const float bias = 0.025f;
    const float splitBit = 2;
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

/// <summary>Holds the gear on so many lines, whatever is hit.</summary>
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
/// Mirrors the lanes as they are seen, and with <paramref name="movesNotes"/> also the notes on them.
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

/// <summary>Shows or hides the kinds of notes.</summary>
public sealed class EffectorMaterial(
    GlobalNoteMaterialController noteMaterialController,
    eNoteMaterialType materialType
) : EffectorImplBase
{
    public override void Apply(float currentTime, bool immediate) => noteMaterialController.Begin(materialType);
}
