using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Calculates the positions of notes on one set of lanes.</summary>
public sealed class KDCoordConverter : Component
{
    LaneMarker[] markers = []; // Created when the markers are first shown.

    /// <summary>The plane of the lanes. The notes are above it.</summary>
    public SceneObject m_CoordPlane => Object;

    /// <summary>Length of a lane in the local coordinates of the plane.</summary>
    public float m_RatioTo3D { get; } = PlayField.LaneLength;

    /// <summary>Length of a lane in world coordinates.</summary>
    public float m_RatioTo3D_World { get; private set; } = PlayField.LaneLength;

    /// <summary>Direction along the lanes in world coordinates.</summary>
    public Vector3 m_CylinderUpVec { get; private set; } = Vector3.UnitZ;

    /// <summary>Position on the plane at which notes on the middle lane are hit.</summary>
    public Vector3 m_NoteUpVec_Center => m_CenterTrack_CoolbombPos.Position;
    public bool m_IsLeftSide { get; set; } = true;

    // The points at which notes have to be hit.
    public SceneObject m_LeftTrack_CoolbombPos { get; } = new("Left");
    public SceneObject m_CenterTrack_CoolbombPos { get; } = new("Center");
    public SceneObject m_RightTrack_CoolbombPos { get; } = new("Right");

    /// <summary>Distance between two lanes.</summary>
    public float LaneGap { get; private set; } = 1;

    /// <summary>Scale of notes and effects. 1 is the scale on a gear with six lanes.</summary>
    public float NoteSize { get; private set; } = 1;

    /// <summary>Horizontal center of the set of lanes, relative to its middle hit position.</summary>
    public float CenterX { get; private set; }

    Vector3[] MarkerPositions =>
        [
            GetHitAnchor(-1).Position,
            GetHitAnchor(0).Position,
            GetHitAnchor(1).Position,
            PlayField.NoteOffset + new Vector3(CenterX, 0, m_RatioTo3D),
            PlayField.NoteOffset + new Vector3(CenterX, 0, 0),
            Vector3.Zero,
        ];

    /// <summary>The visible surface of the lanes.</summary>
    public LaneSurface? m_Lights { get; set; }

    /// <summary>Sets the dimensions of the lanes, and places the hit positions.</summary>
    public void SetDimensions(float laneGap, float noteSize, float centerX)
    {
        LaneGap = laneGap;
        NoteSize = noteSize;
        CenterX = centerX;
        foreach (int offset in (ReadOnlySpan<int>)[-1, 0, 1])
        {
            var point = GetHitAnchor(offset);
            point.Position = PlayField.NoteOffset + new Vector3(offset * laneGap, 0, 0);
            point.Parent = Object;
        }
    }

    /// <summary>
    /// Updates the world coordinates, because the gear may have rotated the lanes. Call this before notes are
    /// positioned.
    /// </summary>
    public void OnSwitch()
    {
        var direction = Vector3.TransformNormal(Vector3.UnitZ, Object.WorldMatrix);
        m_RatioTo3D_World = m_RatioTo3D * direction.Length();
        m_CylinderUpVec = Vector3.Normalize(direction);
    }

    /// <summary>Returns the position of a note on the plane.</summary>
    /// <param name="timeRatio">Distance to the hit position, as a multiple of the lane length.</param>
    /// <param name="trackOffset">The lane within its set: -1 (left), 0 (middle) or 1 (right).</param>
    public Vector3 Convert_TimeRatioToGear_Local(int trackOffset, float timeRatio) =>
        new Vector3(0, 0, m_RatioTo3D * timeRatio) + GetHitAnchor(trackOffset).Position;

    /// <summary>
    /// Returns the position of a note in world coordinates, with the parameters of
    /// <see cref="Convert_TimeRatioToGear_Local"/>.
    /// </summary>
    public Vector3 Convert_TimeRatioToGear_World(int trackOffset, float timeRatio) =>
        m_CylinderUpVec * (m_RatioTo3D_World * timeRatio) + GetHitAnchor(trackOffset).WorldPosition;

    /// <summary>
    /// Returns the vector from the origin of the plane to the hit position of a lane, in world coordinates.
    /// </summary>
    public Vector3 GetNoteUpVec_World(int trackOffset) =>
        GetHitAnchor(trackOffset).WorldPosition - Object.WorldPosition;

    /// <summary>
    /// Returns the world position at which a note has to be hit, or the origin for events that don't belong to a lane.
    /// </summary>
    public Vector3 GetJustJudgePosInWorld(VLScoreEvent note) =>
        note.TranslatedTrackIdx < VLDefine.ENUM_SCORE_PLAY_TRACKNUM
            ? GetHitAnchor(VLScoreEvent.GetTrackOffsetByIndex(note.TranslatedTrackIdx)).WorldPosition
            : Vector3.Zero;

    /// <summary>
    /// Returns the object at the hit position of a lane within its set: -1 (left), 0 (middle) or 1 (right).
    /// </summary>
    public SceneObject GetHitAnchor(int trackOffset) =>
        trackOffset switch
        {
            -1 => m_LeftTrack_CoolbombPos,
            1 => m_RightTrack_CoolbombPos,
            _ => m_CenterTrack_CoolbombPos,
        };

    /// <summary>
    /// Shows or hides markers at the hit positions, the ends of the lanes and their axis, for debugging.
    /// </summary>
    public void ShowMarkers(bool visible)
    {
        if (markers.Length == 0 && !visible)
            return;
        if (markers.Length == 0)
        {
            markers =
            [
                .. MarkerPositions.Select(static position => new LaneMarker().At(position.X, position.Y, position.Z)),
            ];
            Object.With(markers);
        }
        foreach (var marker in markers)
            marker.Object.Active = visible;
    }

    public void PrintLocalPos()
    {
        foreach (var position in MarkerPositions)
            Debug.Log(position);
    }

    public void SetActiveLight(bool on)
    {
        if (m_Lights is { } lights)
            lights.IsActive = on;
    }
}
