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
        MainQuestBase? last = null;
        MainQuestBase? main = null;
        foreach (var quest in quests.OrderBy(static quest => quest.UniqueSequence))
        {
            yield return (quest, last?.Chapter == quest.Chapter ? main : null);
            last = quest;
            if (!quest.IsSide)
                main = quest;
        }
    }
}
