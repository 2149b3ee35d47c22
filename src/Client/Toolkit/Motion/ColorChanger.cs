using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Gives widgets other colours and switches objects, until it is told to take all of that back or its master object is
/// switched.
/// </summary>
public class ColorChanger : Component
{
    readonly Dictionary<Widget, Colors> originalColors = [];
    readonly Dictionary<SceneObject, bool> originalStates = [];
    bool initialMasterState;
    bool committed;

    public sealed class Set
    {
        public List<Widget> targetWidgets { get; } = [];
        public SKColor color { get; set; } = SKColors.White;
    }

    public List<Set> sets { get; } = [];

    /// <summary>Those that are shown are hidden, and the other way round.</summary>
    public List<SceneObject> onoffSets { get; } = [];
    public SceneObject? masterObj { get; set; }
    public bool executeOnEnable { get; set; }

    public void Commit()
    {
        if (committed)
            return;
        foreach (var set in sets)
        foreach (var widget in set.targetWidgets)
        {
            originalColors.TryAdd(widget, Colors.Of(widget));
            new Colors(set.color, (set.color, set.color)).Paint(widget);
        }
        foreach (var target in onoffSets)
            if (originalStates.TryAdd(target, target.Active))
                target.Active = !target.Active;
        initialMasterState = masterObj?.ActiveInHierarchy == true;
        committed = true;
    }

    public void Rollback()
    {
        if (!committed)
            return;
        committed = false;
        foreach (var (widget, colors) in originalColors)
            colors.Paint(widget);
        foreach (var (target, active) in originalStates)
            if (target.IsAlive)
                target.Active = active;
        originalColors.Clear();
        originalStates.Clear();
    }

    /// <summary>Takes effect at the next commit; a set that doesn't exist is left alone.</summary>
    public void AddWidget(int set, Widget widget) => sets.ElementAtOrDefault(set)?.targetWidgets.Add(widget);

    public void RemoveWidget(int set, Widget widget) => sets.ElementAtOrDefault(set)?.targetWidgets.Remove(widget);

    /// <summary>
    /// The colour of a widget, and both ends of its tween, if it has one. A tween that runs goes on between them.
    /// </summary>
    readonly record struct Colors(SKColor Own, (SKColor From, SKColor To)? Ends)
    {
        public static Colors Of(Widget widget)
        {
            var tween = widget.Object.Get<ColorTween>();
            return new(
                tween is { IsPlaying: true } ? tween.To : widget.Color,
                tween == null ? null : (tween.From, tween.To)
            );
        }

        public void Paint(Widget widget)
        {
            widget.Color = Own;
            if (Ends is { } ends && widget.Object.Get<ColorTween>() is { } tween)
                (tween.From, tween.To) = ends;
        }
    }

    protected override void Enabled()
    {
        if (executeOnEnable)
            Commit();
    }

    protected override void Frame()
    {
        if (committed && masterObj != null && masterObj.ActiveInHierarchy != initialMasterState)
            Rollback();
    }
}
