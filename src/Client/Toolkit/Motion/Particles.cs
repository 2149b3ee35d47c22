using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Small pictures that fly up and fade, in a steady stream or in bursts. All of them are one widget: a panel cuts them,
/// and they cost no objects.
/// </summary>
public sealed class Particles : Widget
{
    static readonly SKPaint paint = new() { IsAntialias = true };
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    readonly Grain[] grains;
    readonly Dictionary<SKColor, SKColorFilter> tints = [];
    int count;
    double due;

    /// <param name="most">What comes beyond these waits until others have faded.</param>
    public Particles(int most = 64) => (grains, Touchable) = (new Grain[most], false);

    /// <summary>Without a picture they are round.</summary>
    public EffectMaterial Material { get; init; } = new() { Added = true };

    /// <summary>How many come in a second.</summary>
    public float Rate { get; set; }

    /// <summary>In seconds.</summary>
    public (float Least, float Most) Life { get; init; } = (0.5f, 1);

    /// <summary>At their beginning, in units a second.</summary>
    public (float Least, float Most) Speed { get; init; } = (80, 160);

    /// <summary>Where to, in degrees from the right, against the clock.</summary>
    public (float From, float To) Ways { get; init; } = (0, 360);

    /// <summary>Draws them down.</summary>
    public float Gravity { get; init; }

    /// <summary>Over their life, as their colours.</summary>
    public (float From, float To) Sizes { get; init; } = (16, 4);
    public (SKColor From, SKColor To) Colors { get; init; } = (SKColors.White, SKColors.White.WithAlpha(0));

    /// <summary>They come from anywhere in a box of this size.</summary>
    public SKSize Source { get; init; }

    public void Burst(int number)
    {
        for (int i = 0; i < number && count < grains.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(Pick(Ways) * MathF.PI / 180);
            float speed = Pick(Speed);
            grains[count++] = new(
                Pick((-Source.Width / 2, Source.Width / 2)),
                Pick((-Source.Height / 2, Source.Height / 2)),
                speed * cos,
                speed * sin,
                0,
                Pick(Life)
            );
        }
    }

    protected override void Enabled() => (count, due) = (0, 0);

    protected override void Frame()
    {
        float passed = (float)Clock.Delta;
        for (int i = count - 1; i >= 0; i--)
        {
            ref var grain = ref grains[i];
            if (grain.Age + passed >= grain.Life)
                grain = grains[--count];
            else
                grain = new(
                    grain.X + grain.Right * passed,
                    grain.Y + (grain.Up - Gravity * passed / 2) * passed,
                    grain.Right,
                    grain.Up - Gravity * passed,
                    grain.Age + passed,
                    grain.Life
                );
        }
        due += Rate * passed;
        if (due < 1)
            return;
        Burst((int)due);
        due %= 1;
    }

    protected override void LateFrame() => Depth = Math.Max(Depth, Material.RenderQueue);

    protected override void Paint(SKCanvas canvas)
    {
        paint.BlendMode = Material.Added ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        for (int i = 0; i < count; i++)
        {
            ref readonly var grain = ref grains[i];
            float share = grain.Age / grain.Life;
            float half = Blend.Mix(Sizes.From, Sizes.To, share) / 2;
            var color = Blend.Mix(Colors.From, Colors.To, share);
            if (Material.Texture is not { Alive: true } picture)
            {
                paint.Color = color;
                canvas.DrawCircle(grain.X, -grain.Y, half, paint);
                continue;
            }
            paint.Color = SKColors.White.WithAlpha((byte)(color.Alpha * Material.Color.Alpha / 255));
            paint.ColorFilter = TintOf(Material.Color);
            canvas.DrawImage(
                picture.Image,
                new SKRect(grain.X - half, -grain.Y - half, grain.X + half, half - grain.Y),
                smooth,
                paint
            );
            paint.ColorFilter = null;
        }
    }

    SKColorFilter TintOf(SKColor color)
    {
        color = color.WithAlpha(0xff);
        if (!tints.TryGetValue(color, out var tint))
            tints[color] = tint = SKColorFilter.CreateBlendMode(color, SKBlendMode.Modulate);
        return tint;
    }

    static float Pick((float From, float To) range) => Blend.Mix(range.From, range.To, Random.Shared.NextSingle());

    readonly record struct Grain(float X, float Y, float Right, float Up, float Age, float Life);
}
