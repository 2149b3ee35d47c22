using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Lets a plate, or the plate behind a row, go darker while a finger holds it.</summary>
public sealed class PressedEffect : Component
{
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
        if (
            isPressed == normalColor.HasValue
            || (Object.Get<Container>()?.BackgroundWidget ?? Object.Get<Widget>()) is not { } widget
        )
            return;
        var color = normalColor ?? Theme.Lists.PressedTint;
        normalColor = isPressed ? widget.Color : null;
        widget.Color = color.WithAlpha(widget.Color.Alpha); // it may be fading
    }
}
