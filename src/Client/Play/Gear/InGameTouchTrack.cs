using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>The area in which a lane takes touches: a rectangle that leans outwards.</summary>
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

    /// <summary>What a touch here reports: a lane, or one of the four tracks that cover a side.</summary>
    public int m_TrackIndex { get; init; }
    public eTrackType m_TrackType { get; init; }
    public eTrackSide m_TrackSide { get; init; }
    public bool m_IsEnable { get; set; } = true;

    /// <summary>None takes no touches.</summary>
    public float Width
    {
        get => outline.Width;
        set => outline.Width = value;
    }

    public bool IsMainTrack() => m_TrackType == eTrackType.MainTrack;

    /// <summary>Draws the area, for developers.</summary>
    public void ShowDebugState(bool visible) => outline.Object.Active = visible;

    /// <summary>Whether a point of the screen, from its middle, lies in it.</summary>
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
