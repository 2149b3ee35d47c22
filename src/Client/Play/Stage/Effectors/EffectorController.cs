using Velmora.Data;
using static Velmora.VLScoreEvent;

namespace Velmora;

public enum EffectorCategory
{
    Speed,
    Clip,
    Scale,
    Gear,
    Material,
}

/// <summary>
/// Runs the effects that charts apply to notes and lanes. In each category, exactly one effect is active at a time. The
/// first one of each category is neutral: it restores the normal look.
/// </summary>
public sealed class EffectorController
{
    static readonly EffectorType[] neutralEffectors =
    [
        EffectorType.SpeedOne,
        EffectorType.ClipNone,
        EffectorType.ScaleNone,
        EffectorType.GearNone,
        EffectorType.MaterialNormal,
    ];

    readonly EffectorImplBase[] effectors; // Indexed by EffectorType.
    readonly EffectorImplBase?[] activeEffectors = new EffectorImplBase?[neutralEffectors.Length]; // Indexed by EffectorCategory.
    float lastTime;

    public EffectorController(
        IVLRenderer renderer,
        GlobalNoteShaderController shader,
        GlobalNoteScaleController scale,
        VLGear gear,
        GlobalNoteMaterialController material
    )
    {
        effectors =
        [
            new EffectorSpeed(renderer, 1),
            new EffectorSpeed(renderer, 0.5f),
            new EffectorSpeed(renderer, 1.5f),
            new EffectorSpeed(renderer, 2),
            new EffectorSpeed(renderer, 3),
            new EffectorSpeed(renderer, 4),
            new EffectorSpeed(renderer, 8),
            new EffectorClip(shader, bias: 0, slope: 0, pos: 1),
            new EffectorClip(shader, bias: 1, slope: 6, pos: 0.65f),
            new EffectorClip(shader, bias: 1, slope: -6, pos: 0.75f),
            new EffectorClipBlink(shader),
            new EffectorScale(scale, 1),
            new EffectorScale(scale, 0.75f),
            new EffectorScale(scale, 1.25f),
            new EffectorBounceScale(scale),
            new EffectorEmpty(),
            new EffectorGearLock(renderer, gear, lineCount: 2),
            new EffectorGearLock(renderer, gear, lineCount: 4),
            new EffectorGearLock(renderer, gear, lineCount: 6),
            new EffectorGearChange(gear, movesNotes: false),
            new EffectorGearChange(gear, movesNotes: true),
            new EffectorMaterial(material, eNoteMaterialType.Normal),
            new EffectorMaterial(material, eNoteMaterialType.ColorLock),
        ];
        ResetEffector(0, immediate: true);
    }

    /// <summary>Returns the category of an effect, or null for an unknown effect.</summary>
    public static EffectorCategory? FindCategory(EffectorType type) =>
        type switch
        {
            < EffectorType.ClipNone => EffectorCategory.Speed,
            < EffectorType.ScaleNone => EffectorCategory.Clip,
            < EffectorType.GearNone => EffectorCategory.Scale,
            < EffectorType.MaterialNormal => EffectorCategory.Gear,
            < EffectorType.Max => EffectorCategory.Material,
            _ => null,
        };

    public void ActivateEffector(EffectorType type, long msTime) => Activate(type, msTime, immediate: false);

    /// <summary>Ends all effects.</summary>
    /// <param name="msTime">Time of the play in milliseconds.</param>
    /// <param name="immediate">
    /// Whether the effects end without a transition. The clock of the effects then restarts at
    /// <paramref name="msTime"/>, as a new attempt requires.
    /// </param>
    public void ResetEffector(long msTime, bool immediate)
    {
        if (immediate)
            lastTime = msTime / 1000f;
        foreach (var type in neutralEffectors)
            Activate(type, msTime, immediate);
    }

    /// <summary>Ends the active effect in the category of this type, even if it is an effect of another type.</summary>
    public void ResetEffector(EffectorType type, long msTime, bool immediate)
    {
        if (FindCategory(type) is { } category)
            Activate(neutralEffectors[(int)category], msTime, immediate);
    }

    public void Update(long msTime)
    {
        float time = msTime / 1000f;
        foreach (var effector in activeEffectors)
            effector?.OnUpdate(time, time - lastTime);
        lastTime = time;
    }

    public void NotifyTempoChange(float bpm, long msTime)
    {
        foreach (var effector in effectors)
            effector.NotifyTempoChange(bpm, msTime / 1000f);
    }

    public string GetDiagnosticString() =>
        string.Join(
            '\n',
            activeEffectors.Select(
                static (effector, category) => $"{(EffectorCategory)category}: {effector?.GetDiagnosticString()}"
            )
        );

    void Activate(EffectorType type, long msTime, bool immediate)
    {
        if (FindCategory(type) is not { } category)
            return;
        ref var active = ref activeEffectors[(int)category];
        active?.Reset();
        active = effectors[(int)type];
        active.Apply(msTime / 1000f, immediate);
    }
}
