using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// A white speech balloon that describes a widget on the page of an event. It appears above the widget, or below it if
/// there is not enough space above.
/// </summary>
public class Balloon : Column
{
    const float HorizontalPadding = 26;
    const float VerticalPadding = 20;
    const float TailSize = 36;
    const float TailRadius = 8;
    const float Distance = 16;

    readonly Shape tail = new(TailSize, TailSize, SKColors.White, TailRadius);

    public Balloon(params ReadOnlySpan<Component> contents)
    {
        Gap = 8;
        Object.Add<Panel>().Depth = 1; // In front of lists.
        tail.Object.EulerAngles = new(0, 0, 45);
        tail.Object.Add<Anchors>(); // The column must not position the tail.
        this.Padded(HorizontalPadding, VerticalPadding)
            .WithBackground(new(0, 0, SKColors.White, Theme.Cards.Radius) { Shadows = [Theme.Cards.Shadow] })
            .With(tail)
            .With(contents);
        Object.Active = false;
    }

    /// <summary>
    /// Shows the balloon next to a widget. The balloon always stays within the page, so near an edge it is not centered
    /// on the widget.
    /// </summary>
    protected void ShowNextTo(Widget target)
    {
        Object.Active = true;
        Arrange();
        var targetPosition = Object.Parent!.ToLocal(target.Object.ToWorld(new(target.Area.Center, 0)));
        float offsetY = (target.Height + Height) / 2 + Distance;
        float maxX = (HalvexEventBase.Width - Width) / 2 - Distance;
        bool isBelow = targetPosition.Y + offsetY + Height / 2 > HalvexEventBase.Height / 2;
        float x = Math.Clamp(targetPosition.X, -maxX, maxX);
        this.At(x, targetPosition.Y + (isBelow ? -offsetY : offsetY));
        float tailX = Math.Clamp(targetPosition.X - x, TailSize - Width / 2, Width / 2 - TailSize);
        tail.At(tailX, isBelow ? Height / 2 : -Height / 2);
    }
}
