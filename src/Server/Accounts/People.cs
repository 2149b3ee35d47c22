using Velmora.Data;

namespace Velmora.Server;

/// <summary>The profile of a player, as others see it.</summary>
/// <param name="Star">The star that represents the player.</param>
public sealed record PlayerProfile(int Guid, string Name, int Level, int Region, Star? Star, DateTime LastSeen)
{
    /// <summary>Returns the profile in the form that the game expects.</summary>
    /// <param name="since">When the friend request was sent or accepted; unset without one.</param>
    /// <param name="away">Seconds until the player's star returns from the tour on which it helps; 0 for none.</param>
    public FriendInfo ToReply(string nation, DateTime since = default, int away = 0) =>
        new()
        {
            Guid = Guid,
            Nickname = Name,
            Level = Level,
            RegionId = Region,
            RepresentCharId = Star?.CharacterId ?? 0,
            RepresentCharLevel = Star?.Level ?? 0,
            RepresentCharGrade = Star?.Grade ?? 0,
            RepresentCharIsAwakening = Star?.IsAwaken == true,
            RepresentCharCostumeId = Star?.CostumeId ?? 0,
            RepresentCharSkillLevel = Star?.SkillLevel ?? 0,
            RepresentCharStatupLevel = Star?.StatUpLevel ?? 0,
            RepresentCharSuperStatupLevel = Star?.SuperStatUpLevel ?? 0,
            RepresentCharTypeLevel = Star?.TypeLevel ?? 0,
            RegNation = nation,
            RegDate = since,
            LastLogin = LastSeen,
            IsOnline = false, // The game gets the online status from the chat.
            IsTourUnavailable = away > 0,
            CooltimeSeconds = away,
        };
}

/// <summary>A player whose messages the owner of this record doesn't want to see.</summary>
public sealed class BlockedPlayer : IAccountRecord
{
    static string IAccountRecord.Kind => "blocked player";
    long IAccountRecord.Id => Guid;

    public int Guid { get; set; }
    public string Name { get; set; } = "";
    public DateTime Since { get; set; }
}

/// <summary>A chat message that the player has reported, with the reason.</summary>
public sealed class ReportedMessage : IAccountRecord
{
    static string IAccountRecord.Kind => "reported line";
    long IAccountRecord.Id => Number;

    public int Number { get; set; }
    public int Writer { get; set; }
    public int Reason { get; set; }
    public string Line { get; set; } = "";
    public DateTime Time { get; set; }
}

// Profiles of other players, and how to find them.
partial class Player
{
    /// <summary>Returns the profile of a player, or null if there is none with this ID.</summary>
    public PlayerProfile? FindProfile(int otherId)
    {
        if (GameData.FindInventedPlayer(otherId) is { } invented)
            return new(
                otherId,
                invented.Name,
                invented.Level,
                invented.Region,
                invented.CreateRepresentativeStar(GameData),
                invented.GetLastSeen(Now)
            );
        return FindAccount(otherId)?.Profile;
    }

    /// <summary>Returns the account IDs of all other players whose name contains a text, sorted by name.</summary>
    public List<int> FindByName(string text)
    {
        var accounts = store.Query(
            $"SELECT guid, nickname FROM accounts WHERE guid <> {guid} AND nickname <> ''",
            static row => (Guid: row.GetInt32(0), Name: row.GetString(1))
        );
        return
        [
            .. accounts
                .Concat(GameData.InventedPlayers.Select(static player => (player.Guid, player.Name)))
                .Where(player => player.Name.Contains(text, StringComparison.OrdinalIgnoreCase))
                .OrderBy(static found => found.Name, StringComparer.OrdinalIgnoreCase)
                .ThenBy(static found => found.Guid)
                .Select(static found => found.Guid),
        ];
    }

    /// <summary>
    /// Returns the account IDs of players who aren't friends, have no open friend request and aren't blocked. Those
    /// with the closest level come first.
    /// </summary>
    public IEnumerable<int> SuggestFriends(int count)
    {
        var excluded = GetRelations()
            .Where(static relation => relation.Standing != Standing.None)
            .Select(static relation => relation.Other)
            .Concat(GetAll<BlockedPlayer>().Select(static blocked => blocked.Guid))
            .ToHashSet();
        int level = Account.Level;
        // Enough rows even if all excluded players are among them.
        int maxRows = count + excluded.Count;
        var accounts = store.Query(
            $"""
            SELECT guid, json_extract(value, '$.Level') AS level FROM accounts JOIN things USING (guid)
            WHERE kind = {IAccountRecord.GetKind<Account>()} AND nickname <> '' AND guid <> {guid}
            ORDER BY abs(level - {level}) LIMIT {maxRows}
            """,
            static row => (Guid: row.GetInt32(0), Level: row.GetInt32(1))
        );
        return accounts
            .Concat(GameData.InventedPlayers.Select(static player => (player.Guid, player.Level)))
            .Where(candidate => !excluded.Contains(candidate.Guid))
            .OrderBy(candidate => Math.Abs(candidate.Level - level))
            .Select(static candidate => candidate.Guid)
            .Take(count);
    }

    /// <summary>The player's own profile.</summary>
    PlayerProfile Profile
    {
        get
        {
            var (nickname, region) = Identity;
            return new(guid, nickname, Account.Level, region, Find<Star>(Account.RepresentativeStar), Account.LastSeen);
        }
    }
}
