namespace Velmora;

/// <summary>Marks where the last hit lay while the player's offset is measured.</summary>
public sealed class VLNote3DShadow : VLNoteBase2
{
    protected override void Build() => CreateHead(new(NoteAtlas.Tap.ColorLock, NoteAtlas.Tap.ColorLock));
}
