using System.Numerics;
using Orrik.Host;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>
/// A note as it is drawn. Objects are kept in a pool: each frame shapes and places them anew for the notes in sight.
/// </summary>
public abstract class VLNoteBase2 : Component
{
    readonly List<VLVariableMaterial> heads = [];
    readonly List<VLNote3DElementLine2> lines = [];

    /// <summary>The pose that all notes of a play share; it beats with the song.</summary>
    public static SceneObject? m_OriginalAnimation { get; set; }

    public uint DebugNoteEventTick { get; set; }
    public bool DebugIsInactive { get; private set; }

    /// <summary>Variants of a template: notes with a twin have a golden rim.</summary>
    protected int Variant => Object.Template?.Variant ?? 0;

    /// <summary>How large the heads are, beside the pose that all share.</summary>
    protected virtual Vector3 GetHeadScale(float noteScale) => Vector3.One;

    public virtual void Initialize() => DebugIsInactive = false;

    public virtual void SetShape(eNoteGearSide gearSide, eNoteDirection noteDirection) { }

    /// <param name="bodyLength">From the note to its end, in units of the lane; as the next one.</param>
    /// <param name="remainingLength">What is left to hold of it.</param>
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

    /// <summary>A finger lies on it: its body glows, with all pieces of a slide.</summary>
    public void SetHeld(bool isHeld)
    {
        foreach (var line in lines)
            line.IsHeld = isHeld;
    }

    /// <summary>Lets lines, joints and ends be thicker or thinner than they are; 1 is their own size.</summary>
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

    /// <summary>Puts it on a set of lanes, in the size of all that lies there.</summary>
    public virtual void SetParent(KDCoordConverter lanes)
    {
        Object.Parent = lanes.m_CoordPlane;
        foreach (var head in heads)
            head.Size = lanes.NoteSize;
        foreach (var line in lines)
            (line.Size, line.LaneGap) = (lanes.NoteSize, lanes.LaneGap);
    }

    public virtual void SetPosition(Vector3 notePos) => Object.Position = notePos;

    public void SetRotation(Vector3 forwardVec, Vector3 upVec)
    {
        var right = Vector3.Normalize(Vector3.Cross(upVec, forwardVec));
        var up = Vector3.Cross(forwardVec, right);
        // csharpier-ignore
        Object.Rotation = Quaternion.CreateFromRotationMatrix(new(
            right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, forwardVec.X, forwardVec.Y, forwardVec.Z, 0, 0, 0, 0, 1));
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
