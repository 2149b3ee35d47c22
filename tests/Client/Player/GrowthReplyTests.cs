/*
 * Checks how awakening, skill training and level training change stars, items, gold and the deck
 * once the server has replied. The constructor connects the player to the sample tables, then
 * gives her gold, four copies of one star and a deck of two. Each test sets a reply, sends its
 * request through the fixture and compares the resulting state with the starting values.
 */
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Tests how replies about the growth of stars change the player's data. Uses the sample tables.</summary>
public sealed class GrowthReplyTests : IDisposable
{
    readonly ServerFixture fixture = new();

    public GrowthReplyTests()
    {
        PlayerDependencySetup.Connect(fixture.Player, PlayerFixture.Tables);
        fixture.Player.User.SetUserAsset(new() { Gold = 100_000 });
        // The four stars share a character number and differ only in their inventory number, which
        // is what the requests use to tell the trained star from her helpers.
        fixture.Player.CharacterManager.SetCharacterList([
            .. Enumerable
                .Range(1, 4)
                .Select(static id => new UserCharacter
                {
                    CharacterInvenId = id,
                    CharacterId = 1,
                    Grade = 5,
                    Level = 1,
                    CostumeId = 1,
                }),
        ]);
        // Star 2 is both a member and the leader, so using her up as a helper affects the deck as
        // well.
        fixture.Player.DeckManager.ApplyDeck(
            "quick",
            new()
            {
                CharacterInvenId1 = 1,
                CharacterInvenId2 = 2,
                LeaderCharacter = 2,
            }
        );
    }

    public void Dispose()
    {
        fixture.Dispose();
        TickerManager.Restart();
    }

    /// <summary>
    /// The reply holds only a status, so the client deducts the cost itself: 5 items less 3 leave
    /// 2, and 100,000 gold less 1,000 leaves 99,000. A refusal changes nothing, but the callback
    /// runs in both cases.
    /// </summary>
    [Theory]
    [InlineData("true", true, 2, 2, 99_000)]
    [InlineData("false", false, 1, 5, 100_000)]
    public void An_awakening_uses_its_items_only_if_the_server_accepts_it(
        string status,
        bool isAwakened,
        int costume,
        int items,
        int gold
    )
    {
        fixture.Player.ItemManager.AddItem(1001, 5);
        fixture.Replies[WebProtocol.awakeUpCharacter] = $$"""{"status":{{status}}}""";
        fixture.Player.AwakeningManager.AwakeUpCharacter(1, 1000, [(1001, 3)], _ => fixture.Outcomes.Add("callback"));
        fixture.Step();

        var star = fixture.Player.CharacterManager.GetCharacterDataByInvenId(1)!.UserCharacter;
        Assert.Equal(
            (isAwakened, costume, items, gold),
            (
                star.IsAwaken,
                star.CostumeId,
                fixture.Player.ItemManager.GetItem(1001).Count,
                fixture.Player.User.Asset.Gold
            )
        );
        Assert.Equal(["callback"], fixture.Outcomes);
    }

    /// <summary>
    /// Each helper adds one skill level and is used up, which leaves two of the four stars. After a
    /// refusal the helpers and the gold are kept.
    /// </summary>
    [Theory]
    [InlineData("true", 2, 2, 99_300)]
    [InlineData("false", 0, 4, 100_000)]
    public void Two_helpers_raise_the_skill_of_a_star_by_two_levels(string status, int skill, int stars, int gold)
    {
        fixture.Replies[WebProtocol.skillUpCharacter] = $$"""{"status":{{status}}}""";
        fixture.Send(new WebRequest2().skillUpCharacter(1, [2, 3], 700));
        Assert.Equal(
            (skill, stars, gold),
            (
                fixture.Player.CharacterManager.GetCharacterDataByInvenId(1)!.UserCharacter.SkillLevel,
                fixture.Player.CharacterManager.GetCharacterCount(),
                fixture.Player.User.Asset.Gold
            )
        );
    }

    [Fact]
    public void Stars_used_as_helpers_are_removed_from_the_deck()
    {
        fixture.Replies[WebProtocol.levelUpCharacter] = """{"exp":60}""";
        fixture.Send(new WebRequest2().levelUpCharacter(1, [2, 3], 500));

        var deck = fixture.Player.DeckManager.GetDeck();
        // Helper 2 leaves an empty second slot in the deck, although she was its leader.
        Assert.Equal(
            (2, 99_500, StatType.TapNote, null),
            (
                fixture.Player.CharacterManager.GetCharacterCount(),
                fixture.Player.User.Asset.Gold,
                deck.LeaderType,
                deck[1]
            )
        );
        // The 60 experience points raise star 1 to level 2, and the deck must show the new level
        // without being applied again.
        Assert.Equal(2, deck[0]!.GetLevel());
    }
}
