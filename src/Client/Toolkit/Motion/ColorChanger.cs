using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Changes the colors of widgets and the visibility of objects, and undoes both on request or when a master object is
/// shown or hidden.
/// </summary>
public class ColorChanger : Component
{
    readonly Dictionary<Widget, Colors> originalColors = [];
    readonly Dictionary<SceneObject, bool> originalStates = [];
    bool initialMasterState;
    bool committed;

    /// <summary>Widgets that get the same color.</summary>
    public sealed class Set
    {
        public List<Widget> targetWidgets { get; } = [];
        public SKColor color { get; set; } = SKColors.White;
    }

    public List<Set> sets { get; } = [];

    /// <summary>Objects to hide if they are visible, and to show if they are hidden.</summary>
    public List<SceneObject> onoffSets { get; } = [];

    /// <summary>All changes are undone when this object is shown or hidden.</summary>
    public SceneObject? masterObj { get; set; }

    /// <summary>Whether to apply the changes whenever the component is enabled.</summary>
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

    /// <summary>
    /// Adds a widget to the set with this index. The change takes effect at the next <see cref="Commit"/>. An invalid
    /// index is ignored.
    /// </summary>
    public void AddWidget(int set, Widget widget) => sets.ElementAtOrDefault(set)?.targetWidgets.Add(widget);

    public void RemoveWidget(int set, Widget widget) => sets.ElementAtOrDefault(set)?.targetWidgets.Remove(widget);

    /// <summary>
    /// The color of a widget and both ends of its color tween, if it has one. All are changed together, because a
    /// running tween would otherwise restore the old color.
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
