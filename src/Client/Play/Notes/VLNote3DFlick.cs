using Orrik.Host;

namespace Velmora;

/// <summary>A note to flick to the left or to the right.</summary>
[TemplatePath("Prefabs/Note/3DNote_Flick"), TemplatePath("Prefabs/Note/3DNote_Flick_Inverse", 1)]
[TemplatePath("Prefabs/Note/3DNote_FlickTwin", 2), TemplatePath("Prefabs/Note/3DNote_FlickTwin_Inverse", 3)]
public sealed class VLNote3DFlick : VLNoteBase2
{
    protected override void Build()
    {
        bool isTwin = Variant >= 2;
        bool isToRight = Variant % 2 == 1;
        CreateHead(isTwin ? NoteAtlas.LeftTwin : NoteAtlas.Left).IsMirrored = isToRight;
    }
}
