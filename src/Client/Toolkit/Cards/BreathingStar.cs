using Orrik.Host;

namespace Velmora;

/// <summary>A star from head to feet, who breathes. She stands on her object's place.</summary>
public sealed class BreathingStar : Image
{
    const string Breathe = "Breathe";
    const double Seconds = 3;
    const float Shape = 1278f / 568;
    const float Way = 0.01f;

    public BreathingStar(float width)
    {
        (Width, Height, Pivot) = (width, width * Shape, Pivot.Bottom);
        var breath = Object.Add<ClipPlayer>();
        breath.DefaultClip = Breathe;
        breath.Add(
            new Clip(Breathe, Seconds, Repeat.Loop).Number(
                way => Object.Scale = new(1, 1 + Way * (0.5f - MathF.Cos(way * MathF.Tau) / 2), 1),
                0,
                1
            )
        );
    }
}
