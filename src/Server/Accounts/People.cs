using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>What others see of a player.</summary>
/// <param name="Star">By whom she shows herself.</param>
public sealed record Person(int Guid, string Name, int Level, int Region, Star? Star, DateTime LastSeen)
{
    /// <summary>As the game reads her.</summary>
    /// <param name="since">When she asked, or became a friend.</param>
    /// <param name="away">Seconds until she is back from a tour; 0 when she is on none.</param>
    public object Show(string nation, DateTime since = default, int away = 0) =>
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
            reg_date = Digits(since),
            last_login = Digits(LastSeen),
            online_yn = "N", // the chat knows that
            is_tour_unavailable = away > 0 ? "Y" : "N",
            cool_time_second = away,
        };

    static string Digits(DateTime time) => time == default ? "" : time.ToDateDigits();
}

/// <summary>Somebody whom the player doesn't want to hear.</summary>
public sealed class BlockedPlayer : IThing
{
    static string IThing.Kind => "blocked player";
    long IThing.Id => Guid;

    public int Guid { get; set; }
    public string Name { get; set; } = "";
    public DateTime Since { get; set; }
}

/// <summary>A line of the chat that the player has reported, and why.</summary>
public sealed class ReportedLine : IThing
{
    static string IThing.Kind => "reported line";
    long IThing.Id => Number;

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
    public Person? Meet(int guid)
    {
        if (World.FindPlayer(guid) is { } invented)
        {
            var star = World.NewStar(invented.Star);
            star.Level = Math.Min(invented.Level, World.Tables.CharacterManager.GetMaxLevel(star.Grade));
            return new(guid, invented.Name, invented.Level, invented.Region, star, invented.LastSeen(Now));
        }
        return Other(guid)?.Portrait;
    }

    /// <summary>All whose name holds the text, by their names.</summary>
    public List<int> FindByName(string text) =>
        [
            .. store
                .All(
                    $"SELECT guid, nickname FROM accounts WHERE guid <> {guid} AND instr(lower(nickname), lower({text})) > 0",
                    static row => (Guid: row.GetInt32(0), Name: row.GetString(1))
                )
                .Concat(
                    World
                        .Players.Where(player => player.Name.Contains(text, StringComparison.OrdinalIgnoreCase))
                        .Select(static player => (player.Guid, player.Name))
                )
                .OrderBy(static found => found.Name, StringComparer.OrdinalIgnoreCase)
                .ThenBy(static found => found.Guid)
                .Select(static found => found.Guid),
        ];

    /// <summary>Those with whom she has nothing to do yet, the nearest in level first.</summary>
    public IEnumerable<int> Strangers(int count)
    {
        var known = Relations()
            .Where(static relation => relation.Standing != Standing.None)
            .Select(static relation => relation.Other)
            .ToHashSet();
        int level = Account.Level;
        int most = count + known.Count;
        return store
            .All(
                $"""
                SELECT guid, json_extract(value, '$.Level') AS level FROM accounts JOIN things USING (guid)
                WHERE kind = {KindOf<Account>()} AND nickname <> '' AND guid <> {guid} ORDER BY abs(level - {level}) LIMIT {most}
                """,
                static row => (Guid: row.GetInt32(0), Level: row.GetInt32(1))
            )
            .Concat(World.Players.Select(static player => (player.Guid, player.Level)))
            .Where(found => !known.Contains(found.Guid))
            .OrderBy(found => Math.Abs(found.Level - level))
            .Select(static found => found.Guid)
            .Take(count);
    }

    Person Portrait
    {
        get
        {
            var (nickname, region) = Identity;
            return new(guid, nickname, Account.Level, region, Find<Star>(Account.RepresentativeStar), Account.LastSeen);
        }
    }

    static string KindOf<T>()
        where T : IThing => T.Kind;
}
