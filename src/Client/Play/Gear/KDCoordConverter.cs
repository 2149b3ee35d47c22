using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Where notes lie on one set of lanes.</summary>
public sealed class KDCoordConverter : Component
{
    LaneMarker[] markers = []; // made when they are first asked for

    /// <summary>The plane of the lanes; its notes stand above it.</summary>
    public SceneObject m_CoordPlane => Object;

    /// <summary>The length of a lane, in units of the plane and of the world.</summary>
    public float m_RatioTo3D { get; private set; } = PlayField.LaneLength;
    public float m_RatioTo3D_World { get; private set; } = PlayField.LaneLength;

    /// <summary>The way along the lanes in the world.</summary>
    public Vector3 m_CylinderUpVec { get; private set; } = Vector3.UnitZ;

    /// <summary>The middle hit point on the plane.</summary>
    public Vector3 m_NoteUpVec_Center => m_CenterTrack_CoolbombPos.Position;
    public bool m_IsLeftSide { get; set; } = true;

    // The hit points.
    public SceneObject m_LeftTrack_CoolbombPos { get; } = new("Left");
    public SceneObject m_CenterTrack_CoolbombPos { get; } = new("Center");
    public SceneObject m_RightTrack_CoolbombPos { get; } = new("Right");

    /// <summary>From one lane to the next, and how much larger all is on these lanes than on six.</summary>
    public float LaneGap { get; private set; } = 1;
    public float NoteSize { get; private set; } = 1;

    /// <summary>The middle of the side, on the plane.</summary>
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

    /// <summary>What lights up while the lanes are played.</summary>
    public LaneSurface? m_Lights { get; set; }

    /// <summary>Lays out the hit points.</summary>
    public KDCoordConverter SetMeasures(float laneGap, float noteSize, float centerX)
    {
        (LaneGap, NoteSize, CenterX) = (laneGap, noteSize, centerX);
        foreach (int offset in (ReadOnlySpan<int>)[-1, 0, 1])
        {
            var point = GetHitAnchor(offset);
            point.Position = PlayField.NoteOffset + new Vector3(offset * laneGap, 0, 0);
            point.Parent = Object;
        }
        return this;
    }

    /// <summary>Before notes are placed: the side may have turned.</summary>
    public void OnSwitch()
    {
        var direction = Vector3.TransformNormal(Vector3.UnitZ, Object.WorldMatrix);
        m_RatioTo3D_World = m_RatioTo3D * direction.Length();
        m_CylinderUpVec = Vector3.Normalize(direction);
    }

    /// <summary>The place of a note on the plane: at 0 it is hit, at 1 it is a lane away.</summary>
    /// <param name="trackOffset">-1, 0 or 1: the lane in its set.</param>
    public Vector3 Convert_TimeRatioToGear_Local(int trackOffset, float timeRatio) =>
        new Vector3(0, 0, m_RatioTo3D * timeRatio) + GetHitAnchor(trackOffset).Position;

    public Vector3 Convert_TimeRatioToGear_World(int trackOffset, float timeRatio) =>
        m_CylinderUpVec * (m_RatioTo3D_World * timeRatio) + GetHitAnchor(trackOffset).WorldPosition;

    public Vector3 GetNoteUpVec_World(int trackOffset) =>
        GetHitAnchor(trackOffset).WorldPosition - Object.WorldPosition;

    /// <summary>Where the note is hit.</summary>
    public Vector3 GetJustJudgePosInWorld(VLScoreEvent note) =>
        note.TranslatedTrackIdx < VLDefine.ENUM_SCORE_PLAY_TRACKNUM
            ? GetHitAnchor(VLScoreEvent.GetTrackOffsetByIndex(note.TranslatedTrackIdx)).WorldPosition
            : Vector3.Zero;

    /// <summary>The hit point of a lane: -1, 0 or 1.</summary>
    public SceneObject GetHitAnchor(int trackOffset) =>
        trackOffset switch
        {
            -1 => m_LeftTrack_CoolbombPos,
            1 => m_RightTrack_CoolbombPos,
            _ => m_CenterTrack_CoolbombPos,
        };

    /// <summary>Shows its hit points, the ends of its lanes and its axis to developers.</summary>
    public void ShowMarkers(bool visible)
    {
        if (markers.Length == 0 && !visible)
            return;
        if (markers.Length == 0)
            Object.With(
                markers = [
                    .. MarkerPositions.Select(static position =>
                        new LaneMarker().At(position.X, position.Y, position.Z)
                    ),
                ]
            );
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
