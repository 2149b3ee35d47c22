namespace Velmora.Data;

/// <summary>In which order the quests of the story open. Game and server count alike.</summary>
public static class StoryOrder
{
    /// <summary>
    /// All quests in the order of the story, each with the one that has to be done before. A chapter begins without
    /// any, and nobody waits for a side quest.
    /// </summary>
    public static IEnumerable<(MainQuestBase Quest, MainQuestBase? Before)> InStoryOrder(
        this IEnumerable<MainQuestBase> quests
    )
    {
        MainQuestBase? previous = null;
        MainQuestBase? previousMain = null;
        foreach (var quest in quests.OrderBy(static quest => quest.UniqueSequence))
        {
            yield return (quest, previous?.Chapter == quest.Chapter ? previousMain : null);
            previous = quest;
            if (!quest.IsSideQuest)
                previousMain = quest;
        }
    }
}
