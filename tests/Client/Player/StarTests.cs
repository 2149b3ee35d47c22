/*
 * Covers the star manager: which stars it accepts, how their performance is calculated, how they
 * gain levels, how other stars are used up to improve them, and what previews, likes and inventory
 * checks return. Each test hands its stars to the fixture, which numbers them from 1, calls the
 * manager, and reads the result by inventory ID. Reported missions are compared with fixture.Goals
 * as a whole list, so both their order and any additional goal matter. Numbers follow from the
 * small tables of StarFixture.
 */
using Velmora.Data;
using static Velmora.Tests.StarFixture;

namespace Velmora.Tests;

public sealed class StarTests : IDisposable
{
    readonly StarFixture fixture = new();

    VLUCharacterManager Stars => fixture.Stars;

    public void Dispose() => fixture.Dispose();

    /// <summary>
    /// The star must exist: for an unknown ID the result is null despite the return type.
    /// </summary>
    CharacterData GetStar(int invenId = 1) => Stars.GetCharacterDataByInvenId(invenId)!;

    [Fact]
    public void The_list_contains_only_valid_stars()
    {
        var trained = CreateStar();
        // The table allows five boosts for this star, so 7 is expected to be read back as 5.
        trained.StatUpLevel = 7;
        // No table row has ID 99,999, so the second star is dropped and two remain.
        fixture.SetStars(trained, CreateStar(99_999), CreateStar(Support));
        fixture.Account.SetUserAsset(new() { CharacterInvenCount = 1 });

        // One slot minus two stars gives -1: the number of free slots can be negative.
        Assert.Equal(
            (2, -1, 5),
            (Stars.GetCharacterCount(), Stars.GetEmptyInvenCount(), GetStar().UserCharacter.StatUpLevel)
        );
        // The dropped star had been given ID 2, hence the gap.
        Assert.Equal([1, 3], Stars.GetCharacterList().Select(static star => star.UserCharacter.CharacterInvenId));
        // Positions count only accepted stars. Position 1 is the star with inventory ID 3, and
        // positions outside the list give null.
        Assert.Equal(
            (null, Support, null),
            (
                Stars.GetCharacterDataByListIdx(-1),
                Stars.GetCharacterDataByListIdx(1)!.CharacterBase!.Id,
                Stars.GetCharacterDataByListIdx(2)
            )
        );
        Assert.True(Stars.HasCharacterByCharacterId(Vocal));
        Assert.Equal(25, Stars.GetSellCharacterCost(1));

        Stars.SetCharacterList([]);
        Assert.Empty(Stars.GetCharacterList());
        Assert.False(Stars.HasCharacterByCharacterId(Vocal));
    }

    [Fact]
    public void The_performance_of_a_star_includes_her_boosts_and_costume()
    {
        var star = CreateStar();
        star.StatUpLevel = 3;
        star.SuperStatUpLevel = 1;
        fixture.SetStars(star);
        // Each of the three boosts adds 12, and the super boost adds 50.
        Assert.Equal(
            (1086, 86, 1000),
            (GetStar().GetNote(StatType.LongNote), GetStar().GetNoteBonus(), GetStar().GetRawNote())
        );
        // Costume 101 adds 5 to the 1086 from above.
        Stars.SetCharacterCostume(1, 101);
        Assert.Equal(1091, GetStar().GetNote());
        // Costume 102 raises something else, so the value falls back to 1086.
        Stars.SetCharacterCostume(1, 102);
        // The bonus is 15 % of 1086, which is 162.9, and is rounded down.
        Assert.Equal((1086, 162), (GetStar().GetNote(), GetStar().GetElementMatchNoteBonus()));
    }

