using Velmora.Data;

namespace Velmora.Server;

// The name and the region of the player.
partial class Player
{
    const int MinNameLength = 2;
    const int MaxNameLength = 16;
    const int NameTicketId = 9;

    /// <summary>
    /// The nickname, empty until the player has one, and the region, 0 until the player has chosen one.
    /// </summary>
    public (string Nickname, int Region) Identity =>
        store
            .Query(
                $"SELECT ifnull(nickname, ''), region FROM accounts WHERE guid = {guid}",
                static row => (row.GetString(0), row.GetInt32(1))
            )
            .Single();

    /// <summary>Seconds until midnight on the server's clock.</summary>
    public int SecondsToMidnight => (int)Math.Ceiling((Now.Date + oneDay - Now).TotalSeconds);

    /// <summary>
    /// Sets the nickname, which has to be unique. The first one is free, all others cost a ticket. Returns false if the
    /// player has no ticket.
    /// </summary>
    public bool Rename(string nickname)
    {
        var currentName = Identity.Nickname;
        if (nickname == currentName)
            return true;
        if (
            nickname.Length is < MinNameLength or > MaxNameLength
            || !nickname.All(IsAllowedInName)
            || IsNameTaken(nickname)
        )
            throw new Refusal(Refusal.InvalidNickname, "The name can't be had.");
        if (currentName != "" && !TakeItem(NameTicketId, 1) && !TakeItemFromMail(NameTicketId))
            return false;
        store.Execute($"UPDATE accounts SET nickname = {nickname} WHERE guid = {guid}");
        return true;
    }

    /// <summary>Moves the player to another region, unless that one is full.</summary>
    public void MoveToRegion(int region)
    {
        var populations = GetRegionPopulations();
        int there = populations.GetValueOrDefault(region, -1);
        int all = populations.Values.Sum();
        if (there < 0)
            throw Refusal.Impossible($"There is no region {region}.");
        if (region == Identity.Region)
            return;
        var config = GameData.Tables.ConfigManager;
        if (
            RegionRule.IsFull(
                there,
                all,
                config.GetConfigValue("REGION_UNLIMIT_COUNT", 100),
                RegionRule.ToFraction(config.GetConfigValue("REGION_LIMIT_RATE", 20))
            )
        )
            throw new Refusal(Refusal.RegionFull, "The region is full.");
        store.Execute($"UPDATE accounts SET region = {region} WHERE guid = {guid}");
    }

    /// <summary>Returns the number of players in each region, including invented ones, by region ID.</summary>
    public SortedDictionary<int, int> GetRegionPopulations()
    {
        var accounts = store
            .Query(
                $"SELECT region, count(*) FROM accounts GROUP BY region",
                static row => (row.GetInt32(0), row.GetInt32(1))
            )
            .ToDictionary();
        return new(
            GameData
                .Tables.SectorInfoLoader.GetSectorInfoList()
                .ToDictionary(
                    static player => player.Id,
                    region =>
                        accounts.GetValueOrDefault(region.Id)
                        + GameData.Players.Count(player => player.Region == region.Id)
                )
        );
    }

    bool IsAllowedInName(char letter) =>
        char.IsAsciiLetterOrDigit(letter) || GameData.Tables.ConfigManager.IsCharPermittedForNick(letter);

    bool IsNameTaken(string nickname) =>
        GameData.Players.Any(player => player.Name.Equals(nickname, StringComparison.OrdinalIgnoreCase))
        || store.QueryValue<long>($"SELECT count(*) FROM accounts WHERE nickname = {nickname} AND guid <> {guid}") > 0;
}
