using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Lets a plate, or the plate behind a row, go darker while a finger holds it.</summary>
public sealed class HeldLook : Component
{
    protected override void Created()
    {
        var trigger = Object.Need<Trigger>();
        trigger.Pressed.Add(() => Show(true));
        foreach (var end in (ReadOnlySpan<HandlerList>)[trigger.Released, trigger.DragStarted, trigger.DraggedOut]) end.Add(() => Show(false));
    }

    protected override void Disabled() => Show(false);

    void Show(bool held)
    {
        var plate = Object.Get<Container>()?.Back ?? Object.Get<Widget>();
        plate?.Color = (held ? Theme.Lists.Held : SKColors.White).WithAlpha(plate.Color.Alpha);
    }
}