    [Fact]
    public void New_stars_are_collected_marked_as_new_and_reported_to_the_missions()
    {
        // Each inventory ID becomes a star of its own.
        Stars.AddCharacter(new Reward(RewardType.RT_CHARACTER, Vocal, 2), new() { InvenIds = [10, 11] });
        // The reward names row 50 of the detail table, not a character; that row describes a Vocal
        // star that is already trained.
        Stars.AddCharacter(new Reward(RewardType.RT_CHARACTER_DETAIL, 50, 1), new() { InvenIds = [12] });
        // The repeated ID 13 must lead to only one star and one goal.
        Stars.AddCharacterFromGacha(
            new(RewardType.RT_CHARACTER, Support, 1) { RewardCharacter = new() { InvenIds = [13, 13] } }
        );
        // An unknown character adds no star and reports nothing.
        Stars.AddCharacter(99_999, 14, fromGacha: false);

        // GT_COLLECTION follows only the first star of a character: once for Vocal, though three
        // are added, and once for Support. The star from the gacha also reports GT_GACHA.
        Assert.Equal(
            [
                new(GoalType.GT_GET_CHARACTER, GoalId: Vocal, GoalGrade: 1),
                new(GoalType.GT_COLLECTION),
                new(GoalType.GT_GET_CHARACTER, GoalId: Vocal, GoalGrade: 1),
                new(GoalType.GT_GET_CHARACTER, GoalId: Vocal, GoalGrade: 2),
                new(GoalType.GT_GET_CHARACTER, GoalId: Support, GoalGrade: 1),
                new(GoalType.GT_GACHA, GoalGrade: 1),
                new(GoalType.GT_COLLECTION),
            ],
            fixture.Goals
        );
        Assert.Equal(
            (4, 2, true),
            (Stars.GetCharacterCount(), fixture.Collection.GetCollectedCharacterCount(), NewMaker.character.IsNew(13))
        );
        // These values come from detail row 50, which also marks the star as awakened.
        var grown = GetStar(12).UserCharacter;
        Assert.Equal(
            (2, 20, 5, true, false),
            (grown.Grade, grown.Level, grown.Exp, grown.IsAwaken, GetStar(12).IsScheduled())
        );
        Assert.Equal(
            (2, 3, 40, 4, 60),
            (grown.StatUpLevel, grown.SkillLevel, grown.SkillExp, grown.TypeLevel, grown.TypeExp)
        );
    }

    [Theory]
    [InlineData(300, 12, 30)] // Enough for two levels.
    [InlineData(69, 10, 99)]
    [InlineData(999_999, 50, 4100)] // Reaches the maximum level. The surplus is lost.
    public void Experience_raises_the_level_of_a_star(int gained, int level, int exp)
    {
        // Grade 2 allows level 50. With 300 points the star has 330 in total; levels 10 and 11
        // take 100 and 200, which leaves 30 at level 12. With 69 it has 99, one short of the next
        // level.
        fixture.SetStars(CreateStar(level: 10, exp: 30, grade: 2));
        // The result holds the level and experience before and after, and the full gain even when
        // a part of it is lost.
        Assert.Equal(new(10, 30, level, exp, gained), Stars.AddExpToCharacter(1, gained));
        // No star has ID 7, so nothing is changed or reported.
        Assert.Null(Stars.AddExpToCharacter(7, gained));
        // A rise in level is reported twice, without and with the element, and carries the level
        // reached instead of the number of levels gained. Without a rise there is no goal.
        Assert.Equal(
            level == 10
                ? []
                :
                [
                    new(GoalType.GT_CHARACTER_LEVEL, 1, GoalSubType.GST_NONE, level, Vocal, 2),
                    new(GoalType.GT_CHARACTER_LEVEL, 1, GoalSubType.GST_VOCAL, level, Vocal, 2),
                ],
            fixture.Goals
        );
    }

    [Fact]
    public void Skills_rise_to_the_maximum_level_which_is_reported_once()
    {
        fixture.SetStars(CreateStar());
        // Levels 1 and 2 take 100 each, which leaves 50 at level 3, the maximum.
        Stars.AddSkillExpToCharacter(1, 250);
        // At the maximum, experience still adds up, 50 + 70 = 120, but the goal is not reported
        // again.
        Stars.AddSkillExpToCharacter(1, 70);
        Stars.AddTypeExpToCharacter(1, 40);
        var star = GetStar().UserCharacter;
        Assert.Equal((3, 120, 1, 40), (star.SkillLevel, star.SkillExp, star.TypeLevel, star.TypeExp));
        Assert.Equal([new(GoalType.GT_SKILL_MAX_LEVEL)], fixture.Goals);
    }

