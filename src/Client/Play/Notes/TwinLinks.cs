using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Draws golden lines between notes that have to be hit at the same time.</summary>
public sealed class TwinLinks : Widget
{
    static readonly SKColor coreColor = Theme.Rgb(0xfff0a6);

    static readonly float[] glowHalfWidths = [0.16f, 0.11f, 0.07f];

    readonly List<(float Left, float Right, float Z)> links = new(32);

    public TwinLinks()
    {
        Depth = PlayDepth.Links;
        IsTouchable = false;
        Object.EulerAngles = new(90, 0, 0);
    }

    public void Clear() => links.Clear();

    public void Add(float x, float otherX, float z) => links.Add((Math.Min(x, otherX), Math.Max(x, otherX), z));

    protected override void Paint(SKCanvas canvas)
    {
        canvas.Scale(1, -1);
        foreach (var (left, right, z) in links)
        {
            float alpha = NoteMaterial.Shared.GetAlpha(z);
            if (alpha <= 0)
                continue;
            foreach (float halfWidth in glowHalfWidths)
                canvas.DrawRect(
                    new SKRect(left, z - halfWidth, right, z + halfWidth),
                    NotePaints.ForColor(Theme.Gold, 0.22f * alpha)
                );
            canvas.DrawRect(new SKRect(left, z - 0.04f, right, z + 0.04f), NotePaints.ForColor(coreColor, alpha));
        }
    }
}
