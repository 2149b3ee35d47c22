namespace Velmora.Server;

/// <summary>The story: hands out the charts of its quests.</summary>
static class StoryCommands
{
    /// <summary>The player needn't have the song. Such a play costs nothing, and has no token.</summary>
    [Command("mainQuest.mainQuestPreview")]
    static object MainQuestPreview(Player player, int questId)
    {
        var tables = player.Server.World.Tables;
        if (tables.MainQuestManager.GetMainQuest(questId) is not { } quest || tables.SongManager.GetSongPatternBase(quest.SongPatternId) is not { } chart)
            throw Refusal.Impossible("No such quest has a song.");
        bool isOpen = player.Account.Level >= quest.StartConditionValue;
        return new { status = isOpen, pattern_url = isOpen ? new[] { QuickPlayCommands.AddressOf(player, chart) } : [] };
    }
}
