using System.Numerics;
using Orrik.Host;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>
/// A super flick: a note as wide as its side that changes the lanes. It has a second drawing with a golden rim for one
/// note of a pair that leads to the center lanes.
/// </summary>
[TemplatePath("Prefabs/Note/3DNote_SuperFlick")]
public sealed class VLNote3DSuperFlick : VLNoteBase2
{
    VLVariableMaterial m_SuperFlick1 = null!;
    VLVariableMaterial m_SuperFlick2 = null!;
    float centerX;

    protected override void Build()
    {
        m_SuperFlick1 = CreateHead(NoteAtlas.SuperFlick);
        m_SuperFlick2 = CreateHead(NoteAtlas.SuperFlickTwin);
    }

    public override void SetShape(eNoteGearSide gearSide, eNoteDirection noteDirection)
    {
        bool? isFirst = noteDirection switch
        {
            eNoteDirection.LeftSuper1 or eNoteDirection.RightSuper1 => true,
            eNoteDirection.RightSuper2 => gearSide == eNoteGearSide.Right,
            eNoteDirection.LeftSuper2 => gearSide == eNoteGearSide.Left,
            _ => null,
        };
        if (isFirst is not { } first)
            return;
        m_SuperFlick1.Object.Active = first;
        m_SuperFlick2.Object.Active = !first;
        m_SuperFlick1.IsMirrored = m_SuperFlick2.IsMirrored =
            noteDirection is eNoteDirection.RightSuper1 or eNoteDirection.RightSuper2;
    }

    public override void SetParent(KDCoordConverter lanes)
    {
        base.SetParent(lanes);
        m_SuperFlick1.Size = m_SuperFlick2.Size = 1;
        centerX = lanes.CenterX;
    }

    /// <summary>Centers the note on its side, regardless of its lane.</summary>
    public override void SetPosition(Vector3 notePos) => base.SetPosition(notePos with { X = centerX });
}
