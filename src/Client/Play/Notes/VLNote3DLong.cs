using Orrik.Host;

namespace Velmora;

/// <summary>A note to hold.</summary>
[TemplatePath("Prefabs/Note/3DNote_Long"), TemplatePath("Prefabs/Note/3DNote_LongTwin", 1)]
public sealed class VLNote3DLong : VLNote3DHeld
{
    protected override void Build()
    {
        m_LineVertical = CreateLine(new VLNote3DElementLine2(NoteColors.Long));
        m_NoteBody_Joint = CreateHead(NoteAtlas.LongJoint, PlayDepth.Joints);
        m_NoteHead = CreateHead(Variant == 1 ? NoteAtlas.LongTwin : NoteAtlas.Long);
    }
}

/// <summary>A note to hold while the finger moves back and forth.</summary>
[TemplatePath("Prefabs/Note/3DNote_Vibrato"), TemplatePath("Prefabs/Note/3DNote_VibratoTwin", 1)]
public sealed class VLNote3DVibrato : VLNote3DHeld
{
    protected override void Build()
    {
        m_LineVertical = CreateLine(new VLNote3DElementVibratoLine());
        m_NoteBody_Joint = CreateHead(NoteAtlas.VibratoJoint, PlayDepth.Joints);
        m_NoteHead = CreateHead(Variant == 1 ? NoteAtlas.VibratoTwin : NoteAtlas.Vibrato);
    }
}

/// <summary>
/// The first note of a slide. It has no joint at its end, because the next note of the slide continues there.
/// </summary>
[TemplatePath("Prefabs/Note/3DNote_SlideHead"), TemplatePath("Prefabs/Note/3DNote_SlideHeadTwin", 1)]
public sealed class VLNote3DSlideHead : VLNote3DHeld
{
    protected override void Build()
    {
        m_LineVertical = CreateLine(new VLNote3DElementLine2(NoteColors.Slide));
        m_NoteHead = CreateHead(Variant == 1 ? NoteAtlas.SlideTwin : NoteAtlas.Slide);
    }
}
