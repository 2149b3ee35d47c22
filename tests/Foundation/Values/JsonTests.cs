using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora.Tests;

public class JsonTests
{
    enum Rank
    {
        None,
        Gold,
    }

    // csharpier-ignore
    sealed class Reply
    {
        [JsonPropertyName("openYN")] public CustomBoolean IsOpen { get; set; }
        [JsonPropertyName("start")] public CustomDateTime? Start { get; set; }
        public Rank Rank { get; set; }
        public int Count = 5;
        public object? Result { get; set; }
    }

    [Theory]
    [InlineData(
        """{"openYN": "Y", "start": "20240131235959", "Rank": "Gold", "Count": 7, "more": [1]}""",
        true,
        2024,
        Rank.Gold,
        7
    )]
    [InlineData("""{"openYN": true, "Rank": 1}""", true, 0, Rank.Gold, 5)]
    [InlineData("""{"openYN": null, "start": null, "Count": null}""", false, 0, Rank.None, 5)]
    public void Members_are_read_by_name_and_type(string text, bool isOpen, int year, object rank, int count)
    {
        var reply = Json.Read<Reply>(text)!;

        Assert.Equal(
            (isOpen, year, rank, count),
            ((bool)reply.IsOpen, reply.Start?.DateTime.Year ?? 0, reply.Rank, reply.Count)
        );
    }

    [Theory]
    [InlineData("""{"start": "20241331000000"}""")]
    [InlineData("""{"openYN": {"a": "Y"}}""")]
    [InlineData("""{"Rank": "Silver"}""")]
    [InlineData("""{"Count": """)]
    public void Invalid_JSON_throws_a_JsonException(string text) =>
        Assert.Throws<JsonException>(() => Json.Read<Reply>(text));

    [Theory]
    [InlineData("7", 7)]
    [InlineData("5000000000", 5_000_000_000)]
    [InlineData("1.5", 1.5)]
    [InlineData("true", true)]
    [InlineData("[1, 2]", new[] { 1, 2 })]
    [InlineData("""["a", "b"]""", new[] { "a", "b" })]
    [InlineData("""[1, "a"]""", new object[] { 1, "a" })]
    public void Untyped_values_have_the_type_of_their_JSON_text(string text, object expected)
    {
        var value = Json.Read<Reply>($$"""{"Result": {{text}}}""")!.Result!;

        Assert.Equal(expected.GetType(), value.GetType());
        Assert.Equal(expected, value);
    }

    [Fact]
    public void JSON_is_written_in_ASCII() =>
        Assert.Equal(
            """{"a":["\"\\\n\u003C>&'\u00E9\u661F\uD83C\uDFB5\u007F~",1]}""",
            Json.Write(new Dictionary<string, object> { ["a"] = new object[] { "\"\\\n<>&'é星🎵\u007F~", 1 } })
        );

    [Fact]
    public void Dictionaries_are_written_as_JSON_objects_in_every_culture()
    {
        var culture = CultureInfo.CurrentCulture;
        try
        {
            CultureInfo.CurrentCulture = new("sv-SE"); // This culture has a different minus sign.
            var text = Json.Write(new SerializableDictionary<int, bool> { [7] = true, [-2] = false });
            var map = Json.Read<SerializableDictionary<int, bool>>(text)!;

            Assert.Equal("""{"7":true,"-2":false}""", text);
            Assert.Equal([new(7, true), new(-2, false)], map);
            Assert.Equal([7, -2], map.Keys);
            Assert.False(map[-2]);
            Assert.False(map.ContainsKey(2));
        }
        finally
        {
            CultureInfo.CurrentCulture = culture;
        }
    }

    [Fact]
    public void Dictionaries_keep_the_types_of_their_values()
    {
        var ticks = new DateTime(2024, 1, 31).Ticks;

        Assert.Equal(
            [new("a", ticks), new("b", 5)],
            SaveAndLoad(new SerializableDictionary<string, long> { ["a"] = ticks, ["b"] = 5 })
        );
        Assert.Equal(
            [
                [3, 1],
                [],
            ],
            SaveAndLoad(new SerializableDictionary<int, int[]> { [1] = [3, 1], [2] = [] }).Values
        );
        Assert.Equal(
            [null, "x"],
            SaveAndLoad(new SerializableDictionary<int, string?> { [1] = null, [2] = "x" }).Values
        );

        static T SaveAndLoad<T>(T map) => Json.Read<T>(Json.Write(map))!;
    }

    [Fact]
    public void A_dictionary_rejects_missing_keys_duplicates_and_wrong_types()
    {
        var map = Json.Read<SerializableDictionary<int, int>>("""{"1": 5, "2": "five", "3": null}""")!;

        Assert.Throws<KeyNotFoundException>(() => map[4]);
        Assert.False(map.TryGetValue(4, out _));
        Assert.Throws<InvalidCastException>(() => map[2]);
        Assert.Throws<InvalidCastException>(() => map[3]);
        Assert.Throws<ArgumentException>(() => map.Add(1, 6));
        Assert.True(map.Remove(2));

        map.CopyFrom(new Dictionary<int, int> { [8] = 9 });
        Assert.Equal([new(8, 9)], map);
    }

    // csharpier-ignore
    [SnakeCase]
    sealed class Song
    {
        public int SongId { get; set; }
        [JsonPropertyName("openYN"), YesNo] public bool IsOpen { get; set; }
        [ServerDate] public DateTime EndDate { get; set; }
    }

    [Theory]
    [InlineData("""{"song_id":7,"openYN":"Y","end_date":"20240131235959"}""", 7, true, 2024)]
    [InlineData("""{"song_id":7,"openYN":"N","end_date":"20241331000000"}""", 7, false, 1)]
    [InlineData("""{"SongId":7,"openYN":null,"end_date":null}""", 0, false, 1)]
    public void Members_of_server_records_have_names_in_snake_case(string text, int id, bool isOpen, int year)
    {
        var song = Json.Read<Song>(text)!;

        Assert.Equal((id, isOpen, year), (song.SongId, song.IsOpen, song.EndDate.Year));
        if (year > 1)
            Assert.Equal(text, Json.Write(song));
    }

    // csharpier-ignore
    [SnakeCase]
    sealed class Message
    {
        [PlainText] public string Author { get; set; } = "";
        public string Title { get; set; } = "none";
        public string? Link { get; set; } = "none";
        public List<int> Stars { get; set; } = [1];
        [ServerDate(IsOptional = true)] public DateTime Date { get; set; }
    }

    [Fact]
    public void Only_members_whose_type_allows_it_become_null()
    {
        var message = Json.Read<Message>("""{"author":null,"title":null,"link":null,"stars":null,"date":null}""")!;

        Assert.Equal("""{"author":"","title":"none","link":null,"stars":[1],"date":""}""", Json.Write(message));
    }
}
