using Velmora.Data;

namespace Velmora.Server;

/// <summary>Commands for the weekly duels, in which the player competes against recorded plays of others.</summary>
static class GhostPvpCommands
{
    [Command("pvp.getPvpInfo")]
    static GetPvpInfoResponse GetPvpInfo(Call call, Player player)
    {
        new Rivals(call, player).AddAttacks(); // This changes the rating, which the game requests next.
        var week = ContestWeek.At(player.Now);
        int SecondsTo(DateTime end) => Math.Max(0, (int)Math.Ceiling((end - player.Now).TotalSeconds));
        return new()
        {
            IsOpen = true,
            YearWeek = week.Number,
            LastYearWeek = week.Previous.Number,
            EndTime = SecondsTo(week.End),
            CalTime = SecondsTo(week.DuelsEnd),
            PreferDifficulty = player.Duelist.Preferred,
            OpenRehearsalEveryWeek = true,
        };
    }

    /// <summary>Sets the difficulty at which the next rivals are chosen.</summary>
    [Command("pvp.setPreferDifficulty")]
    static SetPreferDifficultyResponse SetPreferDifficulty(Player player, StageDifficulty difficulty)
    {
        var duelist = player.Duelist;
        duelist.Preferred = ContestRules.Difficulties.Contains(difficulty)
            ? difficulty
            : throw CommandException.InvalidRequest($"Duels have no difficulty {difficulty}.");
        player.Put(duelist);
        return new() { Difficulty = difficulty };
    }

    [Command("pvp.getPvpMatchList")]
    static GetPvpMatchListResponse GetPvpMatchList(Call call, Player player)
    {
        var duelist = new Rivals(call, player).GetDuelist();
        return new()
        {
            YearWeek = duelist.Week,
            RefreshCount = duelist.Refreshes,
            MatchList = [.. player.GetAll<Rival>().Select(new ContestPlayers(call).UpdateRating)],
        };
    }

    [Command("pvp.refreshPvpMatchList")]
    static StatusResponse RefreshPvpMatchList(Call call, Player player) =>
        new() { Status = new Rivals(call, player).Refresh() };

    [Command("pvp.pvpPreview")]
    static PvpPreviewResponse PvpPreview(Call call, Player player, int sequence, int[][] deck, int leader) =>
        new Duel(call, player, isRevenge: false, sequence).Start(deck);

    [Command("pvp.pvpResult")]
    static PvpResultResponse PvpResult(
        Call call,
        Player player,
        int sequence,
        Outcome outcome,
        int[] frames,
        string log
    ) => new Duel(call, player, isRevenge: false, sequence).Finish(outcome, log);

    [Command("pvp.pvpResultFail")]
    static PvpResultFailResponse PvpResultFail(Call call, Player player, int sequence, string token) =>
        new Duel(call, player, isRevenge: false, sequence).GiveUp(token);

    [Command("pvp.checkPvpResult")]
    static StatusResponse CheckPvpResult(Call call, Player player) =>
        new() { Status = Duel.LoseOpenDuel(call, player) };
}
