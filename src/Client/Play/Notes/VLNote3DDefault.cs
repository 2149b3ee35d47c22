using System.Numerics;
using Orrik.Host;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>A note to tap. Flicks upwards are drawn by this class, too.</summary>
[TemplatePath("Prefabs/Note/3DNote_Default"), TemplatePath("Prefabs/Note/3DNote_Twin", 1)]
public sealed class VLNote3DDefault : VLNoteBase2
{
    VLVariableMaterial head = null!;

    bool IsTwin => Variant == 1;

    protected override void Build() => head = CreateHead(IsTwin ? NoteAtlas.TapTwin : NoteAtlas.Tap);

    public override void SetShape(eNoteGearSide gearSide, eNoteDirection noteDirection)
    {
        if (noteDirection == eNoteDirection.Up)
            head.Sprites = NoteAtlas.Up;
        else
            head.Sprites = IsTwin ? NoteAtlas.TapTwin : NoteAtlas.Tap;
    }

    /// <summary>Only this type of note applies the scale of effects.</summary>
    protected override Vector3 GetHeadScale(float noteScale) => new(noteScale, noteScale, 1);
}

/// <summary>A note to tap with a twin. Effects don't change its size. The note pool does not use this class.</summary>
public sealed class VLNote3DTwin : VLNoteBase2
{
    protected override void Build() => CreateHead(NoteAtlas.TapTwin);
}

/// <summary>Applies the pulsing scale of the notes to another object.</summary>
public sealed class VLNoteAnimation : Component
{
    public void UpdateScaleAnimation() => Object.Scale = VLNoteBase2.m_OriginalAnimation?.Scale ?? Vector3.One;
}
