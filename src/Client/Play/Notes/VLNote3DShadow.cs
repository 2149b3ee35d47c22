namespace Velmora;

/// <summary>The marker that shows the time of the last hit during calibration.</summary>
public sealed class VLNote3DShadow : VLNoteBase2
{
    protected override void Build() => CreateHead(new(NoteAtlas.Tap.ColorLock, NoteAtlas.Tap.ColorLock));
}
