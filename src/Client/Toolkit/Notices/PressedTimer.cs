using Orrik.Host;

namespace Velmora;

/// <summary>
/// While it is on, a mark over its target shows that a finger holds it. All timers share the one mark.
/// </summary>
public class PressedTimer : Component
{
    static PressedTimerMark? instance;

    /// <summary>What is held; its own object where none is named.</summary>
    public SceneObject? targetTransform { get; set; }

    protected override void Enabled()
    {
        var target = targetTransform ?? Object;
        if (instance is not { Alive: true })
            instance = Template.Create<PressedTimerMark>(WidgetScreen.Inst.CameraTrans);
        var mark = instance.Object;
        mark.Need<Panel>().Depth = DepthOf(target) + 1; // over its screen or popup, and below the next one
        mark.WorldPosition = target.WorldPosition;
        mark.Active = true;
        VL2TargetObjectTracker.Begin(mark, target);
    }

    /// <summary>That of the screen or popup in which it stands.</summary>
    static int DepthOf(SceneObject thing)
    {
        while (thing.Parent is { } parent && parent.Get<Camera>() == null)
            thing = parent;
        return thing.Get<Panel>()?.Depth ?? 0;
    }

    protected override void Disabled()
    {
        if (instance is { Alive: true })
            instance.Object.Active = false;
    }

    protected override void Destroyed() => instance?.Object.Destroy();
}

/// <summary>A ring that grows out from under the finger, again and again.</summary>
[TemplatePath("Templates/Scenes/Common/PressedTimer")]
public sealed class PressedTimerMark : Component
{
    const float Size = 150;
    const float Line = 8;
    const double Seconds = 0.7;

    protected override void Build()
    {
        var ring = new Shape(Size, Size, null, Shape.Round) { Touchable = false }.Ringed(new(Line, Theme.Pink));
        Object.With(ring);
        var clips = Object.Add<ClipPlayer>();
        clips.Unscaled = true;
        clips.Add(new Clip("Hold", Seconds, Repeat.Loop).Scale(ring, 0.5f, 1.1f, Ease.OutCubic).Fade(ring, 1, 0));
        clips.DefaultClip = "Hold";
    }
}
