using System.Numerics;
using Orrik.Host;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>
/// Base class of the visible notes. The objects are pooled: in each frame, they are assigned to the notes in sight.
/// </summary>
public abstract class VLNoteBase2 : Component
{
    readonly List<VLVariableMaterial> heads = [];
    readonly List<VLNote3DElementLine2> lines = [];

    /// <summary>An object whose scale all notes copy. It pulses to the beat of the song.</summary>
    public static SceneObject? m_OriginalAnimation { get; set; }

    public uint DebugNoteEventTick { get; set; }
    public bool DebugIsInactive { get; private set; }

    /// <summary>The variant of the template. Variants with a twin have a golden rim.</summary>
    protected int Variant => Object.Template?.Variant ?? 0;

    /// <summary>Returns an additional scale for the heads.</summary>
    /// <param name="noteScale">The scale that effects apply to notes.</param>
    protected virtual Vector3 GetHeadScale(float noteScale) => Vector3.One;

    public virtual void Initialize() => DebugIsInactive = false;

    public virtual void SetShape(eNoteGearSide gearSide, eNoteDirection noteDirection) { }

    /// <param name="bodyLength">Distance between the note and its end, in units of the lanes.</param>
    /// <param name="remainingLength">The part of this length that still has to be held.</param>
    public virtual void SetVerticalScale(
        bool isLongNote,
        float bodyLength,
        float remainingLength,
        bool isHitStart,
        bool isHitEnd
    ) { }

    public void SetMaterial(eNoteMaterialType materialType, bool isInactive)
    {
        DebugIsInactive = isInactive;
        foreach (var head in heads)
            head.ChangeMaterial(materialType, isInactive);
        foreach (var line in lines)
            line.ChangeMaterial(materialType, isInactive);
    }

    /// <summary>Makes the body glow while the player holds the note. This applies to all notes of a slide.</summary>
    public void SetHeld(bool isHeld)
    {
        foreach (var line in lines)
            line.IsHeld = isHeld;
    }

    /// <summary>Sets the thickness of lines, joints and ends. 1 is the normal thickness.</summary>
    public void SetThickness(float thickness)
    {
        foreach (var joint in heads.Where(static head => head.Depth == PlayDepth.Joints))
            joint.Thickness = thickness;
        foreach (var line in lines)
            line.Thickness = thickness;
    }

    public void UpdateAnimation(float noteScale)
    {
        var scale = (m_OriginalAnimation?.Scale ?? Vector3.One) * GetHeadScale(noteScale);
        foreach (var head in heads)
            head.Object.Scale = scale;
    }

    /// <summary>Moves the note to a set of lanes, and adapts its size.</summary>
    public virtual void SetParent(KDCoordConverter lanes)
    {
        Object.Parent = lanes.m_CoordPlane;
        foreach (var head in heads)
            head.Size = lanes.NoteSize;
        foreach (var line in lines)
        {
            line.Size = lanes.NoteSize;
            line.LaneGap = lanes.LaneGap;
        }
    }

    public virtual void SetPosition(Vector3 notePos) => Object.Position = notePos;

    public void SetRotation(Vector3 forwardVec, Vector3 upVec)
    {
        var right = Vector3.Normalize(Vector3.Cross(upVec, forwardVec));
        var up = Vector3.Cross(forwardVec, right);
        // csharpier-ignore
        var axes = new Matrix4x4(
            right.X, right.Y, right.Z, 0,
            up.X, up.Y, up.Z, 0,
            forwardVec.X, forwardVec.Y, forwardVec.Z, 0,
            0, 0, 0, 1
        );
        Object.Rotation = Quaternion.CreateFromRotationMatrix(axes);
    }

    protected VLVariableMaterial CreateHead(NoteSprites sprites, int depth = PlayDepth.Heads)
    {
        var head = new VLVariableMaterial(sprites, depth);
        heads.Add(head);
        Object.With(head);
        return head;
    }

    protected T CreateLine<T>(T line)
        where T : VLNote3DElementLine2
    {
        lines.Add(line);
        Object.With(line);
        return line;
    }
}
