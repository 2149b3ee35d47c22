using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>While it is on, a mark over its target shows that a finger holds it. All timers share the one mark.</summary>
public class PressedTimer : Component
{
    const int QueueOverPanel = 10;

    static PressedTimerMark? instance;

    Panel? referencePanel;

    /// <summary>What is held; its own object where none is named.</summary>
    public SceneObject? targetTransform { get; set; }

    protected override void Created() => referencePanel = (targetTransform ??= Object).Parent?.Above<Panel>();

    protected override void Enabled()
    {
        if (instance is not { Alive: true }) instance = Template.Create<PressedTimerMark>(WidgetScreen.Inst.CameraTrans);
        var mark = instance.Object;
        if (referencePanel is { } panel)
        {
            var own = mark.Need<Panel>();
            (own.Depth, own.StartQueue) = (panel.Depth, panel.StartQueue + QueueOverPanel);
        }
        mark.WorldPosition = targetTransform!.WorldPosition;
        mark.Active = true;
        VL2TargetObjectTracker.Begin(mark, targetTransform);
    }

    protected override void Disabled()
    {
        if (instance is { Alive: true }) instance.Object.Active = false;
    }

    protected override void Destroyed() => instance?.Object.Destroy();
}

/// <summary>A ring that grows out from under the finger, again and again.</summary>
[TemplatePath("Templates/Scenes/Common/PressedTimer")]
public sealed class PressedTimerMark : Component
{
    const float Size = 150, Line = 8;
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
