namespace Velmora;

/// <summary>A hit as a burst of sparks, in place of a drawn one.</summary>
public sealed class Coolbomb_3D : HitPicture
{
    const int Sparks = 24;

    readonly Particles sparks;

    public Coolbomb_3D(NoteColors colors)
        : base(colors, seconds: 0.7) =>
        sparks = new(Sparks)
        {
            Life = (0.3f, 0.65f),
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
        sparks.Object.Scale = new(Size);
        sparks.Burst(Sparks);
    }

    protected override void Build() => Object.With(sparks);
}
