namespace Velmora;

/// <summary>What screens ask about the story.</summary>
public interface IUserMainQuestMapper
{
    /// <summary>Only for quests that the tables know.</summary>
    MainQuestData GetMainQuestData(int questId);

    IReadOnlyList<MainQuestData> GetMainQuestDataList();
    IReadOnlyList<MainQuestData> GetMainQuestDataListFilteredByChapter(int chapter);
    bool GetMainQuestClear(int questId);

    /// <summary>The quest that the map shows first; null when all are done.</summary>
    MainQuestData? GetFocusQuestData();

    // What quests brought, until the map has shown it.
    void EnqueueResultPopupSequenceData(MainQuestResultPopupSequenceData data);
    MainQuestResultPopupSequenceData? DequeueResultPopupSequenceData();

    void EvaluateTicker();
}
