/*
 * Draws a framed portrait whose background color can fade. The picture arrives through a texture
 * callback, the color comes from an interpolator that Frame advances, and Paint stacks background,
 * light, picture, shadow and frame. Highlighting turns frame and background golden, and ending it
 * restores the color last given to SetDefaultColor. The base class supplies the panel's
 * animations.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The picture of a star beside the lanes, on a background in the color of her element.</summary>
public sealed class CharacterPanel2 : IngameCharacterPanelBase
{
    const float PanelWidth = 180;
    const float PanelHeight = 236;
    const float CornerRadius = 28;
    const float BorderWidth = 5;

    /// <summary>Top of the visible part of the full-length picture, as a fraction of the picture's height.</summary>
    const float VisibleTop = 0.006f;

    /// <summary>Width of the visible part of the full-length picture, as a fraction of the picture's width.</summary>
    const float VisibleWidth = 0.74f;

    static readonly SKShader topLight = SKShader.CreateLinearGradient(
        new(0, -PanelHeight / 2),
        new(0, PanelHeight / 2),
        [Theme.White(0xa0), Theme.White(0)],
        SKShaderTileMode.Clamp
    );
    static readonly SKShader bottomShadow = SKShader.CreateLinearGradient(
        new(0, PanelHeight / 2 - 90),
        new(0, PanelHeight / 2),
        [Theme.Rgb(0x0e0828, 0), Theme.Rgb(0x0e0828, 0xcc)],
        SKShaderTileMode.Clamp
    );

    static readonly SKColor highlightColor = Theme.Rgb(0xffdf8a);
    /// <summary>
    /// Centered on the origin; it serves both as the clip and as the box that the layers fill.
    /// </summary>
    static readonly SKRoundRect outline = new(
        SKRect.Create(-PanelWidth / 2, -PanelHeight / 2, PanelWidth, PanelHeight),
        CornerRadius
    );

    /// <summary>
    /// Clamping the progress keeps a late frame from blending beyond the target color.
    /// </summary>
    readonly Interpolator<SKColor> colorInterpolator = new()
    {
        InterpolateFunc = static (from, to, progress) => Blend.Lerp(from, to, Math.Clamp(progress, 0, 1)),
    };
    Texture? characterTexture;
    SKColor defaultColor;
    bool isHighlighted; // Whether the panel has a golden frame, because the star's skill is active.

    public CharacterPanel2()
    {
        Depth = PlayDepth.Panels + 1;
        IsTouchable = false;
    }

    /// <summary>
    /// The field keeps its previous texture until the callback runs. Null requests a blank texture
    /// instead of a picture.
    /// </summary>
    public void SetCharacterSprite(CharacterFullImgBase? character)
    {
        var target = new TextureTarget(this, loaded => characterTexture = loaded);
        if (character != null)
            VL2Util.SetCharacterFullImage_Ingame2(target, character);
        else
            VL2Util.SetBlankTexture(target);
    }

    public void SetDefaultColor(SKColor color)
    {
        // Remembered because EndHighlighting returns to this color.
        defaultColor = color;
        SetBackgroundTintImm(color);
    }

    public void SetBackgroundTintImm(SKColor color)
    {
        // Ends a running fade first, so that it cannot carry on over the new color.
        colorInterpolator.Stop();
        colorInterpolator.Initialize(color);
    }

    /// <summary>Fades the background to a color in a third of a second.</summary>
    public void SetBackgroundTintIntp(SKColor color) => colorInterpolator.Begin(color, 3);

    /// <summary>
    /// The frame turns golden at once, while the background fades. EndHighlighting switches both
    /// back without a fade.
    /// </summary>
    public void BeginHighlighting()
    {
        isHighlighted = true;
        SetBackgroundTintIntp(highlightColor);
    }

    public void EndHighlighting()
    {
        isHighlighted = false;
        SetBackgroundTintImm(defaultColor);
    }

    protected override void Frame() => colorInterpolator.UpdateValue((float)Clock.DeltaTime);

    protected override void Paint(SKCanvas canvas)
    {
        float alpha = PaintColor.Alpha / 255f;
        int saved = canvas.Save();
        // Rounds the corners of the layers up to the restore. The frame is drawn after it, so its
        // outer edge is not clipped.
        canvas.ClipRoundRect(outline, SKClipOperation.Intersect, antialias: true);
        var box = outline.Rect;
        canvas.DrawRect(box, NotePaints.ForColor(colorInterpolator.GetValue(), alpha));
        canvas.DrawRect(box, NotePaints.ForShader(topLight, alpha));
        // A missing or dead texture, or one at most a pixel wide, is skipped, which leaves just
        // the background with its light and shadow.
        if (characterTexture is { IsAlive: true, Width: > 1 } texture)
        {
            // The source has the proportions of the panel, so the picture is not distorted. A
            // texture 1000 wide shows 740 of it, starting at x 130, and about 970 of its height.
            float width = texture.Width * VisibleWidth;
            var source = SKRect.Create(
                (texture.Width - width) / 2,
                texture.Height * VisibleTop,
                width,
                width * PanelHeight / PanelWidth
            );
            canvas.DrawImage(texture.Image, source, box, NoteAtlas.Smooth, NotePaints.ForDrawing(alpha));
        }
        // Drawn after the picture to darken its lowest 90 units, whereas the top light lies behind
        // it.
        canvas.DrawRect(box, NotePaints.ForShader(bottomShadow, alpha));
        canvas.RestoreToCount(saved);
        // A stroke is centered on its path, so the path is inset by half the border. Its left side
        // runs at -87.5 and covers -90 to -85, flush with the outline.
        canvas.DrawRoundRect(
            -PanelWidth / 2 + BorderWidth / 2,
            -PanelHeight / 2 + BorderWidth / 2,
            PanelWidth - BorderWidth,
            PanelHeight - BorderWidth,
            CornerRadius - BorderWidth / 2,
            CornerRadius - BorderWidth / 2,
            NotePaints.ForLine(isHighlighted ? Theme.Gold : SKColors.White, BorderWidth, alpha)
        );
    }
}
