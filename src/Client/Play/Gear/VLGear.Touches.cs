using System.Numerics;
using static Velmora.VLScoreEvent;

namespace Velmora;

// The touch areas, which move to the visible lanes. PlayField.TouchX explains their numbers.
partial class VLGear
{
    public InGameTouchUnit m_TouchUnit { get; } = new();

    /// <summary>A debug view of the touches, or null if it has not been enabled.</summary>
    public KDTouchDebug? m_TouchDebugData { get; set; }

    /// <summary>
    /// Moves the touch areas to the lanes that the two sides show. Does not consider the center lanes.
    /// </summary>
    public void SetTouchPos_WhenAnimationIsEnd()
    {
        SetTouchPosLeft(m_LeftGearState);
        SetTouchPosRight(m_RightGearState);
        m_TouchDebugData?.SetTouchPosLeft(m_LeftGearState);
        m_TouchDebugData?.SetTouchPosRight(m_RightGearState);
    }

    /// <summary>Moves the touch areas to the visible lanes. Called each time a side begins to turn.</summary>
    public void OffCenterLight_WhenAnimationIsEnd()
    {
        SetTouchPos(m_CenterLeftGearState);
        m_TouchDebugData?.SetTouchPos(m_CenterLeftGearState, m_LeftGearState, m_RightGearState);
    }

    /// <summary>Shows or hides markers on all lanes, for debugging.</summary>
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
            MoveTouchAreas(firstVisibleTrack: 6, firstHiddenTrack: 0, sideArea: 16, m_CoordConverterBackwardLeft);
        else if (state == eNoteSide.LeftForward)
            MoveTouchAreas(firstVisibleTrack: 0, firstHiddenTrack: 6, sideArea: 16, m_CoordConverterForwardLeft);
    }

    void SetTouchPosRight(eNoteSide state)
    {
        if (state == eNoteSide.RightBackward)
            MoveTouchAreas(firstVisibleTrack: 9, firstHiddenTrack: 3, sideArea: 17, m_CoordConverterBackwardRight);
        else if (state == eNoteSide.RightForward)
            MoveTouchAreas(firstVisibleTrack: 3, firstHiddenTrack: 9, sideArea: 17, m_CoordConverterForwardRight);
    }

    void SetTouchPos(eNoteSide centerState)
    {
        if (centerState == eNoteSide.Disable)
        {
            SetTouchPosLeft(m_LeftGearState);
            SetTouchPosRight(m_RightGearState);
            DisableTouchAreas(12, 13, 14, 15, 18, 19);
        }
        else if (centerState == eNoteSide.CenterLeft)
        {
            DisableTouchAreas(0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 16, 17);
            Vector2 outerLeft = GetTouchPosition(m_CoordConverterCenterL, 0);
            Vector2 innerLeft = GetTouchPosition(m_CoordConverterCenterL, 1);
            Vector2 innerRight = GetTouchPosition(m_CoordConverterCenterR, -1);
            Vector2 outerRight = GetTouchPosition(m_CoordConverterCenterR, 0);
            m_TouchUnit.SetTouchData(12, outerLeft);
            m_TouchUnit.SetTouchData(13, innerLeft);
            m_TouchUnit.SetTouchData(14, innerRight);
            m_TouchUnit.SetTouchData(15, outerRight);
            m_TouchUnit.SetTouchData(18, (outerLeft + innerLeft) / 2);
            m_TouchUnit.SetTouchData(19, (innerRight + outerRight) / 2);
        }
    }

    /// <summary>Moves the touch areas of a side to its visible lanes.</summary>
    /// <param name="firstVisibleTrack">First track of the visible lanes.</param>
    /// <param name="firstHiddenTrack">First track of the hidden lanes, whose areas are disabled.</param>
    /// <param name="sideArea">Touch area of the whole side, in which flicks and vibratos are measured.</param>
    void MoveTouchAreas(int firstVisibleTrack, int firstHiddenTrack, int sideArea, KDCoordConverter lanes)
    {
        DisableTouchAreas(firstHiddenTrack, firstHiddenTrack + 1, firstHiddenTrack + 2);
        for (int offset = -1; offset <= 1; offset++)
            m_TouchUnit.SetTouchData(firstVisibleTrack + 1 + offset, GetTouchPosition(lanes, offset));
        m_TouchUnit.SetTouchData(sideArea, GetTouchPosition(lanes, 0));
    }

    void DisableTouchAreas(params ReadOnlySpan<int> tracks)
    {
        foreach (int track in tracks)
            m_TouchUnit.ResetTouchData(track);
    }

    /// <summary>
    /// Returns where on the screen, relative to its center, notes are hit when their lanes face the player. The lanes
    /// may still be turning.
    /// </summary>
    Vector2 GetTouchPosition(KDCoordConverter lanes, int offset)
    {
        var side = lanes.m_IsLeftSide ? left : right;
        bool isCenter = lanes == m_CoordConverterCenterL || lanes == m_CoordConverterCenterR;
        float offsetX = lanes.GetHitAnchor(offset).Position.X - lanes.CenterX;
        return PlayCamera.Project(side.GetLanesX(isCenter) + (m_TouchUnit.Flipped ? -offsetX : offsetX), 0, 0).Position;
    }
}
