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
            throw new CommandException(
                ErrorCodes.InvalidNickname,
                $"The nickname '{nickname}' is taken or isn't allowed."
            );
        bool isFree = currentName == "";
        if (!isFree && !TakeItem(NameTicketId, 1) && !TakeItemFromMail(NameTicketId))
            return false;
        store.Execute($"UPDATE accounts SET nickname = {nickname} WHERE guid = {guid}");
        return true;
    }

    /// <summary>Moves the player to another region, unless that one is full.</summary>
    public void MoveToRegion(int region)
    {
        var populations = GetRegionPopulations();
        if (!populations.TryGetValue(region, out int population))
            throw CommandException.InvalidRequest($"The region {region} doesn't exist.");
        if (region == Identity.Region)
            return;
        var config = GameData.Tables.ConfigManager;
        int unlimitedCount = config.GetConfigValue("REGION_UNLIMIT_COUNT", 100);
        float maxRate = RegionRule.ToFraction(config.GetConfigValue("REGION_LIMIT_RATE", 20));
        if (RegionRule.IsFull(population, populations.Values.Sum(), unlimitedCount, maxRate))
            throw new CommandException(ErrorCodes.RegionFull, $"The region {region} is full.");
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
        var populations = new SortedDictionary<int, int>();
        foreach (var region in GameData.Tables.SectorInfoLoader.GetSectorInfoList())
        {
            int invented = GameData.InventedPlayers.Count(player => player.Region == region.Id);
            populations.Add(region.Id, accounts.GetValueOrDefault(region.Id) + invented);
        }
        return populations;
    }

    bool IsAllowedInName(char letter) =>
        char.IsAsciiLetterOrDigit(letter) || GameData.Tables.ConfigManager.IsCharPermittedForNick(letter);

    bool IsNameTaken(string nickname) =>
        store
            .Query(
                $"SELECT nickname FROM accounts WHERE guid <> {guid} AND nickname <> ''",
                static row => row.GetString(0)
            )
            .Concat(GameData.InventedPlayers.Select(static player => player.Name))
            .Contains(nickname, StringComparer.OrdinalIgnoreCase);
}
