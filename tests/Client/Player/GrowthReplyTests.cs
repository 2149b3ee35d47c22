using Velmora.Data;

namespace Velmora.Tests;

/// <summary>What the server's answers do to a player with the sample tables.</summary>
public sealed class GrowthReplyTests : IDisposable
{
    readonly ServerWorld world = new();

    public GrowthReplyTests()
    {
        PlayerWiring.Wire(world.Player, PlayerWorld.Tables);
        world.Player.User.SetUserAsset(new() { Gold = 100_000 });
        world.Player.CharacterManager.SetCharacterList([
            .. Enumerable
                .Range(1, 4)
                .Select(static at => new UserCharacter
                {
                    CharacterInvenId = at,
                    CharacterId = 1,
                    Grade = 5,
                    Level = 1,
                    CostumeId = 1,
                }),
        ]);
        world.Player.DeckManager.ApplyDeck(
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
        world.Dispose();
        TickerManager.Restart();
    }

    [Theory]
    [InlineData("true", true, 2, 2, 99_000)]
    [InlineData("false", false, 1, 5, 100_000)]
    public void An_awakening_takes_its_items_only_when_the_server_agrees(
        string status,
        bool awake,
        int costume,
        int items,
        int gold
    )
    {
        world.Player.ItemManager.AddItem(1001, 5);
        world.Answers[WebProtocol.awakeUpCharacter] = $$"""{"status":{{status}}}""";
        world.Player.AwakeningManager.AwakeUpCharacter(1, 1000, [(1001, 3)], _ => world.Outcomes.Add("heard"));
        world.Step();

        var star = world.Player.CharacterManager.GetCharacterDataByInvenId(1)!.UserCharacter;
        Assert.Equal(
            (awake, costume, items, gold),
            (star.IsAwaken, star.CostumeId, world.Player.ItemManager.GetItem(1001).Count, world.Player.User.Asset.Gold)
        );
        Assert.Equal(["heard"], world.Outcomes);
    }

    [Theory]
    [InlineData("true", 2, 2, 99_300)]
    [InlineData("false", 0, 4, 100_000)]
    public void Two_stars_raise_the_skill_of_another_by_two_levels(string status, int skill, int stars, int gold)
    {
        world.Answers[WebProtocol.skillUpCharacter] = $$"""{"status":{{status}}}""";
        world.Send(new WebRequest2().skillUpCharacter(1, [2, 3], 700));
        Assert.Equal(
            (skill, stars, gold),
            (
                world.Player.CharacterManager.GetCharacterDataByInvenId(1)!.UserCharacter.SkillLevel,
                world.Player.CharacterManager.GetCharacterCount(),
                world.Player.User.Asset.Gold
            )
        );
    }

    [Fact]
    public void Stars_who_left_for_another_stand_in_no_deck()
    {
        world.Answers[WebProtocol.levelUpCharacter] = """{"exp":60}""";
        world.Send(new WebRequest2().levelUpCharacter(1, [2, 3], 500));

        var deck = world.Player.DeckManager.GetDeck();
        Assert.Equal(
            (2, 99_500, StatType.TapNote, null),
            (world.Player.CharacterManager.GetCharacterCount(), world.Player.User.Asset.Gold, deck.LeaderType, deck[1])
        );
        Assert.Equal(2, deck[0]!.GetLevel());
    }
}
