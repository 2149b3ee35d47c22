/*
 * Builds a cord with a lantern at its end and swings both around the top of the cord. A dark and a
 * lit drawing lie on each other, and the light changes only through the opacity of the lit one.
 * Swing, appearance and light have separate animation players, so they can overlap; the light has
 * no default clip and waits for a call. FallingLanterns uses the same drawing through
 * LanternBody.Draw.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// A paper lantern that sways on its cord, high above a dialogue or in a character's hand. Scripts play the animations
/// "Light" and "Out" to switch its light.
/// </summary>
[TemplatePath("Prefabs/Scenario/Lantern", HangingVariant), TemplatePath("Prefabs/Scenario/HandLantern", HandVariant)]
sealed class PaperLantern : Component
{
    const int HangingVariant = 0;
    const int HandVariant = 1;
    const float CordWidth = 5;

    protected override void Build()
    {
        // Without a template the lantern counts as hanging.
        bool isHeld = Object.Template?.Variant == HandVariant;
        float cordLength = isHeld ? 104 : 430;
        float cordTop = isHeld ? 0 : 740;
        float maxAngle = isHeld ? 6 : 1.4f;
        float scale = isHeld ? 1.2f : 2.2f;
        Object.Add<Panel>().Depth = ScenarioLayer.Objects;
        LanternBody lit = new(isLit: true);
        LanternBody dark = new(isLit: false);
        var lantern = new Widget().With(dark, lit).At(0, -cordLength);
        lantern.Object.Scale = new(scale);
        // The origin is the top of the cord, so rotating this widget moves cord and lantern
        // together.
        var hanging = new Widget()
            .With(new Shape(CordWidth, cordLength, Theme.Night) { IsTouchable = false }.At(0, -cordLength / 2), lantern)
            .At(0, cordTop);
        Object.With(hanging);

        // The sine reaches both signs: the angle is maxAngle after 1 second and -maxAngle after 3.
        // It ends at 0, where it began, so the loop has no jump.
        var swing = hanging.Object.Add<AnimationPlayer>();
        swing.Add(
            new Clip("Swing", 4, Repeat.Loop).Rotate(hanging, 0, maxAngle, static time => MathF.Sin(time * MathF.Tau))
        );
        swing.DefaultClip = "Swing";
        // A player of its own, because scripts switch the light at once.
        var appearing = lantern.Object.Add<AnimationPlayer>();
        // Fades the cord in too, although the player sits on the lantern.
        appearing.Add(new Clip("Appear", 0.25).Fade(hanging, 0, 1));
        appearing.DefaultClip = "Appear";
        // In "Light", the factor is at least 1.3 - 0.3 = 1, so the opacity surely reaches 1 at the
        // end. Before that it can dip again: it is 1 at 70% of the clip, but about 0.78 at 78%.
        var animations = Object.Add<AnimationPlayer>();
        // The light flickers until it has its full strength.
        animations.Add(
            new Clip("Light", 1.2, Repeat.Hold).Fade(
                lit,
                0,
                1,
                static time => MathF.Min(1, time * (1.3f + 0.3f * MathF.Sin(time * 30)))
            )
        );
        animations.Add(new Clip("Out", 0.35, Repeat.Hold).Fade(lit, 1, 0));
    }

    /// <summary>The drawing of a lantern, with its glow if it is lit.</summary>
    internal sealed class LanternBody(bool isLit) : Widget
    {
        const float GlowRadius = 70;

        static readonly SKPath body = SKPath.ParseSvgPathData(
            "M-22 -30 H22 C34 -12 34 12 22 30 H-22 C-34 12 -34 -12 -22 -30 Z"
        );
        static readonly SKPath flame = SKPath.ParseSvgPathData(
            "M-8 -29 H8 C14 -12 14 12 8 29 H-8 C-14 12 -14 -12 -8 -29 Z"
        );
        static readonly SKPath caps = SKPath.ParseSvgPathData(
            "M-15 -36 H15 V-29 H-15 Z M-15 29 H15 V36 H-15 Z M-1.5 36 H1.5 V56 H-1.5 Z"
        );
        static readonly SKPaint paint = new() { IsAntialias = true };
        static readonly SKShader light = SKShader.CreateRadialGradient(
            default,
            GlowRadius,
            [Theme.Rgb(0xffd98a, 0xc0), Theme.Rgb(0xff9a3c, 0)],
            SKShaderTileMode.Clamp
        );

        /// <summary>
        /// Draws around the canvas origin, so callers place the lantern by transforming the canvas.
        /// Only the alpha of the tint matters, because the shader and the fixed colors supply the
        /// rest.
        /// </summary>
        public static void Draw(SKCanvas canvas, SKColor tint, bool isLit)
        {
            if (isLit)
            {
                paint.Shader = light;
                paint.Color = tint;
                canvas.DrawCircle(0, 0, GlowRadius, paint);
                // The paint is shared by all drawings. With the shader still set, the fills below
                // would show the glow's gradient instead of their colors.
                paint.Shader = null;
            }
            Fill(body, isLit ? Theme.Rgb(0xffb84a) : Theme.Rgb(0x5a4690));
            if (isLit)
                Fill(flame, Theme.Rgb(0xffe9a8));
            Fill(caps, isLit ? Theme.Rgb(0x8a3a4a) : Theme.Rgb(0x33235f));

            void Fill(SKPath path, SKColor color)
            {
                paint.Color = color.WithAlpha(tint.Alpha);
                canvas.DrawPath(path, paint);
            }
        }

        protected override void Build() => IsTouchable = false;

        protected override void Paint(SKCanvas canvas) => Draw(canvas, PaintColor, isLit);
    }
}
