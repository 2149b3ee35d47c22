using System.Numerics;
using Orrik.Host;
using static Velmora.InGameTouchTrack;

namespace Velmora;

/// <summary>The touch areas of all tracks. Where areas overlap, the first one receives the touch.</summary>
public sealed class InGameTouchUnit : Component
{
    const int LaneCount = VLDefine.ENUM_SCORE_PLAY_TRACKNUM;

    readonly InGameTouchTrack[] m_TouchTrack = [.. Enumerable.Range(0, PlayField.TouchX.Length).Select(CreateTrack)];

    /// <summary>Angle by which the areas outside of the center lanes lean outwards, in degrees.</summary>
    public float TrackAngle { get; set; } = PlayField.TouchAngle;

    /// <summary>Angle by which the areas of the center lanes lean outwards, in degrees.</summary>
    public float CenterTrackAngle { get; set; } = PlayField.TouchAngle;

    /// <summary>Whether the lanes of each set are mirrored. The areas still lean outwards.</summary>
    public bool Flipped { get; set; }

    public IReadOnlyList<InGameTouchTrack> Tracks => m_TouchTrack;

    /// <summary>
    /// Whether the chart has slides on the lanes beside the two judge circles of the forward lanes. If so, these lanes
    /// accept touches, too.
    /// </summary>
    public bool HasOuterLanes
    {
        set
        {
            var widths = value ? PlayField.TouchWidthForSlides : PlayField.TouchWidth;
            for (int i = 0; i < PlayField.TouchWidthForSlides.Length; i++)
                m_TouchTrack[i].Width = widths[i];
        }
    }

    /// <summary>Enables the area of a track at a position on the screen, relative to its center.</summary>
    public void SetTouchData(int trackIndex, Vector2 position)
    {
        var track = m_TouchTrack[trackIndex];
        track.m_IsEnable = track.Object.Active = true;
        track.Object.Position = new(position, 0);
        float angle = track.m_TrackSide is eTrackSide.CenterLeft or eTrackSide.CenterRight
            ? CenterTrackAngle
            : TrackAngle;
        bool isLeft = track.m_TrackSide is eTrackSide.Left or eTrackSide.CenterLeft;
        track.Object.EulerAngles = new(0, 0, isLeft ? -angle : angle);
    }

    public void ResetTouchData(int trackIndex)
    {
        var track = m_TouchTrack[trackIndex];
        track.m_IsEnable = track.Object.Active = false;
        track.Object.Position = Vector3.Zero;
    }

    public void ShowDebugState(bool show)
    {
        foreach (var track in m_TouchTrack)
            track.ShowDebugState(show);
    }

    /// <param name="input">0 to find a lane, 1 to find a track on which flicks and vibratos are measured.</param>
    /// <param name="point">Position on the screen, relative to its center.</param>
    /// <returns>The track at this position, or -1.</returns>
    public int GetTrack(int input, Vector2 point)
    {
        foreach (var track in m_TouchTrack)
            if (track.m_IsEnable && track.IsMainTrack() == (input == 0) && track.Contains(point))
                return track.m_TrackIndex;
        return -1;
    }

    protected override void Build() => Object.With(m_TouchTrack);

    static InGameTouchTrack CreateTrack(int index)
    {
        bool isLane = index < LaneCount;
        // See PlayField.TouchX for the order of the areas.
        bool isCenter = index is >= 12 and < 16 or >= 18;
        bool isLeft = PlayField.TouchX[index] < 0;
        return new()
        {
            m_TrackIndex = isLane ? index : index - LaneCount,
            m_TrackType = isLane ? eTrackType.MainTrack : eTrackType.SubTrack,
            m_TrackSide = (isCenter, isLeft) switch
            {
                (false, true) => eTrackSide.Left,
                (false, false) => eTrackSide.Right,
                (true, true) => eTrackSide.CenterLeft,
                (true, false) => eTrackSide.CenterRight,
            },
            Width = PlayField.TouchWidth[index],
        };
    }
}
