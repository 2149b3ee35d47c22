using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The picture of a star beside the gear, on a ground in the colour of her element.</summary>
public sealed class CharacterPanel2 : IngameCharacterPanelBase
{
    const float Wide = 180;
    const float High = 236;
    const float Corner = 28;
    const float Line = 5;

    /// <summary>The part of a whole figure that is shown: from the head down.</summary>
    const float TopShare = 0.006f;
    const float WidthShare = 0.74f;

    static readonly SKShader sheen = SKShader.CreateLinearGradient(
        new(0, -High / 2),
        new(0, High / 2),
        [Theme.White(0xa0), Theme.White(0)],
        SKShaderTileMode.Clamp
    );
    static readonly SKShader shade = SKShader.CreateLinearGradient(
        new(0, High / 2 - 90),
        new(0, High / 2),
        [Theme.Rgb(0x0e0828, 0), Theme.Rgb(0x0e0828, 0xcc)],
        SKShaderTileMode.Clamp
    );

    static readonly SKColor highlightColor = Theme.Rgb(0xffdf8a);
    static readonly SKRoundRect edge = new(SKRect.Create(-Wide / 2, -High / 2, Wide, High), Corner);

    readonly Interpolator<SKColor> colorInterpolator = new()
    {
        InterpolateFunc = static (from, to, share) => Blend.Mix(from, to, Math.Clamp(share, 0, 1)),
    };
    Picture? picture;
    SKColor defaultColor;
    bool isHighlit; // by a golden frame, while her skill runs

    public CharacterPanel2() => (Depth, Touchable) = (PlayDepth.Panels + 1, false);

    public void SetCharacterSprite(CharacterFullImgBase? character)
    {
        var target = new PictureTarget(this, loaded => picture = loaded);
        if (character != null)
            VL2Util.SetCharacterFullImage_Ingame2(target, character);
        else
            VL2Util.SetBlankTexture(target);
    }

    public void SetDefaultColor(SKColor color)
    {
        defaultColor = color;
        SetBackgroundTintImm(color);
    }

    public void SetBackgroundTintImm(SKColor color)
    {
        colorInterpolator.Stop();
        colorInterpolator.Initialize(color);
    }

    /// <summary>Fades to a colour in a third of a second.</summary>
    public void SetBackgroundTintIntp(SKColor color) => colorInterpolator.Begin(color, 3);

    public void BeginHighlighting()
    {
        isHighlit = true;
        SetBackgroundTintIntp(highlightColor);
    }

    public void EndHighlighting()
    {
        isHighlit = false;
        SetBackgroundTintImm(defaultColor);
    }

    protected override void Frame() => colorInterpolator.UpdateValue((float)Clock.Delta);

    protected override void Paint(SKCanvas canvas)
    {
        float alpha = Shade.Alpha / 255f;
        int saved = canvas.Save();
        canvas.ClipRoundRect(edge, SKClipOperation.Intersect, antialias: true);
        var box = edge.Rect;
        canvas.DrawRect(box, NoteInk.Plain(colorInterpolator.GetValue(), alpha));
        canvas.DrawRect(box, NoteInk.Shaded(sheen, alpha));
        if (picture is { Alive: true, Width: > 1 } figure)
        {
            float width = figure.Width * WidthShare;
            var part = SKRect.Create((figure.Width - width) / 2, figure.Height * TopShare, width, width * High / Wide);
            canvas.DrawImage(figure.Image, part, box, NoteSheet.Smooth, NoteInk.Faded(alpha));
        }
        canvas.DrawRect(box, NoteInk.Shaded(shade, alpha));
        canvas.RestoreToCount(saved);
        canvas.DrawRoundRect(
            -Wide / 2 + Line / 2,
            -High / 2 + Line / 2,
            Wide - Line,
            High - Line,
            Corner - Line / 2,
            Corner - Line / 2,
            NoteInk.Line(isHighlit ? Theme.Gold : SKColors.White, Line, alpha)
        );
    }
}
