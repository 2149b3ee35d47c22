using Orrik.Host;
using static Velmora.VLScoreEvent;

namespace Velmora;

// The sides of the gear with their sets of lanes.
partial class VLGear
{
    // Distances from the center of a set of lanes to its edges.
    const float OneLaneHalfWidth = 0.82f;
    const float TwoLanesHalfWidth = 1.24f;
    const float ThreeLanesHalfWidth = 1.54f;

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
    /// Whether the chart has slides on the lanes beside the two judge circles of the forward lanes. If so, these lanes
    /// are visible and accept touches.
    /// </summary>
    public bool HasOuterLanes
    {
        set
        {
            m_TouchUnit.HasOuterLanes = value;
            foreach (
                var lanes in (ReadOnlySpan<KDCoordConverter>)[m_CoordConverterForwardLeft, m_CoordConverterForwardRight]
            )
            {
                lanes.m_Lights!.LaneCount = value ? 3 : 1;
                lanes.m_Lights.HalfWidth = value ? ThreeLanesHalfWidth : OneLaneHalfWidth;
            }
        }
    }

    protected override void Build()
    {
        Object.With(left, right);
        left.Initialize(-1);
        right.Initialize(1);
        m_CoordConverterForwardLeft = CreateLanes(left, PlayField.ForwardAngle, 1, OneLaneHalfWidth);
        m_CoordConverterForwardRight = CreateLanes(right, PlayField.ForwardAngle, 1, OneLaneHalfWidth);
        m_CoordConverterBackwardLeft = CreateLanes(left, PlayField.BackwardAngle, 3, ThreeLanesHalfWidth);
        m_CoordConverterBackwardRight = CreateLanes(right, PlayField.BackwardAngle, 3, ThreeLanesHalfWidth);
        m_CoordConverterCenterL = CreateLanes(left, PlayField.CenterAngle, 2, TwoLanesHalfWidth, gap: 1.2f);
        m_CoordConverterCenterR = CreateLanes(right, PlayField.CenterAngle, 2, TwoLanesHalfWidth, gap: 1.2f);

        m_JudgeLineEffect = new(
            CreateCircles(eNoteSide.LeftForward, m_CoordConverterForwardLeft, 0),
            CreateCircles(eNoteSide.RightForward, m_CoordConverterForwardRight, 0),
            CreateCircles(eNoteSide.LeftBackward, m_CoordConverterBackwardLeft, -1, 0, 1),
            CreateCircles(eNoteSide.RightBackward, m_CoordConverterBackwardRight, -1, 0, 1),
            CreateCircles(eNoteSide.CenterLeft, m_CoordConverterCenterL, 1, 0),
            CreateCircles(eNoteSide.CenterRight, m_CoordConverterCenterR, 0, -1)
        );
        m_JudgeLineEffect.Create();

        m_HitBombAll = new([
            .. Enumerable.Range(0, VLDefine.ENUM_SCORE_PLAY_TRACKNUM).Select(track => CreateLaneLight((uint)track)),
        ]);
        m_GearAnimator = Object.Add<GearAnimator>();
        m_GearAnimator.Initialize(left, right, OffCenterLight_WhenAnimationIsEnd, OnIntroAnimationEnd);
    }

    /// <summary>
    /// Creates a set of lanes and adds it to a side. In the center set with two lanes, the "middle" hit position is
    /// that of the outer lane.
    /// </summary>
    /// <param name="laneCount">Number of lanes in the set, which also determines the size of the notes.</param>
    /// <param name="halfWidth">Distance from the center of the lanes to their edges.</param>
    static KDCoordConverter CreateLanes(GearSide side, float angle, int laneCount, float halfWidth, float gap = 1)
    {
        float centerX = laneCount == 2 ? -side.Sign * gap / 2 : 0;
        var converter = new KDCoordConverter { m_IsLeftSide = side.Sign < 0 };
        converter.SetDimensions(gap, Theme.Notes.Scale(2 * laneCount), centerX);
        converter.m_Lights = new()
        {
            HalfWidth = halfWidth,
            LaneCount = laneCount,
            LaneGap = gap,
        };
        converter.Object.With(converter.m_Lights.At(centerX, PlayField.NoteOffset.Y));
        side.Add(converter, angle, -centerX);
        return converter;
    }

    static VLJudgeCircleUnit CreateCircles(eNoteSide side, KDCoordConverter lanes, params int[] offsets) =>
        new(side, lanes.NoteSize, [.. offsets.Select(lanes.GetHitAnchor)]);

    VLHitBombSmall CreateLaneLight(uint track)
    {
        var lanes = GetCoordConverter_ByTrackIndex(track)!;
        var light = new VLHitBombSmall(lanes.NoteSize);
        light.Object.Parent = lanes.GetHitAnchor(GetTrackOffsetByIndex(track));
        return light;
    }
}