    [Fact]
    public void Stars_that_improve_another_one_are_removed()
    {
        var star = CreateStar();
        star.StatUpLevel = 4;
        // The stars get the IDs 1 to 7 in this order, which the calls below use to pick their
        // material.
        fixture.SetStars(
            star,
            CreateStar(),
            CreateStar(Material),
            CreateStar(Material),
            CreateStar(SuperMaterial),
            CreateStar(SuperMaterial),
            CreateStar()
        );
        // Three stars raise the level from 4, but it stops at 5. The goal still carries 4 + 3 = 7.
        Stars.StatUpCharacter(1, [2, 3, 4]);
        // The manager works on the object passed in, so the local star shows the changes.
        Assert.Equal(
            (5, new QuestCondition(GoalType.GT_CHARACTER_ENHANCE, GoalValue: 7, GoalId: Vocal)),
            (star.StatUpLevel, fixture.Goals.Single())
        );
        Stars.SuperStatUpCharacter(1, 5);
        Stars.evolutionCharacter(1, [7]);
        Stars.awakeUpCharacter(1);
        // The grade rose through evolution, and awakening replaced costume 1 with costume 2.
        Assert.Equal(
            (1, 2, 1, 0, true, 2),
            (star.SuperStatUpLevel, star.Grade, star.Level, star.Exp, star.IsAwaken, star.CostumeId)
        );
        // The five stars used as material are gone; star 6 was not used.
        Assert.Equal([1, 6], Stars.GetCharacterList().Select(static star => star.UserCharacter.CharacterInvenId));

        Stars.UpdateSuperStatUpTryCount(1, 2, 5);
        // The rate matches 2 / (5 - 1).
        Assert.Equal((2, 0.5f), (Stars.GetSuperStatUpTryCount(1), Stars.GetSuperStatUpTryCountRate(1)));
        Stars.UpdateSuperStatUpTryCount(1, 0, 1);
        // With a last argument of 1 that divisor would be zero, and the rate is expected to be 0.
        Assert.Equal(0, Stars.GetSuperStatUpTryCountRate(1));
    }

    [Fact]
    public void The_possible_improvements_of_a_star_depend_on_the_other_stars()
    {
        fixture.SetStars(CreateStar(level: 12), CreateStar(Support));
        // A star of another character is no material, and a missing star cannot be improved.
        Assert.False(Stars.IsEnableStatUp(GetStar()) || Stars.IsEnableStatUp(GetStar(2)) || Stars.IsEnableStatUp(null));
        // Star 1 is at level 12, the maximum for grade 1, which allows the next grade; star 2 is
        // at level 1.
        Assert.True(Stars.IsEnableClassUp(GetStar()) && !Stars.IsEnableClassUp(GetStar(2)));
        fixture.SetStars(CreateStar(), CreateStar());
        // A second star of the same character is suitable material.
        Assert.True(Stars.IsEnableStatUp(GetStar()));
        fixture.SetStars(CreateStar(), CreateStar(Material), CreateStar(SuperMaterial));
        // Super boosts stay closed while normal boosts are left, even though the material for them
        // is there.
        Assert.True(Stars.IsEnableStatUp(GetStar()) && !Stars.IsEnableSuperStatUpForTicker(GetStar()));
        ((UserCharacter)GetStar().UserCharacter).StatUpLevel = 5;
        // The fifth boost is the last one, which closes normal boosts and opens super boosts.
        Assert.True(Stars.IsEnableSuperStatUpForTicker(GetStar()) && !Stars.IsEnableStatUp(GetStar()));
        ((UserCharacter)GetStar().UserCharacter).SuperStatUpLevel = 9;
        // At nine super boosts this star accepts no more, although material is still available.
        Assert.False(Stars.IsEnableSuperStatUp(GetStar()));
    }

    [Fact]
    public void A_preview_tells_whether_the_training_reaches_the_maximum_level()
    {
        fixture.SetStars(CreateStar(level: 10, exp: 30));
        // The nine levels below 10 need 10 points each, and the star has 30 more.
        Assert.Equal(120, Stars.GetCurrentAccumExp(GetStar()));
        // Level 12 is the maximum: 70 points complete level 10 and 200 complete level 11, so 270
        // is the exact limit.
        Assert.Equal((false, true), (Stars.PreviewIsMaxLevel(GetStar(), 269), Stars.PreviewIsMaxLevel(GetStar(), 270)));
        // Two skill levels of 100 each lead to the maximum.
        Assert.Equal(
            (false, true),
            (Stars.PreviewIsMaxSkillLevel(GetStar(), 199), Stars.PreviewIsMaxSkillLevel(GetStar(), 200))
        );
    }

