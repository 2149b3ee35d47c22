using System.Numerics;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>The touch areas, which follow the lanes once they have come to rest.</summary>
partial class VLGear
{
    public InGameTouchUnit m_TouchUnit { get; } = new();

    /// <summary>Shows the touches to developers, where they have switched it on.</summary>
    public KDTouchDebug? m_TouchDebugData { get; set; }

    public void SetTouchPos_WhenAnimationIsEnd()
    {
        SetTouchPosLeft(m_LeftGearState);
        SetTouchPosRight(m_RightGearState);
        m_TouchDebugData?.SetTouchPosLeft(m_LeftGearState);
        m_TouchDebugData?.SetTouchPosRight(m_RightGearState);
    }

    public void OffCenterLight_WhenAnimationIsEnd()
    {
        SetTouchPos(m_CenterLeftGearState);
        m_TouchDebugData?.SetTouchPos(m_CenterLeftGearState, m_LeftGearState, m_RightGearState);
    }

    /// <summary>Shows where the lanes lie, for developers.</summary>
    public void ShowMarker(bool flag)
    {
        foreach (
            var lanes in (ReadOnlySpan<KDCoordConverter>)
                [
                    m_CoordConverterForwardLeft,
                    m_CoordConverterForwardRight,
                    m_CoordConverterBackwardLeft,
                    m_CoordConverterBackwardRight,
                    m_CoordConverterCenterL,
                    m_CoordConverterCenterR,
                ]
        )
            lanes.ShowMarkers(flag);
    }

    void SetTouchPosLeft(eNoteSide state)
    {
        if (state == eNoteSide.LeftBackward)
            PlaceSide(6, 0, 16, m_CoordConverterBackwardLeft);
        else if (state == eNoteSide.LeftForward)
            PlaceSide(0, 6, 16, m_CoordConverterForwardLeft);
    }

    void SetTouchPosRight(eNoteSide state)
    {
        if (state == eNoteSide.RightBackward)
            PlaceSide(9, 3, 17, m_CoordConverterBackwardRight);
        else if (state == eNoteSide.RightForward)
            PlaceSide(3, 9, 17, m_CoordConverterForwardRight);
    }

    void SetTouchPos(eNoteSide centerState)
    {
        if (centerState == eNoteSide.Disable)
        {
            SetTouchPosLeft(m_LeftGearState);
            SetTouchPosRight(m_RightGearState);
            Clear(12, 13, 14, 15, 18, 19);
        }
        else if (centerState == eNoteSide.CenterLeft)
        {
            Clear(0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 16, 17);
            Vector2 outerLeft = PlaceOf(m_CoordConverterCenterL, 0);
            Vector2 innerLeft = PlaceOf(m_CoordConverterCenterL, 1);
            Vector2 innerRight = PlaceOf(m_CoordConverterCenterR, -1);
            Vector2 outerRight = PlaceOf(m_CoordConverterCenterR, 0);
            m_TouchUnit.SetTouchData(12, outerLeft);
            m_TouchUnit.SetTouchData(13, innerLeft);
            m_TouchUnit.SetTouchData(14, innerRight);
            m_TouchUnit.SetTouchData(15, outerRight);
            m_TouchUnit.SetTouchData(18, (outerLeft + innerLeft) / 2);
            m_TouchUnit.SetTouchData(19, (innerRight + outerRight) / 2);
        }
    }

    void PlaceSide(int first, int hidden, int whole, KDCoordConverter lanes)
    {
        Clear(hidden, hidden + 1, hidden + 2);
        for (int offset = -1; offset <= 1; offset++)
            m_TouchUnit.SetTouchData(first + 1 + offset, PlaceOf(lanes, offset));
        m_TouchUnit.SetTouchData(whole, PlaceOf(lanes, 0));
    }

    void Clear(params ReadOnlySpan<int> tracks)
    {
        foreach (int track in tracks)
            m_TouchUnit.ResetTouchData(track);
    }

    /// <summary>
    /// Where a hit point is seen when its lanes are at rest, from the middle of the screen. It may still be turning.
    /// </summary>
    Vector2 PlaceOf(KDCoordConverter lanes, int offset)
    {
        var side = lanes.m_IsLeftSide ? left : right;
        bool isCentre = lanes == m_CoordConverterCenterL || lanes == m_CoordConverterCenterR;
        float middle = side.Sign * (isCentre ? 1.5f : 2.2f);
        float beside = lanes.Marker(offset).Position.X - lanes.Middle;
        return PlayView.See(middle + (m_TouchUnit.Flipped ? -beside : beside), 0, 0).Place;
    }
}
