using Velmora.Data;

namespace Velmora.Server;

/// <summary>Commands for the weekly duels, in which the player competes against recorded plays of others.</summary>
static class GhostPvpCommands
{
    [Command("pvp.getPvpInfo")]
    static object GetPvpInfo(Call call, Player player)
    {
        new Rivals(call, player).AddAttacks(); // This changes the rating, which the game requests next.
        var week = ContestWeek.At(player.Now);
        int SecondsTo(DateTime end) => Math.Max(0, (int)Math.Ceiling((end - player.Now).TotalSeconds));
        return new
        {
            openYN = "Y",
            yearweek = week.Number,
            last_yearweek = week.Previous.Number,
            end_time = SecondsTo(week.End),
            cal_time = SecondsTo(week.DuelsEnd),
            prefer_difficulty = player.Duelist.Preferred,
            everyWeekRehearsalYN = "Y",
        };
    }

    /// <summary>Sets the difficulty at which the next rivals are chosen.</summary>
    [Command("pvp.setPreferDifficulty")]
    static object SetPreferDifficulty(Player player, StageDifficulty difficulty)
    {
        var duelist = player.Duelist;
        duelist.Preferred = ContestRules.Difficulties.Contains(difficulty)
            ? difficulty
            : throw CommandException.InvalidRequest($"Duels have no difficulty {difficulty}.");
        player.Put(duelist);
        return new { prefer_difficulty = difficulty };
    }

    [Command("pvp.getPvpMatchList")]
    static object GetPvpMatchList(Call call, Player player)
    {
        var duelist = new Rivals(call, player).GetDuelist();
        return new
        {
            yearweek = duelist.Week,
            refresh_count = duelist.Refreshes,
            match_list = player.GetAll<Rival>().Select(new ContestPlayers(call).UpdateRating),
        };
    }

    [Command("pvp.refreshPvpMatchList")]
    static object RefreshPvpMatchList(Call call, Player player) => new { status = new Rivals(call, player).Refresh() };

    [Command("pvp.pvpPreview")]
    static object PvpPreview(Call call, Player player, int sequence, int[][] deck, int leader) =>
        new Duel(call, player, isRevenge: false, sequence).Start(deck);

    [Command("pvp.pvpResult")]
    static object PvpResult(Call call, Player player, int sequence, Outcome outcome, int[] frames, string log) =>
        new Duel(call, player, isRevenge: false, sequence).Finish(outcome, log);

    [Command("pvp.pvpResultFail")]
    static object PvpResultFail(Call call, Player player, int sequence, string token) =>
        new Duel(call, player, isRevenge: false, sequence).GiveUp(token);

    [Command("pvp.checkPvpResult")]
    static object CheckPvpResult(Call call, Player player) => new { status = Duel.LoseOpenDuel(call, player) };
}
