using Orrik.Host;

namespace Velmora;

/// <summary>
/// While it is on, a mark over its target shows that a finger holds it. All timers share the one mark.
/// </summary>
public class PressedTimer : Component
{
    static PressedTimerRing? instance;

    /// <summary>What is held; its own object where none is named.</summary>
    public SceneObject? targetTransform { get; set; }

    protected override void Enabled()
    {
        var target = targetTransform ?? Object;
        if (instance is not { IsAlive: true })
            instance = Template.Create<PressedTimerRing>(WidgetScreen.Inst.CameraTrans);
        var ring = instance.Object;
        ring.GetOrAdd<Panel>().Depth = GetPanelDepth(target) + 1; // over its screen or popup, and below the next one
        ring.WorldPosition = target.WorldPosition;
        ring.Active = true;
        VL2TargetObjectTracker.Begin(ring, target);
    }

    /// <summary>That of the screen or popup in which it stands.</summary>
    static int GetPanelDepth(SceneObject target)
    {
        while (target.Parent is { } parent && parent.Get<Camera>() == null)
            target = parent;
        return target.Get<Panel>()?.Depth ?? 0;
    }

    protected override void Disabled()
    {
        if (instance is { IsAlive: true })
            instance.Object.Active = false;
    }

    protected override void Destroyed() => instance?.Object.Destroy();
}

/// <summary>A ring that grows out from under the finger, again and again.</summary>
[TemplatePath("Templates/Scenes/Common/PressedTimer")]
public sealed class PressedTimerRing : Component
{
    const float Size = 150;
    const float LineWidth = 8;
    const double Seconds = 0.7;

    protected override void Build()
    {
        var ring = new Shape(Size, Size, null, Shape.Round) { IsTouchable = false }.WithBorder(
            new(LineWidth, Theme.Pink)
        );
        Object.With(ring);
        var animations = Object.Add<AnimationPlayer>();
        animations.UsesUnscaledTime = true;
        animations.Add(new Clip("Hold", Seconds, Repeat.Loop).Scale(ring, 0.5f, 1.1f, Ease.OutCubic).Fade(ring, 1, 0));
        animations.DefaultClip = "Hold";
    }
}
