using System.Numerics;
using Orrik.Host;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>A note to tap. A flick upwards comes as one of these, with its arrow.</summary>
[TemplatePath("Prefabs/Note/3DNote_Default"), TemplatePath("Prefabs/Note/3DNote_Twin", 1)]
public sealed class VLNote3DDefault : VLNoteBase2
{
    VLVariableMaterial head = null!;

    bool IsTwin => Variant == 1;

    protected override void Build() => head = Head(IsTwin ? NoteSheet.TapTwin : NoteSheet.Tap);

    public override void SetShape(eNoteGearSide gearSide, eNoteDirection noteDirection) =>
        head.Look = noteDirection == eNoteDirection.Up ? NoteSheet.Up : IsTwin ? NoteSheet.TapTwin : NoteSheet.Tap;

    /// <summary>Effects let only these grow and shrink.</summary>
    protected override Vector3 HeadScale(float noteScale) => new(noteScale, noteScale, 1);
}
