using SkiaSharp;

namespace Orrik.Host;

partial class Label
{
    const float CapHeight = 0.72f;

    static readonly SKPaint pen = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
    static readonly SKPaint veil = new();

    // Smoothed dark letters look thinner than light ones: their edges get more weight.
    static readonly SKMaskFilter ink = SKMaskFilter.CreateTable([
        .. Enumerable.Range(0, 256).Select(static cover => (byte)(cover + cover * (255 - cover) / 510)),
    ]);

    readonly TextRuns runs = new();
    bool runsChanged = true;
    SKShader? shader;
    (float Top, float Pitch, float Size, (SKColor, SKColor)?) shaderMadeFor;

    protected internal override void Paint(SKCanvas canvas)
    {
        BuildRuns();
        if (Text.Length == 0 || Shade.Alpha == 0)
            return;

        float border = Border;
        bool fadesAsOne = Shade.Alpha < 255 && (border > 0 || Shadow != null);
        if (fadesAsOne)
        {
            veil.Color = SKColors.White.WithAlpha(Shade.Alpha);
            canvas.SaveLayer(Reach(), veil);
        }

        if (Shadow is { } shadow)
        {
            pen.MaskFilter = Blurs.Of(shadow.Blur);
            canvas.Translate(shadow.X, shadow.Y);
            Draw(canvas, shadow.Color, border);
            canvas.Translate(-shadow.X, -shadow.Y);
            pen.MaskFilter = null;
        }
        if (Rim is { } rim)
            Draw(canvas, rim.Color, border);
        if (Outline is { } outline)
            Draw(canvas, outline.Color, outline.Width);

        pen.Style = SKPaintStyle.Fill;
        pen.Color = fadesAsOne ? Shade.WithAlpha(255) : Shade;
        pen.Shader = shader;
        pen.MaskFilter = shader == null && IsDark(Shade) ? ink : null;
        runs.Draw(canvas, pen, inOwnColors: true);
        pen.Shader = null;
        pen.MaskFilter = null;

        if (fadesAsOne)
            canvas.Restore();
    }

    protected override void Destroyed()
    {
        runs.Dispose();
        shader?.Dispose();
        shader = null;
        shaderMadeFor = default;
        runsChanged = true;
    }

    /// <summary>The box with the shadow around it.</summary>
    SKRect Reach()
    {
        var (_, x, y, blur) = Shadow ?? default;
        return SKRect.Inflate(Box, Math.Abs(x) + 2 * blur + 1, Math.Abs(y) + 2 * blur + 1);
    }

    void Draw(SKCanvas canvas, SKColor color, float border)
    {
        pen.Style = border > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        pen.StrokeWidth = 2 * border;
        pen.Color = color;
        runs.Draw(canvas, pen);
    }

    static bool IsDark(SKColor color) => color.Red * 2 + color.Green * 5 + color.Blue < 8 * 110;

    void BuildRuns()
    {
        Fit();
        if (!runsChanged)
            return;
        float border = Border;
        var box = Box;
        box.Inflate(-border, -border);
        typesetting.Place(box, Align, PivotY);
        runs.Build(typesetting, Struck, LettersShown ?? int.MaxValue);
        runsChanged = false;
        MakeShader();
    }

    // The same colours in every line, from the top of its capitals to the base line.
    void MakeShader()
    {
        float size = typesetting.Size;
        float pitch = typesetting.Pitch;
        float top = typesetting.Lines[0].Origin.Y - CapHeight * size;
        if (shaderMadeFor == (top, pitch, size, Gradient))
            return;
        shaderMadeFor = (top, pitch, size, Gradient);
        shader?.Dispose();
        shader = null;
        if (Gradient is not { } colors)
            return;

        float end = CapHeight * size / pitch;
        float next = (1 + end) / 2;
        shader = SKShader.CreateLinearGradient(
            new(0, top),
            new(0, top + pitch),
            [colors.Top, colors.Bottom, colors.Bottom, colors.Top, colors.Top],
            [0, end, next, next, 1],
            SKShaderTileMode.Repeat
        );
    }
}
