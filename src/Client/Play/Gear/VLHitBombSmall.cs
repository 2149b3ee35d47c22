using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The light of a touched lane: it fills the judge circle and shines along the lane, and shrinks when the touch ends.
/// </summary>
public sealed class VLHitBombSmall : Component
{
    const float MinHeight = 0.2f;
    const float ShrinkSpeed = 4;

    static readonly SKColor beamColor = Theme.Rgb(0x8a6bff);
    static readonly SKColor fillColor = Theme.Rgb(0xa48cff);

    readonly Beam beam;
    readonly CircleFill circleFill;
    bool isActive;
    float shrinkProgress;

    public VLHitBombSmall(float size)
    {
        beam = new(beamColor)
        {
            Size = size,
            Start = 0.42f,
            Length = 3.6f,
        };
        circleFill = new() { Size = size };
        Object.With(beam, circleFill);
        Object.Active = false;
    }

    public void SetActiveHitBomb(bool flag)
    {
        if (flag == isActive)
            return;
        isActive = flag;
        if (!flag)
            return;
        Object.Active = true;
        shrinkProgress = 0;
        SetHeight(1);
    }

    protected override void Frame()
    {
        if (isActive)
            return;
        shrinkProgress += (float)Clock.DeltaTime * ShrinkSpeed;
        if (shrinkProgress < 1)
            SetHeight(1 + (MinHeight - 1) * MathF.Sin(shrinkProgress * MathF.PI / 2));
        else
            Object.Active = false;
    }

    void SetHeight(float height)
    {
        beam.Object.Scale = new(1, height, 1);
        beam.Intensity = 0.4f * height;
        circleFill.Strength = (height - MinHeight) / (1 - MinHeight);
    }

    sealed class CircleFill : Widget
    {
        public CircleFill()
        {
            Depth = PlayDepth.Beams;
            IsTouchable = false;
            Object.EulerAngles = new(PlayField.CameraPitch, 0, 0);
        }

        public float Size { get; init; }
        public float Strength { get; set; }

        protected override void Paint(SKCanvas canvas)
        {
            canvas.Scale(Size);
            JudgeOutline.Draw(canvas, 0.91f, 0.49f, NotePaints.ForColor(fillColor, 0.45f * Strength));
        }
    }
}

/// <summary>A beam of light along a lane.</summary>
public sealed class Beam : Widget
{
    public Beam(SKColor color)
    {
        Color = color;
        Depth = PlayDepth.Beams;
        IsTouchable = false;
        Object.EulerAngles = new(90, 0, 0);
    }

    public float Size { get; set; } = 1;
    public float Start { get; init; } = 0.05f;
    public float Length { get; set; }
    public float Intensity { get; set; }

    protected override void Paint(SKCanvas canvas)
    {
        canvas.Scale(Size);
        var destination = new SKRect(-0.5f, -Length, 0.5f, -Start);
        canvas.DrawImage(
            NoteAtlas.Image,
            NoteAtlas.Beam.SourceRect,
            destination,
            NoteAtlas.Smooth,
            NotePaints.ForTint(Color, Intensity, isLight: true)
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
