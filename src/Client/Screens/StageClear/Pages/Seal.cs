using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A golden seal that falls on the card, with the grade or the place that a play reached.</summary>
public sealed class Seal : Widget
{
    const int Spikes = 16;
    const float Inner = 0.845f;
    const float Rim = 12;
    const string Landing = "Land";

    readonly ClipPlayer clips = new();

    public Seal(float size, Widget contents)
    {
        SetSize(size, size);
        using var burst = new SKPathBuilder();
        burst.AddPoly([.. Enumerable.Range(0, 2 * Spikes).Select(Corner)], close: true);
        clips.Add(
            new Clip(Landing, 0.45)
                .Scale(this, 2.6f, 1, Ease.OutBounce)
                .Turn(this, 24, 0, Ease.OutCubic, (0, 0.3))
                .Fade(this, 0, 1, during: (0, 0.12))
        );
        this.With(
            new Shape
            {
                Path = burst.Detach(),
                Fill = new(180, (0, Theme.Rgb(0xffe08a)), (1, Theme.Rgb(0xff9db8))),
                Stroke = new(Rim, SKColors.White),
                Shadows = [new(8, 20, Theme.Ink.WithAlpha(0x50))],
            },
            contents,
            clips
        );
        Object.Active = false;

        SKPoint Corner(int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / Spikes);
            float reach = size / 2 * (i % 2 == 0 ? 1 : Inner);
            return new(reach * sin, -reach * cos);
        }
    }

    public void Land()
    {
        if (Object.Active)
            return;
        Object.Active = true;
        clips.Play(Landing);
    }
}
