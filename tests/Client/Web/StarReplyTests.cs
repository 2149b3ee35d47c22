/*
 * Plays scripted server replies to the client and checks the player's stars, deck and lessons
 * afterwards. The constructor gives the player six stars with the inventory IDs 1 to 6 and puts
 * the first three in a deck. The tests then go through GetStarsAfter, which scripts the reply of
 * one command, sends it and reads the state back as text. The steps of a test share one player, so
 * each starts from what the step before has left and their order matters.
 */
namespace Velmora.Tests;

/// <summary>Checks how replies add and remove stars. A star that is removed also leaves her deck.</summary>
public sealed class StarReplyTests : IDisposable
{
    const string Succeeded = """{"status":true}""";
    const string Rejected = """{"status":false}""";

    readonly ServerFixture fixture = ServerFixture.WithTables();
    /// <summary>
    /// The six stars and the rewards share this character, so only the inventory IDs tell them
    /// apart.
    /// </summary>
    readonly int characterId = PlayerFixture.Tables.CharacterManager.GetReadOnlyUseCharacterBaseList()[0].Id;

    public StarReplyTests()
    {
        var stars = Enumerable
            .Range(1, 6)
            .Select(invenId =>
                $$"""{"character_inven_id":{{invenId}},"character_id":{{characterId}},"grade":1,"level":5}"""
            );
        fixture.Replies[WebProtocol.getCharacterInvenList] =
            $$"""{"characterInvenList":[{{string.Join(',', stars)}}]}""";
        // The reply names three stars, and the fourth slot, which it leaves out, reads as 0.
        fixture.Replies[WebProtocol.getCharacterDeckInfo] =
            """{"character_inven_id_1":1,"character_inven_id_2":2,"character_inven_id_3":3,"leader_character":1}""";
        fixture.Send(new WebRequest2().getCharacterInvenList().getCharacterDeckInfo("tour", 1));
    }

    public void Dispose() => fixture.Dispose();

    [Fact]
    public void Stars_are_added_and_removed_by_the_results()
    {
        // A refused command uses up nothing, so star 2 stays in the list and in the deck.
        Assert.Equal(
            "1 2 3 4 5 6, deck 1 2 3 0",
            GetStarsAfter(WebProtocol.statUpCharacter, Rejected, new WebRequest2().statUpCharacter(1, [2], 0))
        );
        // This reply has no status at all, and star 2 is still used up. Its slot becomes 0 and
        // star 3 keeps its place, so the deck does not close the gap.
        Assert.Equal(
            "1 3 4 5 6, deck 1 0 3 0",
            GetStarsAfter(WebProtocol.levelUpCharacter, """{"exp":1}""", new WebRequest2().levelUpCharacter(1, [2], 0))
        );
        // Unlike statUpCharacter, this command uses up its star (6) even when the status is false.
        Assert.Equal(
            "1 3 4 5, deck 1 0 3 0",
            GetStarsAfter(WebProtocol.superStatUpCharacter, Rejected, new WebRequest2().superStatUpCharacter(1, 6))
        );
        Assert.Equal(
            "1 4 5, deck 1 0 0 0",
            GetStarsAfter(WebProtocol.sellCharacter, Succeeded, new WebRequest2().sellCharacter([3]))
        );
        Assert.True(fixture.Player.User.Asset.Gold > 0);
        Assert.Equal(
            "1 8 9, deck 1 0 0 0",
            GetStarsAfter(
                WebProtocol.combineCharacter,
                $$$"""{"status":true,"reward_list":[{"type":"CHARACTER","id":{{{characterId}}},"value":2,"character_value":{"inven_id":[8,9]}}]}""",
                new WebRequest2().combineCharacter(4, 5, 0)
            )
        );
        Assert.Equal(
            "1 8 9 10 11, deck 1 0 0 0",
            GetStarsAfter(
                WebProtocol.performGacha,
                $$$"""{"status":true,"is_free":true,"reward_list":[{"type":"CHARACTER","id":{{{characterId}}},"value":2,"character_value":{"inven_id":[10,11]}}]}""",
                new WebRequest2().performGacha(101, 2, isFree: true)
            )
        );
        // For a single star the reply holds a plain number in inven_id, not an array, and both
        // forms must be read.
        Assert.Equal(
            "1 8 9 10 11 12, deck 1 0 0 0",
            GetStarsAfter(
                WebProtocol.performScout,
                $$$"""{"status":true,"reward_list":[{"type":"CHARACTER","id":{{{characterId}}},"value":1,"character_value":{"inven_id":12}}]}""",
                new WebRequest2().performScout(characterId)
            )
        );
    }

    /// <summary>Dates are stored in the format of the server.</summary>
    [Fact]
    public void Lessons_last_until_they_are_completed()
    {
        // The star is fetched once and kept, so the checks below also need the results to change
        // this same object.
        var star = fixture.Player.CharacterManager.GetCharacterDataByInvenId(1)!;

        GetStarsAfter(WebProtocol.staffTrainingPreview, Succeeded, new WebRequest2().staffTrainingPreview(1, []));
        Assert.Matches("^20[0-9]{12}$", star.UserCharacter.StaffTrainingStartDate);
        Assert.True(star.IsScheduled());
        GetStarsAfter(WebProtocol.staffTrainingCancel, Rejected, new WebRequest2().staffTrainingCancel(1));
        Assert.True(star.IsScheduled());
        GetStarsAfter(WebProtocol.staffTrainingComplete, Succeeded, new WebRequest2().staffTrainingComplete(1));

        Assert.False(star.IsScheduled());
    }

    /// <summary>
    /// Sends a command, and returns the IDs of the player's stars and of those in the deck after its result.
    /// </summary>
    string GetStarsAfter(WebProtocol command, string result, WebRequest2 request)
    {
        fixture.Replies[command] = result;
        fixture.Send(request);
        // Without this check, a command that failed on the way could pass as one that changed
        // nothing. The last outcome is the one that counts, because the fixture keeps those of
        // earlier requests too.
        Assert.Equal("reply", fixture.Outcomes[^1]);
        var stars = fixture
            .Player.CharacterManager.GetCharacterList()
            .Select(static star => star.UserCharacter.CharacterInvenId);
        var deck = fixture.Player.DeckManager.GetDeck().ToOwnerStarPairs().Select(static slot => slot[1]);
        return $"{string.Join(' ', stars)}, deck {string.Join(' ', deck)}";
    }
}
