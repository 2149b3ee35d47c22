using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The light of a lane that is touched: it fills the circle and runs up the lane, and shrinks when the finger leaves.
/// </summary>
public sealed class VLHitBombSmall : Component
{
    const float Lowest = 0.2f;
    const float ShrinksPerSecond = 4;

    static readonly SKColor color = Theme.Rgb(0x8a6bff);
    static readonly SKColor fill = Theme.Rgb(0xa48cff);

    readonly Beam beam;
    readonly Inside inside;
    bool active;
    float shrunk;

    public VLHitBombSmall(float size)
    {
        (beam, inside) = (
            new(color)
            {
                Size = size,
                Start = 0.42f,
                Length = 3.6f,
            },
            new() { Size = size }
        );
        Object.With(beam, inside);
        Object.Active = false;
    }

    public void SetActiveHitBomb(bool flag)
    {
        if (flag == active)
            return;
        active = flag;
        if (!flag)
            return;
        Object.Active = true;
        SetHeight(1);
    }

    protected override void Frame()
    {
        if (active)
            return;
        shrunk += (float)Clock.Delta * ShrinksPerSecond;
        if (shrunk < 1)
            SetHeight(1 + (Lowest - 1) * MathF.Sin(shrunk * MathF.PI / 2));
        else
            Object.Active = false;
    }

    void SetHeight(float height)
    {
        if (height == 1)
            shrunk = 0;
        beam.Object.Scale = new(1, height, 1);
        beam.Strength = 0.6f * height;
        inside.Strength = (height - Lowest) / (1 - Lowest);
    }

    sealed class Inside : Widget
    {
        public Inside() =>
            (Depth, Touchable, Object.Angles) = (PlayDepth.Beams, false, new(PlayField.CameraPitch, 0, 0));

        public float Size { get; init; }
        public float Strength { get; set; }

        protected override void Paint(SKCanvas canvas)
        {
            canvas.Scale(Size);
            JudgeOutline.Draw(canvas, 0.91f, 0.49f, NoteInk.Plain(fill, 0.9f * Strength));
        }
    }
}

/// <summary>Light that runs up a lane.</summary>
public sealed class Beam : Widget
{
    public Beam(SKColor color) =>
        (Color, Depth, Touchable, Object.Angles) = (color, PlayDepth.Beams, false, new(90, 0, 0));

    public float Size { get; set; } = 1;
    public float Start { get; init; } = 0.05f;
    public float Length { get; set; }
    public float Strength { get; set; }

    protected override void Paint(SKCanvas canvas)
    {
        canvas.Scale(Size);
        var place = new SKRect(-0.5f, -Length, 0.5f, -Start);
        canvas.DrawImage(
            NoteSheet.Image,
            NoteSheet.Beam.Pixels,
            place,
            NoteSheet.Smooth,
            NoteInk.Tinted(Color, Strength, isLight: true)
        );
    }
}

/// <summary>The lights of all lanes, by track.</summary>
public sealed class VLHitBombs(params VLHitBombSmall[] m_HitBombs)
{
    public void ActiveHitBombSmall_ByTrack(uint trackIndex) => Set(trackIndex, true);

    public void InactiveHitBombSmall_ByTrack(uint trackIndex) => Set(trackIndex, false);

    void Set(uint trackIndex, bool isOn)
    {
        if (trackIndex < m_HitBombs.Length)
            m_HitBombs[trackIndex].SetActiveHitBomb(isOn);
    }
}
