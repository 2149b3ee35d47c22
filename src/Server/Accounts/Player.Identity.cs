using Velmora.Data;

namespace Velmora.Server;

// What tells players from each other.
partial class Player
{
    const int ShortestName = 2;
    const int LongestName = 16;
    const int NameTicket = 9;

    /// <summary>The nickname, empty until there is one, and the region, 0 until one is chosen.</summary>
    public (string Nickname, int Region) Identity =>
        store
            .All(
                $"SELECT ifnull(nickname, ''), region FROM accounts WHERE guid = {guid}",
                static row => (row.GetString(0), row.GetInt32(1))
            )
            .Single();

    /// <summary>The server's day ends at its midnight.</summary>
    public int SecondsToTomorrow => (int)Math.Ceiling((Now.Date + day - Now).TotalSeconds);

    /// <summary>Takes a name that nobody else has. Another one costs a ticket; false when there is none.</summary>
    public bool Rename(string nickname)
    {
        var old = Identity.Nickname;
        if (nickname == old)
            return true;
        if (nickname.Length is < ShortestName or > LongestName || !nickname.All(IsAllowed) || IsTaken(nickname))
            throw new Refusal(Refusal.BadNickname, "The name can't be had.");
        if (old != "" && !TakeItem(NameTicket, 1) && !TakeItemFromMail(NameTicket))
            return false;
        store.Execute($"UPDATE accounts SET nickname = {nickname} WHERE guid = {guid}");
        return true;
    }

    public void MoveTo(int region)
    {
        var regions = Regions();
        int there = regions.GetValueOrDefault(region, -1);
        int all = regions.Values.Sum();
        if (there < 0)
            throw Refusal.Impossible($"There is no region {region}.");
        if (region == Identity.Region)
            return;
        var config = World.Tables.ConfigManager;
        if (
            RegionRule.IsFull(
                there,
                all,
                config.GetConfigValue("REGION_UNLIMIT_COUNT", 100),
                RegionRule.Rate(config.GetConfigValue("REGION_LIMIT_RATE", 20))
            )
        )
            throw new Refusal(Refusal.FullRegion, "The region is full.");
        store.Execute($"UPDATE accounts SET region = {region} WHERE guid = {guid}");
    }

    /// <summary>How many players live in each region, in the order of their numbers.</summary>
    public SortedDictionary<int, int> Regions()
    {
        var counts = store
            .All(
                $"SELECT region, count(*) FROM accounts GROUP BY region",
                static row => (row.GetInt32(0), row.GetInt32(1))
            )
            .ToDictionary();
        return new(
            World
                .Tables.SectorInfoLoader.GetSectorInfoList()
                .ToDictionary(
                    static region => region.Id,
                    region =>
                        counts.GetValueOrDefault(region.Id) + World.Players.Count(player => player.Region == region.Id)
                )
        );
    }

    bool IsAllowed(char letter) =>
        char.IsAsciiLetterOrDigit(letter) || World.Tables.ConfigManager.IsCharPermittedForNick(letter);

    bool IsTaken(string nickname) =>
        World.Players.Any(player => player.Name.Equals(nickname, StringComparison.OrdinalIgnoreCase))
        || store.One<long>($"SELECT count(*) FROM accounts WHERE nickname = {nickname} AND guid <> {guid}") > 0;
}
