using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Emits particles continuously or in bursts. One widget draws all of them, so they need no objects of their own, and
/// panels clip them like any other widget.
/// </summary>
public sealed class Particles : Widget
{
    static readonly SKPaint paint = new() { IsAntialias = true };
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    readonly Particle[] particles;
    readonly Dictionary<SKColor, SKColorFilter> tints = [];
    int count;
    double pendingCount;

    /// <param name="maxCount">Maximum number of particles at a time. No more appear until others have faded.</param>
    public Particles(int maxCount = 64)
    {
        particles = new Particle[maxCount];
        IsTouchable = false;
    }

    /// <summary>Particles without a texture are drawn as circles.</summary>
    public EffectMaterial Material { get; init; } = new() { IsAdditive = true };

    /// <summary>Particles per second.</summary>
    public float Rate { get; set; }

    /// <summary>Shortest and longest lifetime in seconds.</summary>
    public (float Min, float Max) Lifetime { get; init; } = (0.5f, 1);

    /// <summary>Slowest and fastest initial speed, in units per second.</summary>
    public (float Min, float Max) Speed { get; init; } = (80, 160);

    /// <summary>Range of initial directions in degrees, counterclockwise from the right.</summary>
    public (float From, float To) Directions { get; init; } = (0, 360);

    /// <summary>Downward acceleration, in units per second squared.</summary>
    public float Gravity { get; init; }

    /// <summary>Diameter of a particle at the beginning and at the end of its life.</summary>
    public (float From, float To) Sizes { get; init; } = (16, 4);

    /// <summary>
    /// Color of a particle at the beginning and at the end of its life. With a texture, only the alpha is used.
    /// </summary>
    public (SKColor From, SKColor To) Colors { get; init; } = (SKColors.White, SKColors.White.WithAlpha(0));

    /// <summary>Size of the area in which particles appear. It is centered on the widget's position.</summary>
    public SKSize Source { get; init; }

    public void Burst(int amount)
    {
        for (int index = 0; index < amount && count < particles.Length; index++)
        {
            var (sin, cos) = MathF.SinCos(PickRandom(Directions) * MathF.PI / 180);
            float speed = PickRandom(Speed);
            particles[count++] = new(
                PickRandom((-Source.Width / 2, Source.Width / 2)),
                PickRandom((-Source.Height / 2, Source.Height / 2)),
                speed * cos,
                speed * sin,
                Age: 0,
                PickRandom(Lifetime)
            );
        }
    }

    protected override void Enabled()
    {
        count = 0;
        pendingCount = 0;
    }

    protected override void Frame()
    {
        float elapsed = (float)Clock.DeltaTime;
        for (int i = count - 1; i >= 0; i--)
        {
            ref var particle = ref particles[i];
            if (particle.Age + elapsed >= particle.Life)
                particle = particles[--count];
            else
                particle = new(
                    particle.X + particle.Right * elapsed,
                    particle.Y + (particle.Up - Gravity * elapsed / 2) * elapsed,
                    particle.Right,
                    particle.Up - Gravity * elapsed,
                    particle.Age + elapsed,
                    particle.Life
                );
        }
        pendingCount += Rate * elapsed;
        if (pendingCount < 1)
            return;
        Burst((int)pendingCount);
        pendingCount %= 1;
    }

    protected override void LateFrame() => Depth = Math.Max(Depth, Material.RenderQueue);

    protected override void Paint(SKCanvas canvas)
    {
        paint.BlendMode = Material.IsAdditive ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        for (int i = 0; i < count; i++)
        {
            ref readonly var particle = ref particles[i];
            float fraction = particle.Age / particle.Life;
            float radius = Blend.Lerp(Sizes.From, Sizes.To, fraction) / 2;
            var color = Blend.Lerp(Colors.From, Colors.To, fraction);
            if (Material.Texture is { IsAlive: true } texture)
                DrawTexture(canvas, texture, particle, radius, color.Alpha);
            else
            {
                paint.Color = color;
                canvas.DrawCircle(particle.X, -particle.Y, radius, paint);
            }
        }
    }

    void DrawTexture(SKCanvas canvas, Texture texture, in Particle particle, float radius, byte alpha)
    {
        paint.Color = SKColors.White.WithAlpha((byte)(alpha * Material.Color.Alpha / 255));
        paint.ColorFilter = GetTint(Material.Color);
        canvas.DrawImage(
            texture.Image,
            new SKRect(particle.X - radius, -particle.Y - radius, particle.X + radius, radius - particle.Y),
            smooth,
            paint
        );
        paint.ColorFilter = null;
    }

    SKColorFilter GetTint(SKColor color) =>
        tints.GetOrAdd(
            color.WithAlpha(0xff),
            static opaque => SKColorFilter.CreateBlendMode(opaque, SKBlendMode.Modulate)
        );

    static float PickRandom((float From, float To) range) =>
        Blend.Lerp(range.From, range.To, Random.Shared.NextSingle());

    readonly record struct Particle(float X, float Y, float Right, float Up, float Age, float Life);
}
