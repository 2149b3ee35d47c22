using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Golden seal with the grade or the rank of a play. It drops onto the card of the page.</summary>
public sealed class Seal : Widget
{
    const int SpikeCount = 16;
    const float InnerRadius = 0.845f;
    const float RimWidth = 12;
    const string DropClip = "Land";

    readonly AnimationPlayer clips = new();

    public Seal(float size, Widget contents)
    {
        SetSize(size, size);
        using var burst = new SKPathBuilder();
        burst.AddPoly([.. Enumerable.Range(0, 2 * SpikeCount).Select(CreateCorner)], close: true);
        clips.Add(
            new Clip(DropClip, 0.45)
                .Scale(this, 2.6f, 1, Ease.OutBounce)
                .Rotate(this, 24, 0, Ease.OutCubic, (0, 0.3))
                .Fade(this, 0, 1, during: (0, 0.12))
        );
        this.With(
            new Shape
            {
                Path = burst.Detach(),
                Fill = new(180, (0, Theme.Rgb(0xffe08a)), (1, Theme.Rgb(0xff9db8))),
                Stroke = new(RimWidth, SKColors.White),
                Shadows = [new(8, 20, Theme.TextColor.WithAlpha(0x50))],
            },
            contents,
            clips
        );
        Object.Active = false;

        SKPoint CreateCorner(int index)
        {
            var (sin, cos) = MathF.SinCos(index * MathF.PI / SpikeCount);
            float radius = size / 2 * (index % 2 == 0 ? 1 : InnerRadius);
            return new(radius * sin, -radius * cos);
        }
    }

    public void Drop()
    {
        if (Object.Active)
            return;
        Object.Active = true;
        clips.Play(DropClip);
    }
}
