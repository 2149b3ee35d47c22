namespace Velmora.Tests;

/// <summary>Stars come and go with the replies, and whoever is gone sings in no deck.</summary>
public sealed class StarReplyTests : IDisposable
{
    const string Done = """{"status":true}""";
    const string Refused = """{"status":false}""";

    readonly ServerWorld world = ServerWorld.WithTables();
    readonly int kind = PlayerWorld.Tables.CharacterManager.GetReadOnlyUseCharacterBaseList()[0].Id;

    public StarReplyTests()
    {
        var stars = Enumerable
            .Range(1, 6)
            .Select(number => $$"""{"character_inven_id":{{number}},"character_id":{{kind}},"grade":1,"level":5}""");
        world.Answers[WebProtocol.getCharacterInvenList] = $$"""{"characterInvenList":[{{string.Join(',', stars)}}]}""";
        world.Answers[WebProtocol.getCharacterDeckInfo] =
            """{"character_inven_id_1":1,"character_inven_id_2":2,"character_inven_id_3":3,"leader_character":1}""";
        world.Send(new WebRequest2().getCharacterInvenList().getCharacterDeckInfo("tour", 1));
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void StarsThatHelpedAnotherAreGone()
    {
        Assert.Equal(
            "1 2 3 4 5 6, deck 1 2 3 0",
            After(WebProtocol.statUpCharacter, Refused, new WebRequest2().statUpCharacter(1, [2], 0))
        );
        Assert.Equal(
            "1 3 4 5 6, deck 1 0 3 0",
            After(WebProtocol.levelUpCharacter, """{"exp":1}""", new WebRequest2().levelUpCharacter(1, [2], 0))
        );
        Assert.Equal(
            "1 3 4 5, deck 1 0 3 0",
            After(WebProtocol.superStatUpCharacter, Refused, new WebRequest2().superStatUpCharacter(1, 6))
        );
        Assert.Equal(
            "1 4 5, deck 1 0 0 0",
            After(WebProtocol.sellCharacter, Done, new WebRequest2().sellCharacter([3]))
        );
        Assert.True(world.Player.User.Asset.Gold > 0);
        Assert.Equal(
            "1 8 9, deck 1 0 0 0",
            After(
                WebProtocol.combineCharacter,
                $$$"""{"status":true,"reward_list":[{"type":"CHARACTER","id":{{{kind}}},"value":2,"character_value":{"inven_id":[8,9]}}]}""",
                new WebRequest2().combineCharacter(4, 5, 0)
            )
        );
        Assert.Equal(
            "1 8 9 10 11, deck 1 0 0 0",
            After(
                WebProtocol.performGacha,
                $$$"""{"status":true,"is_free":true,"reward_list":[{"type":"CHARACTER","id":{{{kind}}},"value":2,"character_value":{"inven_id":[10,11]}}]}""",
                new WebRequest2().performGacha(101, 2, isFree: true)
            )
        );
        Assert.Equal(
            "1 8 9 10 11 12, deck 1 0 0 0",
            After(
                WebProtocol.performScout,
                $$$"""{"status":true,"reward_list":[{"type":"CHARACTER","id":{{{kind}}},"value":1,"character_value":{"inven_id":12}}]}""",
                new WebRequest2().performScout(kind)
            )
        );
    }

    /// <summary>Dates are those of the server, until the training is over.</summary>
    [Fact]
    public void AStarIsTrainedUntilItEnds()
    {
        var star = world.Player.CharacterManager.GetCharacterDataByInvenId(1)!;

        After(WebProtocol.staffTrainingPreview, Done, new WebRequest2().staffTrainingPreview(1, []));
        Assert.Matches("^20[0-9]{12}$", star.UserCharacter.StaffTrainingStartDate);
        Assert.True(star.IsScheduled());
        After(WebProtocol.staffTrainingCancel, Refused, new WebRequest2().staffTrainingCancel(1));
        Assert.True(star.IsScheduled());
        After(WebProtocol.staffTrainingComplete, Done, new WebRequest2().staffTrainingComplete(1));

        Assert.False(star.IsScheduled());
    }

    /// <summary>The numbers of the stars that are left, and of those in the deck.</summary>
    string After(WebProtocol command, string answer, WebRequest2 request)
    {
        world.Answers[command] = answer;
        world.Send(request);
        Assert.Equal("reply", world.Outcomes[^1]);
        return $"{string.Join(' ', world.Player.CharacterManager.GetCharacterList().Select(static star => star.UserCharacter.CharacterInvenId))}, "
            + $"deck {string.Join(' ', world.Player.DeckManager.GetDeck().OwnersAndStars().Select(static slot => slot[1]))}";
    }
}
