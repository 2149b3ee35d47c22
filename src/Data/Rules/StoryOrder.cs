namespace Velmora.Data;

/// <summary>Determines the order in which the quests of the story open. Shared by the game and the server.</summary>
public static class StoryOrder
{
    /// <summary>
    /// Returns all quests in the order of the story, each with the quest that has to be completed before it. The first
    /// quest of a chapter has none, and side quests are never required.
    /// </summary>
    public static IEnumerable<(MainQuestBase Quest, MainQuestBase? Before)> InStoryOrder(
        this IEnumerable<MainQuestBase> quests
    )
    {
        MainQuestBase? previous = null;
        MainQuestBase? previousMain = null;
        foreach (var quest in quests.OrderBy(static row => row.UniqueSequence))
        {
            yield return (quest, previous?.Chapter == quest.Chapter ? previousMain : null);
            previous = quest;
            if (!quest.IsSideQuest)
                previousMain = quest;
        }
    }
}
