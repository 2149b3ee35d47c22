using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

partial class Camera
{
    SKSurface? targetSheet;

    /// <summary>Draws what it sees into its <see cref="Target"/> now, even while it is off.</summary>
    public void Render()
    {
        if (Target is not { Alive: true } target || GameHost.Current is not { } host)
            return;
        host.Fit(ref targetSheet, new(target.Width, target.Height));
        targetSheet.Canvas.ResetMatrix();
        targetSheet.Canvas.Clear();
        var reach = new Vector2(target.Width, target.Height) / 2;
        list.Fill();
        list.Paint(targetSheet.Canvas, reach, fieldMiddle * (reach.Y / HalfHeight));
        target.Replace(targetSheet.Snapshot());
    }

    /// <summary>
    /// Draws what it sees now, on a canvas where the field has this middle and reaches so far to its sides.
    /// </summary>
    internal void Draw(SKCanvas canvas, Vector2 middleOfField, Vector2 reachOfField)
    {
        if (Target != null)
        {
            Render();
            return;
        }
        var scale = reachOfField / fieldMiddle;
        var place = Place;
        var middle = middleOfField + (place.Middle - fieldMiddle) * scale;
        int saved = canvas.Save();
        if (Area != whole)
        {
            var corner = middleOfField - reachOfField;
            canvas.ResetMatrix();
            canvas.ClipRect(
                SKRect.Create(
                    corner.X + Area.Left * 2 * reachOfField.X,
                    corner.Y + Area.Top * 2 * reachOfField.Y,
                    Area.Width * 2 * reachOfField.X,
                    Area.Height * 2 * reachOfField.Y
                )
            );
        }
        list.Fill();
        list.Paint(canvas, middle, place.Reach * scale);
        canvas.RestoreToCount(saved);
    }
}
