/*
 * Lays out two bottom-aligned labels and registers both with an OrdinalNumberComponent, which Show
 * updates with the place.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A place in a ranking: its number, and the ending in smaller letters.</summary>
public sealed class PlaceLabel : Row
{
    const float EndingShare = 0.62f;
    const float EndingUp = 0.08f;

    readonly OrdinalNumberComponent parts;

    public PlaceLabel(float size, SKColor? color = null, SKColor? endingColor = null)
    {
        Label number = Text("-", size, color);
        Label ending = Text("", size * EndingShare, endingColor ?? color);
        (Gap, Align) = (2, Align.End);
        // The bottom padding lifts the smaller ending: at size 100, the ending has size 62 and 8
        // below it.
        this.With(number, Row(0, ending).Padded(0, 0, 0, size * EndingUp));
        parts = Object.Add<OrdinalNumberComponent>();
        (parts.Number, parts.OrdinalText) = (number, ending);
    }

    public void Show(int place) => parts.UpdateUI(place);
}
