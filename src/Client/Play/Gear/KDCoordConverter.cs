using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>Where notes lie on one set of lanes.</summary>
public sealed class KDCoordConverter : Component
{
    /// <summary>The plane of the lanes; its notes stand below it.</summary>
    public SceneObject? m_CoordPlane { get; set; }

    /// <summary>The length of a lane, in units of the plane and of the world.</summary>
    public float m_RatioTo3D { get; private set; }
    public float m_RatioTo3D_World { get; private set; }

    /// <summary>The way along the lanes in the world.</summary>
    public Vector3 m_CylinderUpVec { get; private set; }

    /// <summary>The middle hit point on the plane.</summary>
    public Vector3 m_NoteUpVec_Center { get; private set; }
    public bool m_IsLeftSide { get; set; } = true;

    // The hit points.
    public SceneObject? m_LeftTrack_CoolbombPos { get; set; }
    public SceneObject? m_CenterTrack_CoolbombPos { get; set; }
    public SceneObject? m_RightTrack_CoolbombPos { get; set; }

    /// <summary>Before notes are placed: the side may have turned.</summary>
    public void OnSwitch() { }

    /// <summary>The place of a note on the plane: at 0 it is hit, at 1 it appears.</summary>
    /// <param name="trackOffset">-1, 0 or 1: the lane in its set.</param>
    public Vector3 Convert_TimeRatioToGear_Local(int trackOffset, float timeRatio) => default;
    public Vector3 Convert_TimeRatioToGear_World(int trackOffset, float timeRatio) => default;
    public Vector3 GetNoteUpVec_World(int trackOffset) => default;

    /// <summary>Where the note is hit.</summary>
    public Vector3 GetJustJudgePosInWorld(VLScoreEvent note) => default;

    public void SetActiveLight(bool on) { }
    public void ShowMarkers(bool visible) { }
}
