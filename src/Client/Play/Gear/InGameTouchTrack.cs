using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>The area in which a track accepts touches: a rectangle that leans outwards.</summary>
public sealed class InGameTouchTrack : Component
{
    public enum eTrackType
    {
        MainTrack,
        SubTrack,
    }

    public enum eTrackSide
    {
        Left,
        Right,
        CenterLeft,
        CenterRight,
    }

    readonly Shape outline = new(0, PlayField.TouchHeight, Theme.White(0x30))
    {
        Depth = PlayDepth.Displays,
        IsTouchable = false,
        Stroke = new(2, Theme.White(0xc0)),
    };

    /// <summary>
    /// The track to which touches in this area belong: a lane, or one of the four tracks on which flicks and vibratos
    /// are measured.
    /// </summary>
    public int m_TrackIndex { get; init; }
    public eTrackType m_TrackType { get; init; }
    public eTrackSide m_TrackSide { get; init; }
    public bool m_IsEnable { get; set; } = true;

    /// <summary>Width of the area. An area without width accepts no touches.</summary>
    public float Width
    {
        get => outline.Width;
        set => outline.Width = value;
    }

    public bool IsMainTrack() => m_TrackType == eTrackType.MainTrack;

    /// <summary>Shows or hides the outline of the area, for debugging.</summary>
    public void ShowDebugState(bool visible) => outline.Object.Active = visible;

    /// <summary>Returns whether a position on the screen, relative to its center, lies in the area.</summary>
    public bool Contains(Vector2 point)
    {
        var offset = Vector3.Transform(
            new Vector3(point.X, point.Y, 0) - Object.Position,
            Quaternion.Inverse(Object.Rotation)
        );
        return Math.Abs(offset.X) <= Width / 2 && Math.Abs(offset.Y) <= PlayField.TouchHeight / 2;
    }

    protected override void Build()
    {
        Object.With(outline);
        ShowDebugState(false);
    }
}
