using Orrik.Foundation;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>A star that the player likes.</summary>
public sealed class LikedStar : IAccountRecord
{
    static string IAccountRecord.Kind => "liked star";
    long IAccountRecord.Id => CharacterId;

    public int CharacterId { get; set; }
}

/// <summary>
/// A letter from the player to a star, with the star and the costume that represented the player at that time.
/// </summary>
[SnakeCase]
public sealed class Letter : IAccountRecord
{
    /// <summary>Maximum length of the text.</summary>
    public const int MaxLength = 100;

    static string IAccountRecord.Kind => "letter";
    long IAccountRecord.Id => CharacterId;

    public int CharacterId { get; set; }

    /// <summary>
    /// Unique among the letters of all players. A letter that replaces another one gets a new number.
    /// </summary>
    public int Number { get; set; }
    public int Leader { get; set; }
    public int Costume { get; set; }
    public string Text { get; set; } = "";
}

/// <summary>A letter that the player has reported.</summary>
public sealed class ReportedLetter : IAccountRecord
{
    static string IAccountRecord.Kind => "reported letter";
    long IAccountRecord.Id => Number;

    public int Number { get; set; }
}

// csharpier-ignore-start
/// <summary>The number of likes that a star has before any player likes it. It grows from day to day.</summary>
public sealed class InitialLikes
{
    static readonly DateTime firstDay = new(2027, 1, 1);

    [CsvColumn("character_id")] public int CharacterId { get; set; }

    /// <summary>The number of likes on the first day of 2027.</summary>
    [CsvColumn("likes")] public int Count { get; set; }

    /// <summary>Average number of new likes per day.</summary>
    [CsvColumn("likes_per_day")] public int CountPerDay { get; set; }

    /// <summary>Returns the number of likes on a day.</summary>
    public int GetCount(DateTime day)
    {
        var week = ContestWeek.At(day);
        // Some days bring more likes than others, but the number never falls.
        int partOfNextDay = (int)(week.GetRandomNumber(CharacterId, week.GetDay(day)) % (CountPerDay + 1));
        return Math.Max(0, Count + CountPerDay * (day.Date - firstDay).Days + partOfNextDay);
    }
}

/// <summary>A letter from an invented player to a star.</summary>
public sealed class InventedLetter
{
    /// <summary>Unique among all letters. Players' reports refer to it, so it must not change.</summary>
    [CsvColumn("number")] public int Number { get; set; }

    [CsvColumn("character_id")] public int CharacterId { get; set; }

    /// <summary>Account ID of the invented player.</summary>
    [CsvColumn("writer")] public int Writer { get; set; }
    [CsvColumn("text")] public string Text { get; set; } = "";
}
// csharpier-ignore-end

/// <summary>Likes and letters of all players of this server.</summary>
static class Fans
{
    /// <summary>Number of letters that are shown for a star.</summary>
    const int MaxLetters = 12;

    /// <summary>Numbers up to this one are reserved for the letters of invented players.</summary>
    const int LastReservedNumber = 1000;

    /// <summary>Returns the current number of likes by character ID.</summary>
    public static Dictionary<int, int> GetLikes(Store store, GameData gameData, DateTime now)
    {
        var likes = gameData.EarlyLikes.ToDictionary(static row => row.CharacterId, row => row.GetCount(now));
        var playerLikes = store.Query(
            $"""
            SELECT id, count(*) FROM accounts JOIN things USING (guid)
            WHERE kind = {IAccountRecord.GetKind<LikedStar>()} GROUP BY id
            """,
            static row => (CharacterId: row.GetInt32(0), Count: row.GetInt32(1))
        );
        foreach (var (characterId, count) in playerLikes)
            likes[characterId] = likes.GetValueOrDefault(characterId) + count;
        return likes;
    }

    /// <summary>
    /// Returns a random selection of letters to a star. Those of invented players only fill up the remaining space.
    /// </summary>
    /// <param name="reader">Account ID of the player who reads the letters, whose own letter is left out.</param>
    public static List<UserCharacterCommentInfo> GetLetters(Store store, GameData gameData, int characterId, int reader)
    {
        var letters = store.Query(
            $"""
            SELECT value, ifnull(nickname, '') FROM accounts JOIN things USING (guid)
            WHERE kind = {IAccountRecord.GetKind<Letter>()} AND id = {characterId} AND guid <> {reader}
            ORDER BY random() LIMIT {MaxLetters}
            """,
            static row => ToReply(Json.Read<Letter>(row.GetString(0))!, row.GetString(1))
        );
        var invented = gameData.Letters.Where(letter => letter.CharacterId == characterId).ToArray();
        Random.Shared.Shuffle(invented);
        foreach (var letter in invented.Take(MaxLetters - letters.Count))
            if (gameData.FindInventedPlayer(letter.Writer) is { } writer)
                letters.Add(
                    new()
                    {
                        CommentId = letter.Number,
                        NickName = writer.Name,
                        LeaderCharacterId = writer.Star,
                        CostumeId = writer.CreateRepresentativeStar(gameData).CostumeId,
                        Comment = letter.Text,
                    }
                );
        return letters;
    }

    public static UserCharacterCommentInfo ToReply(Letter letter, string nickname) =>
        new()
        {
            CommentId = letter.Number,
            NickName = nickname,
            LeaderCharacterId = letter.Leader,
            CostumeId = letter.Costume,
            Comment = letter.Text,
        };

    /// <summary>Whether there is a letter with this number.</summary>
    public static bool HasLetter(Store store, GameData gameData, int number) =>
        gameData.Letters.Any(letter => letter.Number == number)
        || store.QueryValue<long>(
            $"""
            SELECT count(*) FROM accounts JOIN things USING (guid)
            WHERE kind = {IAccountRecord.GetKind<Letter>()} AND json_extract(value, '$.number') = {number}
            """
        ) > 0;

    /// <summary>Returns an unused number for a new letter.</summary>
    public static int GetNextNumber(Store store)
    {
        long highest = store.QueryValue<long>(
            $"""
            SELECT max(json_extract(value, '$.number')) FROM accounts JOIN things USING (guid)
            WHERE kind = {IAccountRecord.GetKind<Letter>()}
            """
        );
        return 1 + (int)Math.Max(LastReservedNumber, highest);
    }
}
