/*
 * Adds a single burst of sparks to the base hit effect on each Play, in colors that run from the
 * light note color to a fully transparent one.
 */
namespace Velmora;

/// <summary>Hit effect that consists of a burst of sparks.</summary>
public sealed class Coolbomb_3D : HitEffect
{
    const int ParticleCount = 24;

    readonly Particles sparks;

    public Coolbomb_3D(NoteColors colors)
        : base(colors, seconds: 0.7) =>
        sparks = new(ParticleCount)
        {
            Lifetime = (0.3f, 0.65f),
            Speed = (0.8f, 2.4f),
            Gravity = 3,
            Sizes = (0.16f, 0.03f),
            Colors = (colors.Light, colors.Color.WithAlpha(0)),
            Source = new(0.6f, 0.2f),
            Depth = PlayDepth.Hits,
        };

    public override void Play()
    {
        base.Play();
        // Set on each Play rather than once in Build, so that a burst uses the current Size.
        sparks.Object.Scale = new(Size);
        sparks.Burst(ParticleCount);
    }

    protected override void Build() => Object.With(sparks);
}
