using Velmora.Data;

namespace Velmora.Server;

/// <summary>Commands for the story: the player's progress, the charts of the quests, and their rewards.</summary>
static class MainQuestCommands
{
    [Command("mainQuest.getMainQuestRecord")]
    static GetMainQuestRecordResponse GetMainQuestRecord(Player player) =>
        new() { MainQuestRecordList = [.. player.GetAll<ClearedQuest>()] };

    /// <summary>
    /// Returns the chart of a quest. The player doesn't need to own the song. The play costs nothing and has no token.
    /// </summary>
    [Command("mainQuest.mainQuestPreview")]
    static MainQuestPreviewResponse MainQuestPreview(Player player, int questId)
    {
        var quest = GetQuest(player, questId);
        if (FindChart(player, quest) is not { } chart)
            throw CommandException.InvalidRequest($"The quest {questId} has no song.");
        bool isOpen = IsOpen(player, quest);
        return new() { Status = isOpen, PatternUrl = isOpen ? [QuickPlayCommands.CreateChartUrl(player, chart)] : [] };
    }

    /// <summary>Completes a quest. Only the first time brings rewards.</summary>
    [Command("mainQuest.mainQuestResult")]
    static MainQuestResultResponse MainQuestResult(Player player, int questId)
    {
        var quest = GetQuest(player, questId);
        bool isOpen = IsOpen(player, quest);
        bool isFirst = isOpen && !player.Has<ClearedQuest>(questId);
        int exp = isFirst ? player.Server.GameData.Tables.ConfigManager.GetConfigValue("MAINQUEST_EXP", 0) : 0;
        if (isFirst)
            player.Put(new ClearedQuest { MainQuestId = questId });
        // The game doesn't count rewards for missions while a story runs, so use Give instead of Earn.
        var rewards = isFirst ? player.Give(quest.Rewards) : [];
        bool isNewLevel = player.AddExp(exp);
        if (isOpen && quest.MainQuestType == MainQuestType.INGAME && FindChart(player, quest) is { } chart)
            player.Report(
                new PlaySummary { Mode = StageModeType.MainQuest, Notes = chart.NoteCountBase }.ToQuestConditions()
            );
        if (isOpen)
            player.Report(QuestEvents.QuestCleared(questId));
        return new()
        {
            Status = isOpen,
            RewardList = rewards,
            UserExp = player.Account.Exp,
            LevelUp = isNewLevel,
            Level = player.Account.Level,
            IncExp = exp,
        };
    }

    static SongPatternBase? FindChart(Player player, MainQuestBase quest) =>
        player.Server.GameData.Tables.SongManager.GetSongPatternBase(quest.SongPatternId);

    static MainQuestBase GetQuest(Player player, int questId) =>
        player.Server.GameData.Tables.MainQuestManager.GetMainQuest(questId)
        ?? throw CommandException.InvalidRequest($"The quest {questId} doesn't exist.");

    /// <summary>
    /// Returns whether the player may play the quest. A completed quest stays open, even if its conditions have changed
    /// since.
    /// </summary>
    static bool IsOpen(Player player, MainQuestBase quest)
    {
        if (player.Has<ClearedQuest>(quest.MainQuestID))
            return true;
        var previousQuest = player
            .Server.GameData.Tables.MainQuestManager.GetMainQuestList()
            .InStoryOrder()
            .First(entry => entry.Quest == quest)
            .Before;
        return player.Account.Level >= quest.StartConditionValue
            && (previousQuest == null || player.Has<ClearedQuest>(previousQuest.MainQuestID));
    }
}
