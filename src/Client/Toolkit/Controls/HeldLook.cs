using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Lets a plate, or the plate behind a row, go darker while a finger holds it.</summary>
public sealed class HeldLook : Component
{
    SKColor? usual;

    protected override void Created()
    {
        var trigger = Object.Need<Trigger>();
        trigger.Pressed.Add(() => Show(true));
        foreach (var end in (ReadOnlySpan<HandlerList>)[trigger.Released, trigger.DragStarted, trigger.DraggedOut])
            end.Add(() => Show(false));
    }

    protected override void Disabled() => Show(false);

    void Show(bool held)
    {
        if (held == usual.HasValue || (Object.Get<Container>()?.Back ?? Object.Get<Widget>()) is not { } plate)
            return;
        var color = usual ?? Theme.Lists.Held;
        usual = held ? plate.Color : null;
        plate.Color = color.WithAlpha(plate.Color.Alpha); // it may be fading
    }
}
