using SkiaSharp;

namespace Orrik.Host;

partial class Image
{
    static readonly SKPaint paint = new() { IsAntialias = true };
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);
    static readonly SKSamplingOptions mipmapped = new(SKFilterMode.Linear, SKMipmapMode.Nearest);
    static readonly SKRoundRect clipOutline = new();
    static readonly SKRect fullRect = SKRect.Create(1, 1);

    PaintCache paintCache;
    Sprite? latticeSprite;
    SKLattice lattice;
    SKShader? shader;
    (Texture Texture, SKRect Box, SKRect SourceRect, (float From, float To)? Fade) shaderKey;

    protected internal override void Paint(SKCanvas canvas)
    {
        if (Sprite is not { Texture.IsAlive: true } sprite || FillAmount <= 0)
            return;
        var box = PaintBounds;
        if (Halo is { } halo)
            PaintHalo(canvas, sprite, box, halo);
        paintCache.Apply(paint, PaintColor);
        if (Saturation != 1)
            paint.ColorFilter = GetSaturationFilter(paint.ColorFilter);
        paint.BlendMode = IsAdditive ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        PaintVisiblePart(canvas, sprite, box);
    }

    /// <summary>
    /// Draws the image without the parts that are cut off by the fill amount and the rounded corners.
    /// </summary>
    void PaintVisiblePart(SKCanvas canvas, Sprite sprite, SKRect box)
    {
        if (FillAmount >= 1 && Radius <= 0 && !FlipX && !FlipY)
        {
            PaintSprite(canvas, sprite, box);
            return;
        }
        int saved = canvas.Save();
        if (FillAmount < 1)
            ClipToFillAmount(canvas, box);
        if (Radius > 0)
        {
            clipOutline.SetRect(box, Math.Min(Radius, Math.Min(box.Width, box.Height) / 2), RoundedCorners);
            canvas.ClipRoundRect(clipOutline, SKClipOperation.Intersect, antialias: true);
        }
        canvas.Scale(FlipX ? -1 : 1, FlipY ? -1 : 1, box.MidX, box.MidY);
        PaintSprite(canvas, sprite, box);
        canvas.RestoreToCount(saved);
    }

    void PaintSprite(SKCanvas canvas, Sprite sprite, SKRect box)
    {
        if (Fade != null || !fullRect.Contains(SourceRect))
        {
            paint.Shader = GetShader(sprite.Texture, box);
            canvas.DrawRect(box, paint);
            paint.Shader = null;
        }
        else if (sprite.Border != default)
        {
            if (latticeSprite != sprite)
            {
                latticeSprite = sprite;
                lattice = CreateLattice(sprite);
            }
            canvas.DrawImageLattice(sprite.Texture.Image, lattice, box, SKFilterMode.Linear, paint);
        }
        else
        {
            var area = sprite.Area;
            var from = SKRect.Create(
                area.Left + SourceRect.Left * area.Width,
                area.Top + SourceRect.Top * area.Height,
                SourceRect.Width * area.Width,
                SourceRect.Height * area.Height
            );
            // Strongly reduced images are drawn from smaller copies (mipmaps), which avoids flickering.
            bool isSmall = box.Width * PixelDensity < from.Width / 2;
            var sampling = IsPixelArt ? SKSamplingOptions.Default : smooth;
            if (isSmall)
                sampling = mipmapped;
            canvas.DrawImage(sprite.Texture.Image, from, box, sampling, paint);
        }
    }

    /// <summary>Restricts drawing to the part that <see cref="FillAmount"/> leaves visible.</summary>
    void ClipToFillAmount(SKCanvas canvas, SKRect box)
    {
        if (FillDirection is FillDirection.Clockwise or FillDirection.Counterclockwise)
        {
            float radius = box.Width + box.Height; // Reaches beyond the corners.
            using var builder = new SKPathBuilder();
            builder.MoveTo(box.MidX, box.MidY);
            builder.ArcTo(
                SKRect.Create(box.MidX - radius, box.MidY - radius, 2 * radius, 2 * radius),
                startAngle: -90,
                sweepAngle: (FillDirection == FillDirection.Clockwise ? 360 : -360) * FillAmount,
                forceMoveTo: false
            );
            builder.Close();
            using var wedge = builder.Detach();
            canvas.ClipPath(wedge, SKClipOperation.Intersect, antialias: true);
            return;
        }
        switch (FillDirection)
        {
            case FillDirection.Right:
                box.Right = box.Left + FillAmount * box.Width;
                break;
            case FillDirection.Left:
                box.Left = box.Right - FillAmount * box.Width;
                break;
            case FillDirection.Up:
                box.Top = box.Bottom - FillAmount * box.Height;
                break;
            case FillDirection.Down:
                box.Bottom = box.Top + FillAmount * box.Height;
                break;
        }
        canvas.ClipRect(box, SKClipOperation.Intersect, antialias: true);
    }

    /// <summary>Returns a shader that repeats the texture and applies <see cref="Fade"/>.</summary>
    SKShader GetShader(Texture texture, SKRect box)
    {
        if (shader != null && shaderKey == (texture, box, SourceRect, Fade))
            return shader;
        shader?.Dispose();
        shaderKey = (texture, box, SourceRect, Fade);

        float scaleX = box.Width / (SourceRect.Width * texture.Width);
        float scaleY = box.Height / (SourceRect.Height * texture.Height);
        var matrix = SKMatrix.CreateScaleTranslation(
            scaleX,
            scaleY,
            box.Left - SourceRect.Left * texture.Width * scaleX,
            box.Top - SourceRect.Top * texture.Height * scaleY
        );
        var pattern = texture.Image.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, smooth, matrix);
        if (Fade is not var (from, to))
            return shader = pattern;

        using (pattern)
        using (
            var fade = SKShader.CreateLinearGradient(
                new(0, -from),
                new(0, -to),
                [SKColors.White, SKColors.Transparent],
                SKShaderTileMode.Clamp
            )
        )
            return shader = SKShader.CreateCompose(fade, pattern, SKBlendMode.SrcIn);
    }

    /// <summary>Divides a sprite along its borders.</summary>
    static SKLattice CreateLattice(Sprite sprite)
    {
        var area = sprite.Area;
        var border = sprite.Border;
        return new()
        {
            Bounds = area,
            XDivs = [area.Left + border.Left, area.Right - border.Right],
            YDivs = [area.Top + border.Top, area.Bottom - border.Bottom],
        };
    }
}
