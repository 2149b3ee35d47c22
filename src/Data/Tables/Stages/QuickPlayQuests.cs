using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>Finds the quests that refer to quick play as a whole.</summary>
public sealed class QuickPlayQuests : IQuickPlayQuestMapper
{
    readonly Dictionary<int, QuickPlayQuestBase> quests;

    public QuickPlayQuests(IEnumerable<QuickPlayQuestBase> rows)
    {
        quests = rows.ToDictionary(static row => row.QuickMissionId);
        foreach (var quest in quests.Values)
        {
            quest.TitleStr = quest.TitleStringKey.UiLocalize();
            quest.RewardStr = quest.RewardStringKey.UiLocalize();
        }
    }

    public int GetTotalQuestCount() => quests.Count;

    public QuickPlayQuestBase? GetQuickPlayQuestBase(int questId) => quests.GetValueOrDefault(questId);
}
