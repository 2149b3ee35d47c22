namespace Velmora;

/// <summary>How far the player is in the story.</summary>
public sealed partial class VLUMainQuestManager
{
    public void ApplyMainQuestRecord(GetMainQuestRecordResponse reply) { }
    public void ApplyQuestResult(int mainQuestId, MainQuestResultResponse reply) { }
}
