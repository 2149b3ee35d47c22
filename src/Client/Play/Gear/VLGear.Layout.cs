using Orrik.Host;
using static Velmora.VLScoreEvent;

namespace Velmora;

partial class VLGear
{
    readonly GearSide left = new();
    readonly GearSide right = new();

    KDCoordConverter m_CoordConverterForwardLeft = null!;
    KDCoordConverter m_CoordConverterForwardRight = null!;
    KDCoordConverter m_CoordConverterBackwardLeft = null!;
    KDCoordConverter m_CoordConverterBackwardRight = null!;
    KDCoordConverter m_CoordConverterCenterL = null!;
    KDCoordConverter m_CoordConverterCenterR = null!;

    public VLHitBombs m_HitBombAll { get; private set; } = null!;

    /// <summary>
    /// Slides of this chart leave the circles of two lines: then each side shows the lanes beside its circle.
    /// </summary>
    public bool HasOuterLanes
    {
        set
        {
            m_TouchUnit.HasOuterLanes = value;
            foreach (
                var lanes in (ReadOnlySpan<KDCoordConverter>)[m_CoordConverterForwardLeft, m_CoordConverterForwardRight]
            )
                (lanes.m_Lights!.Lanes, lanes.m_Lights.Reach) = value ? (3, 1.54f) : (1, 0.82f);
        }
    }

    protected override void Build()
    {
        Object.With(left, right);
        left.SetUp(-1);
        right.SetUp(1);
        m_CoordConverterForwardLeft = Lanes(left, PlayField.ForwardAngle, 1, lines: 2, 0.82f);
        m_CoordConverterForwardRight = Lanes(right, PlayField.ForwardAngle, 1, lines: 2, 0.82f);
        m_CoordConverterBackwardLeft = Lanes(left, PlayField.BackwardAngle, 3, lines: 6, 1.54f);
        m_CoordConverterBackwardRight = Lanes(right, PlayField.BackwardAngle, 3, lines: 6, 1.54f);
        m_CoordConverterCenterL = Lanes(left, PlayField.CentreAngle, 2, lines: 4, 1.24f, gap: 1.2f);
        m_CoordConverterCenterR = Lanes(right, PlayField.CentreAngle, 2, lines: 4, 1.24f, gap: 1.2f);

        m_JudgeLineEffect = new(
            Circles(eNoteSide.LeftForward, m_CoordConverterForwardLeft, 0),
            Circles(eNoteSide.RightForward, m_CoordConverterForwardRight, 0),
            Circles(eNoteSide.LeftBackward, m_CoordConverterBackwardLeft, -1, 0, 1),
            Circles(eNoteSide.RightBackward, m_CoordConverterBackwardRight, -1, 0, 1),
            Circles(eNoteSide.CenterLeft, m_CoordConverterCenterL, 1, 0),
            Circles(eNoteSide.CenterRight, m_CoordConverterCenterR, 0, -1)
        );
        m_JudgeLineEffect.Create();

        m_HitBombAll = new([
            .. Enumerable.Range(0, VLDefine.ENUM_SCORE_PLAY_TRACKNUM).Select(track => Light((uint)track)),
        ]);
        m_GearAnimator = Object.Add<GearAnimator>();
        m_GearAnimator.SetUp(left, right, OffCenterLight_WhenAnimationIsEnd, OnIntroAnimationEnd);
    }

    /// <summary>
    /// A set of lanes on a face of its side. The centre has its middle lane further out than its own middle.
    /// </summary>
    static KDCoordConverter Lanes(GearSide side, float angle, int lanes, int lines, float reach, float gap = 1)
    {
        float middle = lanes == 2 ? -side.Sign * gap / 2 : 0;
        var converter = new KDCoordConverter { m_IsLeftSide = side.Sign < 0 }.Measure(
            gap,
            Theme.Notes.Scale(lines),
            middle
        );
        converter.m_Lights = new()
        {
            Reach = reach,
            Lanes = lanes,
            LaneGap = gap,
        };
        converter.Object.With(converter.m_Lights.At(middle, PlayField.NoteUp.Y));
        side.Add(converter, angle, -middle);
        return converter;
    }

    static VLJudgeCircleUnit Circles(eNoteSide side, KDCoordConverter lanes, params int[] offsets) =>
        new(side, lanes.NoteSize, [.. offsets.Select(lanes.Marker)]);

    VLHitBombSmall Light(uint track)
    {
        var lanes = GetCoordConverter_ByTrackIndex(track)!;
        var light = new VLHitBombSmall(lanes.NoteSize);
        light.Object.Parent = lanes.Marker(GetTrackOffsetByIndex(track));
        return light;
    }
}
