namespace Velmora;

/// <summary>Provides the quests of the story together with the player's progress.</summary>
public interface IUserMainQuestMapper
{
    /// <summary>Returns a quest. Throws an exception if no table contains the ID.</summary>
    MainQuestData GetMainQuestData(int questId);

    IReadOnlyList<MainQuestData> GetMainQuestDataList();
    IReadOnlyList<MainQuestData> GetMainQuestDataListFilteredByChapter(int chapter);

    /// <summary>Returns whether the player has completed a quest.</summary>
    bool GetMainQuestClear(int questId);

    /// <summary>
    /// Returns the quest that the map shows first, which is the latest open one. Side quests are only considered if no
    /// main quest is open. Returns null if no quest is open.
    /// </summary>
    MainQuestData? GetFocusQuestData();

    // Queue with the results of completed quests that the player has not seen yet.
    void EnqueueResultPopupSequenceData(MainQuestResultPopupSequenceData data);
    MainQuestResultPopupSequenceData? DequeueResultPopupSequenceData();

    /// <summary>Updates the badges of new quests.</summary>
    void EvaluateTicker();
}
