using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>What others see of a player.</summary>
/// <param name="Star">By whom she shows herself.</param>
public sealed record PlayerProfile(int Guid, string Name, int Level, int Region, Star? Star, DateTime LastSeen)
{
    /// <summary>As the game reads her.</summary>
    /// <param name="since">When she asked, or became a friend.</param>
    /// <param name="away">Seconds until she is back from a tour; 0 when she is on none.</param>
    public object ToReply(string nation, DateTime since = default, int away = 0) =>
        new
        {
            guid = Guid,
            nickname = Name,
            level = Level,
            region_id = Region,
            character_id = Star?.CharacterId ?? 0,
            character_level = Star?.Level ?? 0,
            character_grade = Star?.Grade ?? 0,
            is_awakening = Star?.IsAwakening == true ? "Y" : "N",
            costume_id = Star?.CostumeId ?? 0,
            skill_level = Star?.SkillLevel ?? 0,
            statup_level = Star?.StatUpLevel ?? 0,
            super_statup_level = Star?.SuperStatUpLevel ?? 0,
            type_level = Star?.TypeLevel ?? 0,
            reg_nation = nation,
            reg_date = FormatDateTime(since),
            last_login = FormatDateTime(LastSeen),
            online_yn = "N", // the chat knows that
            is_tour_unavailable = away > 0 ? "Y" : "N",
            cool_time_second = away,
        };

    static string FormatDateTime(DateTime time) => time == default ? "" : time.FormatDateTime();
}

/// <summary>Somebody whom the player doesn't want to hear.</summary>
public sealed class BlockedPlayer : IAccountRecord
{
    static string IAccountRecord.Kind => "blocked player";
    long IAccountRecord.Id => Guid;

    public int Guid { get; set; }
    public string Name { get; set; } = "";
    public DateTime Since { get; set; }
}

/// <summary>A line of the chat that the player has reported, and why.</summary>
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

// Whom the player can meet.
partial class Player
{
    /// <summary>Null when nobody has that number.</summary>
    public PlayerProfile? FindProfile(int otherId)
    {
        if (GameData.FindPlayer(otherId) is { } invented)
        {
            var star = GameData.CreateStar(invented.Star);
            star.Level = Math.Min(invented.Level, GameData.Tables.CharacterManager.GetMaxLevel(star.Grade));
            return new(otherId, invented.Name, invented.Level, invented.Region, star, invented.GetLastSeen(Now));
        }
        return FindAccount(otherId)?.Profile;
    }

    /// <summary>All whose name holds the text, by their names.</summary>
    public List<int> FindByName(string text) =>
        [
            .. store
                .Query(
                    $"SELECT guid, nickname FROM accounts WHERE guid <> {guid} AND instr(lower(nickname), lower({text})) > 0",
                    static row => (Guid: row.GetInt32(0), Name: row.GetString(1))
                )
                .Concat(
                    GameData
                        .Players.Where(player => player.Name.Contains(text, StringComparison.OrdinalIgnoreCase))
                        .Select(static player => (player.Guid, player.Name))
                )
                .OrderBy(static found => found.Name, StringComparer.OrdinalIgnoreCase)
                .ThenBy(static found => found.Guid)
                .Select(static found => found.Guid),
        ];

    /// <summary>Those with whom she has nothing to do yet, the nearest in level first.</summary>
    public IEnumerable<int> SuggestFriends(int count)
    {
        var related = GetRelations()
            .Where(static relation => relation.Standing != Standing.None)
            .Select(static relation => relation.Other)
            .ToHashSet();
        int level = Account.Level;
        int maxRows = count + related.Count;
        return store
            .Query(
                $"""
                SELECT guid, json_extract(value, '$.Level') AS level FROM accounts JOIN things USING (guid)
                WHERE kind = {KindOf<Account>()} AND nickname <> '' AND guid <> {guid} ORDER BY abs(level - {level}) LIMIT {maxRows}
                """,
                static row => (Guid: row.GetInt32(0), Level: row.GetInt32(1))
            )
            .Concat(GameData.Players.Select(static player => (player.Guid, player.Level)))
            .Where(candidate => !related.Contains(candidate.Guid))
            .OrderBy(candidate => Math.Abs(candidate.Level - level))
            .Select(static candidate => candidate.Guid)
            .Take(count);
    }

    PlayerProfile Profile
    {
        get
        {
            var (nickname, region) = Identity;
            return new(guid, nickname, Account.Level, region, Find<Star>(Account.RepresentativeStar), Account.LastSeen);
        }
    }

    static string KindOf<T>()
        where T : IAccountRecord => T.Kind;
}
