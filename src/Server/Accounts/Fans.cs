using System.Text.Json.Serialization;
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

/// <summary>What the player wrote to a star, and the star by whom she showed herself then.</summary>
[SnakeCase]
public sealed class Letter : IAccountRecord
{
    public const int MaxLength = 100;

    static string IAccountRecord.Kind => "letter";
    long IAccountRecord.Id => CharacterId;

    public int CharacterId { get; set; }

    /// <summary>No other letter has it, also after it was replaced.</summary>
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

/// <summary>How much a star was liked before anybody came.</summary>
public sealed class InitialLikes
{
    [CsvColumn("character_id")] public int CharacterId { get; set; }
    [CsvColumn("likes")] public int Count { get; set; }
}

/// <summary>A letter by somebody who was invented; every star has got it.</summary>
public sealed class InventedLetter
{
    [CsvColumn("number")] public int Number { get; set; }

    /// <summary>Of the invented player.</summary>
    [CsvColumn("writer")] public int Writer { get; set; }
    [CsvColumn("text")] public string Text { get; set; } = "";
}
// csharpier-ignore-end

/// <summary>A letter as the game reads it.</summary>
[SnakeCase]
public sealed record ShownLetter(
    int CommentId,
    [property: JsonPropertyName("nickname")] string Nickname,
    int LeaderCharacterId,
    int CostumeId,
    string Comment
);

/// <summary>
/// What all players of this server think of the stars. The accounts lead to their things, since those are kept by
/// account.
/// </summary>
static class Fans
{
    /// <summary>As many letters hang on a star's wall.</summary>
    const int MaxLetters = 12;

    /// <summary>Numbers below it are for letters that were invented.</summary>
    const int LastReservedNumber = 1000;

    public static Dictionary<int, int> GetLikes(Store store, GameData gameData)
    {
        var likes = gameData.EarlyLikes.ToDictionary(static row => row.CharacterId, static row => row.Count);
        foreach (
            var (playerLikes, count) in store.Query(
                $"SELECT id, count(*) FROM accounts JOIN things USING (guid) WHERE kind = {KindOf<LikedStar>()} GROUP BY id",
                static row => (row.GetInt32(0), row.GetInt32(1))
            )
        )
            likes[playerLikes] = likes.GetValueOrDefault(playerLikes) + count;
        return likes;
    }

    /// <summary>
    /// Drawn anew each time: first those of people, then of those who were invented to keep them company.
    /// </summary>
    public static List<ShownLetter> GetLetters(Store store, GameData gameData, int characterId, int reader)
    {
        var letters = store.Query(
            $"""
            SELECT value, ifnull(nickname, '') FROM accounts JOIN things USING (guid)
            WHERE kind = {KindOf<Letter>()} AND id = {characterId} AND guid <> {reader} ORDER BY random() LIMIT {MaxLetters}
            """,
            static row => ToReply(Json.Read<Letter>(row.GetString(0))!, row.GetString(1))
        );
        var invented = gameData.Letters.ToArray();
        Random.Shared.Shuffle(invented);
        foreach (var letter in invented.Take(MaxLetters - letters.Count))
            if (gameData.FindPlayer(letter.Writer) is { } writer)
                letters.Add(new(letter.Number, writer.Name, writer.Star, 1, letter.Text));
        return letters;
    }

    public static ShownLetter ToReply(Letter letter, string nickname) =>
        new(letter.Number, nickname, letter.Leader, letter.Costume, letter.Text);

    public static bool HasLetter(Store store, GameData gameData, int number) =>
        gameData.Letters.Any(letter => letter.Number == number)
        || store.QueryValue<long>(
            $"SELECT count(*) FROM accounts JOIN things USING (guid) WHERE kind = {KindOf<Letter>()} AND json_extract(value, '$.number') = {number}"
        ) > 0;

    public static int GetNextNumber(Store store) =>
        1
        + (int)
            Math.Max(
                LastReservedNumber,
                store.QueryValue<long>(
                    $"SELECT max(json_extract(value, '$.number')) FROM accounts JOIN things USING (guid) WHERE kind = {KindOf<Letter>()}"
                )
            );

    static string KindOf<T>()
        where T : IAccountRecord => T.Kind;
}
