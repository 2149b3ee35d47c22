using Velmora.Data;

namespace Velmora.Server;

/// <summary>Single songs: opens plays, and tells how they went.</summary>
static class QuickPlayCommands
{
    /// <summary>Takes the stamina. A play that was still open ends.</summary>
    [Command("quick.quickPreview")]
    static object QuickPreview(Player player, int songId, StageDifficulty difficulty, int[][] deck, int leader, bool isAutoPlay, bool isRetry, int dungeonId)
    {
        var address = ChartAddress(player, songId, difficulty);
        player.Own(deck);
        if (dungeonId != 0 && player.Server.World.Channels.FirstOrDefault(channel => channel.Id == dungeonId)?.IsOpenAt(player.Now) != true)
            throw Refusal.Impossible("No such list of songs is open.");
        var stamina = player.Refilled().Stamina;
        int cost = player.Server.World.Tables.ConfigManager.QuickPlayCost(inDungeon: dungeonId != 0);
        if (stamina.Value < cost) throw new Refusal(Refusal.NoStamina, "There is too little stamina.");
        stamina.Value -= cost;
        player.Report(Deeds.Spend(AssetType.Stamina, cost));
        player.Report(Deeds.BeginSong(StageModeType.Quick, isAutoPlay));

        var play = player.OpenPlay(dungeonId == 0 ? StageSubModeType.Quick_Normal : StageSubModeType.Quick_Dungeon, dungeonId, player.Server.World.Chart(songId, difficulty));
        return new { pattern_url = new[] { address }, game_token = play.Token };
    }

    [Command("game.getPatternUrl")]
    static object GetPatternUrl(Call call, int songId, StageDifficulty difficulty) => new { pattern_url = new[] { ChartAddress(call.Player, songId, difficulty) } };

    [Command("quick.quickResult")]
    static object QuickResult(Player player, int songId, StageDifficulty difficulty, Outcome outcome, bool isAutoPlay, int[] frames, int dungeonId, string playLog) =>
        player.ClosePlay(outcome.Token, play => (play.Mode, play.SongId, play.Difficulty, play.Sequence) == (StageModeType.Quick, songId, difficulty, dungeonId), play =>
        {
            var chart = player.Server.World.Chart(songId, difficulty);
            var stars = outcome.Check(player, chart);
            return new QuickPlayed(player, chart, outcome.Tally, outcome.IsClear, isAutoPlay, play.IsContinued, dungeonId).Keep(stars, outcome.Leader);
        });

    [Command("quick.quickResultFail")]
    static object QuickResultFail(Player player, int songId, StageDifficulty difficulty, string token, bool isAutoPlay) =>
        new { status = player.LeavePlay(token, play => (play.Mode, play.SongId, play.Difficulty) == (StageModeType.Quick, songId, difficulty)) };

    /// <summary>Any answer lets the play go on, so whoever can't pay is refused.</summary>
    [Command("game.continueIngame")]
    static object ContinueIngame(Player player)
    {
        int cost = player.Server.World.Tables.ConfigManager.GetConfigValue("CONTINUE_INGAME_CASH", 0);
        if (player.All<Play>().Find(static play => play.IsOpen) is not { } play || !player.Pay(AssetType.Cash, cost)) throw new Refusal(Refusal.NotYet, "The play can't go on.");
        play.IsContinued = true;
        player.Put(play);
        return new { status = true };
    }

    static string ChartAddress(Player player, int songId, StageDifficulty difficulty)
    {
        var chart = player.Server.World.Chart(songId, difficulty);
        if (!player.Has<OwnedSong>(songId)) throw Refusal.Impossible("The player doesn't have the song.");
        return AddressOf(player, chart);
    }

    internal static string AddressOf(Player player, SongPatternBase chart)
    {
        string name = $"{chart.SongId}_{StageDifficultyConverter.ToDescriptionString(chart.Difficulty).ToLowerInvariant()}.orrik";
        return player.Server.AddressOf(OneTimeFiles.Add(player.Server.World.ReadChart(chart), name));
    }
}
