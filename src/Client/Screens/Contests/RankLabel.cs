/*
 * Builds a bottom-aligned pair of labels and hands them to an OrdinalNumberComponent, so that
 * callers only pass a rank to Show.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Shows a rank as an ordinal number, with its ending in smaller letters.</summary>
public sealed class RankLabel : Row
{
    const float EndingScale = 0.62f;
    const float EndingOffsetScale = 0.08f;

    readonly OrdinalNumberComponent ordinal;

    public RankLabel(float size, SKColor? color = null, SKColor? endingColor = null)
    {
        Label number = Text("-", size, color);
        // Without its own color the ending takes that of the number, as in WeekRewardPopup, which
        // passes only one.
        Label ending = Text("", size * EndingScale, endingColor ?? color);
        Gap = 2;
        Align = Align.End;
        this.With(number, Row(0, ending).Padded(0, 0, 0, size * EndingOffsetScale));
        ordinal = Object.Add<OrdinalNumberComponent>();
        ordinal.Number = number;
        ordinal.OrdinalText = ending;
    }

    public void Show(int rank) => ordinal.UpdateUI(rank);
}
