using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Darkens the widget on its object while it is pressed. For a container with a background, darkens only that.
/// </summary>
public sealed class PressedEffect : Component
{
    /// <summary>Color of the widget before it was pressed, or null while it isn't pressed.</summary>
    SKColor? normalColor;

    protected override void Created()
    {
        var trigger = Object.GetOrAdd<Trigger>();
        trigger.Pressed.Add(() => SetPressed(true));
        foreach (var handlers in (ReadOnlySpan<HandlerList>)[trigger.Released, trigger.DragStarted, trigger.DraggedOut])
            handlers.Add(() => SetPressed(false));
    }

    protected override void Disabled() => SetPressed(false);

    void SetPressed(bool isPressed)
    {
        if (isPressed == normalColor.HasValue)
            return;
        var widget = Object.Get<Container>()?.BackgroundWidget ?? Object.Get<Widget>();
        if (widget == null)
            return;
        var color = normalColor ?? Theme.Lists.PressedTint;
        normalColor = isPressed ? widget.Color : null;
        // Keep the current opacity, because the widget may be fading in or out.
        widget.Color = color.WithAlpha(widget.Color.Alpha);
    }
}
