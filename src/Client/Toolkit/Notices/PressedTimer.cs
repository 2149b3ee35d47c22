using Orrik.Host;

namespace Velmora;

/// <summary>
/// While this component is enabled, a pulsing ring over the target shows that the player is holding it. All timers
/// share the same ring.
/// </summary>
public class PressedTimer : Component
{
    static PressedTimerRing? sharedRing;

    /// <summary>The object that the player holds. By default, the object of this component.</summary>
    public SceneObject? targetTransform { get; set; }

    protected override void Enabled()
    {
        var target = targetTransform ?? Object;
        if (sharedRing is not { IsAlive: true })
            sharedRing = Template.Create<PressedTimerRing>(WidgetScreen.Inst.CameraTrans);
        var ring = sharedRing.Object;
        // Above the screen or popup that contains the target, but below the next popup.
        ring.GetOrAdd<Panel>().Depth = GetPanelDepth(target) + 1;
        ring.WorldPosition = target.WorldPosition;
        ring.Active = true;
        VL2TargetObjectTracker.Begin(ring, target);
    }

    /// <summary>Returns the depth of the screen or popup that contains the object.</summary>
    static int GetPanelDepth(SceneObject target)
    {
        while (target.Parent is { } parent && parent.Get<Camera>() == null)
            target = parent;
        return target.Get<Panel>()?.Depth ?? 0;
    }

    protected override void Disabled()
    {
        if (sharedRing is { IsAlive: true })
            sharedRing.Object.Active = false;
    }

    protected override void Destroyed() => sharedRing?.Object.Destroy();
}

/// <summary>A ring that repeatedly grows and fades under the finger.</summary>
[TemplatePath("Templates/Scenes/Common/PressedTimer")]
public sealed class PressedTimerRing : Component
{
    const float Size = 150;
    const float LineWidth = 8;
    const double Seconds = 0.7;

    protected override void Build()
    {
        var ring = new Shape(Size, Size, fill: null, Shape.Round) { IsTouchable = false }.WithBorder(
            new(LineWidth, Theme.Pink)
        );
        Object.With(ring);
        var animations = Object.Add<AnimationPlayer>();
        animations.UsesUnscaledTime = true;
        animations.Add(new Clip("Hold", Seconds, Repeat.Loop).Scale(ring, 0.5f, 1.1f, Ease.OutCubic).Fade(ring, 1, 0));
        animations.DefaultClip = "Hold";
    }
}