    [Fact]
    public void Stars_can_be_displayed_with_the_maximum_values()
    {
        // A value of -1 asks for the maximum: level 12 for grade 1, and five boosts. The star is
        // not in the inventory, so its inventory ID is -1.
        var maximized = Stars.GetDummyCharacterData(Vocal, level: -1, statUpLevel: -1).UserCharacter;
        Assert.Equal(
            (-1, 1, 12, 5, 1),
            (maximized.CharacterInvenId, maximized.Grade, maximized.Level, maximized.StatUpLevel, maximized.CostumeId)
        );
        // Uses the highest grade and its level limit; awakening selects costume 2.
        var last = Stars.GetDummyCompletionCharacterData(Vocal, awaken: true).UserCharacter;
        Assert.Equal((6, 60, 2), (last.Grade, last.Level, last.CostumeId));
        // A missing star is replaced by character 1.
        Assert.Equal(1, Stars.GetUserCharacterData(null).UserCharacter.CharacterId);
        // Awakening replaces even a costume that belongs to the character.
        Assert.Equal(
            2,
            Stars
                .GetDummyAwakenCharacterData(Stars.GetDummyCharacterData(Vocal, costumeId: 101))
                .UserCharacter.CostumeId
        );
        Assert.Equal(
            "charId 99999 is not exist!",
            Assert.Throws<ArgumentException>(() => Stars.GetDummyCharacterData(99_999)).Message
        );
    }

    [Fact]
    public void Likes_are_counted_locally_until_the_server_sends_new_numbers()
    {
        // There is no earlier entry, so counting starts at 0.
        Stars.SetCharacterLikeInfo(Vocal, true);
        Assert.Equal(
            (1, true),
            (Stars.GetCharacterLikeInfo(Vocal).LikeCount, Stars.GetCharacterLikeInfo(Vocal).IsLike)
        );
        // The number from the server replaces the local one, and the empty list after it leaves 40
        // in place. Taking the like back gives 39.
        Stars.SetCharacterLikeInfoList([new() { CharacterId = Vocal, LikeCount = 40 }]);
        Stars.SetCharacterLikeInfoList([]);
        Stars.SetCharacterLikeInfo(Vocal, false);
        Assert.Equal(39, Stars.GetCharacterLikeInfo(Vocal).LikeCount);
    }

    [Theory]
    [InlineData(10, 2, true, "")]
    [InlineData(10, 3, false, "LACK_CHARACTER_INVEN,PopUpStarSlotExtend")]
    [InlineData(9999, 3, false, "CHARACTER_HAVE_MAX_NOT_PLAY,scene 32")] // Scene 32 is the star room.
    public void New_stars_need_space_in_the_inventory(int purchases, int needed, bool hasSpace, string expectedPopups)
    {
        // Offers exist for 0 to 19 earlier purchases. After 10 the player can buy slots, after
        // 9999 there is no offer and the popup leads to the star room instead.
        var offers = new VLMShopManager().With(
            (
                "Shop/vl2_bt_buy_inven",
                string.Join(
                    '\n',
                    Enumerable
                        .Range(0, 20)
                        .Select(static index => $"{index},CHARACTER,{index},10,100,5")
                        .Prepend("buy_inven_id,type,count,cash,gold,amount")
                )
            )
        );
        // The player has two slots and no stars.
        fixture.Account.SetUserAsset(new() { CharacterInvenCount = 2, CharacterInvenBuyCount = purchases });
        Assert.Equal(hasSpace, new CharacterInvenChecker(Stars, fixture.Account, offers).Check(needed));
        // Accepting the popup triggers the second entry of the expected text; when there is space,
        // nothing was shown.
        fixture.UI.Accept();
        Assert.Equal(expectedPopups, string.Join(',', fixture.UI.Shown));
    }
}
