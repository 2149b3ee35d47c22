using Velmora.Data;

namespace Velmora.Server;

// What tells players from each other.
partial class Player
{
    const int MinNameLength = 2;
    const int MaxNameLength = 16;
    const int NameTicketId = 9;

    /// <summary>The nickname, empty until there is one, and the region, 0 until one is chosen.</summary>
    public (string Nickname, int Region) Identity =>
        store
            .Query(
                $"SELECT ifnull(nickname, ''), region FROM accounts WHERE guid = {guid}",
                static row => (row.GetString(0), row.GetInt32(1))
            )
            .Single();

    /// <summary>The server's day ends at its midnight.</summary>
    public int SecondsToMidnight => (int)Math.Ceiling((Now.Date + oneDay - Now).TotalSeconds);

    /// <summary>Takes a name that nobody else has. Another one costs a ticket; false when there is none.</summary>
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

    /// <summary>How many players live in each region, in the order of their numbers.</summary>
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
