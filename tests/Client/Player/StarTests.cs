using Velmora.Data;
using static Velmora.Tests.StarWorld;

namespace Velmora.Tests;

public sealed class StarTests : IDisposable
{
    readonly StarWorld world = new();

    VLUCharacterManager Stars => world.Stars;

    public void Dispose() => world.Dispose();

    CharacterData Model(int invenId = 1) => Stars.GetCharacterDataByInvenId(invenId)!;

    [Fact]
    public void The_list_holds_what_the_tables_allow()
    {
        var trained = Star();
        trained.StatUpLevel = 7;
        world.Own(trained, Star(99_999), Star(Support));
        world.Account.SetUserAsset(new() { CharacterInvenCount = 1 });

        Assert.Equal(
            (2, -1, 5),
            (Stars.GetCharacterCount(), Stars.GetEmptyInvenCount(), Model().UserCharacter.StatUpLevel)
        );
        Assert.Equal([1, 3], Stars.GetCharacterList().Select(static star => star.UserCharacter.CharacterInvenId));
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

        Stars.SetCharacterList(null);
        Assert.Empty(Stars.GetCharacterList());
        Assert.False(Stars.HasCharacterByCharacterId(Vocal));
    }

    [Fact]
    public void A_star_is_worth_what_she_was_given()
    {
        var star = Star();
        (star.StatUpLevel, star.SuperStatUpLevel) = (3, 1);
        world.Own(star);
        Assert.Equal(
            (1086, 86, 1000),
            (Model().GetNote(StatType.LongNote), Model().GetNoteBonus(), Model().GetRawNote())
        );
        Stars.SetCharacterCostume(1, 101);
        Assert.Equal(1091, Model().GetNote());
        Stars.SetCharacterCostume(1, 102);
        Assert.Equal((1086, 162), (Model().GetNote(), Model().GetElementMatchNoteBonus())); // 15% of it is 162.9
    }

    [Fact]
    public void New_stars_are_collected_marked_and_reported()
    {
        Stars.AddCharacter(new Reward(RewardType.RT_CHARACTER, Vocal, 2), new() { InvenIds = [10, 11] });
        Stars.AddCharacter(new Reward(RewardType.RT_CHARACTER_DETAIL, 50, 1), new() { InvenIds = [12] });
        Stars.AddCharacterFromGacha(
            new(RewardType.RT_CHARACTER, Support, 1) { RewardCharacter = new() { InvenIds = [13, 13] } }
        );
        Stars.AddCharacter(99_999, 14, fromGacha: false);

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
            world.Goals
        );
        Assert.Equal(
            (4, 2, true),
            (Stars.GetCharacterCount(), world.Collection.GetCollectedCharacterCount(), NewMaker.character.IsNew(13))
        );
        var grown = Model(12).UserCharacter;
        Assert.Equal(
            (2, 20, 5, true, false),
            (grown.Grade, grown.Level, grown.Exp, grown.IsAwaken, Model(12).IsScheduled())
        );
        Assert.Equal(
            (2, 3, 40, 4, 60),
            (grown.StatUpLevel, grown.SkillLevel, grown.SkillExp, grown.TypeLevel, grown.TypeExp)
        );
    }

    [Theory]
    [InlineData(300, 12, 30)] // pays for two levels
    [InlineData(69, 10, 99)]
    [InlineData(999_999, 50, 4100)] // full; the rest is lost
    public void Experience_carries_a_star_from_level_to_level(int gained, int level, int exp)
    {
        world.Own(Star(level: 10, exp: 30, grade: 2));
        Assert.Equal(new(10, 30, level, exp, gained), Stars.AddExpToCharacter(1, gained));
        Assert.Null(Stars.AddExpToCharacter(7, gained));
        Assert.Equal(
            level == 10
                ? []
                :
                [
                    new(GoalType.GT_CHARACTER_LEVEL, 1, GoalSubType.GST_NONE, level, Vocal, 2),
                    new(GoalType.GT_CHARACTER_LEVEL, 1, GoalSubType.GST_VOCAL, level, Vocal, 2),
                ],
            world.Goals
        );
    }

    [Fact]
    public void Skills_rise_to_the_last_level_and_are_reported_once()
    {
        world.Own(Star());
        Stars.AddSkillExpToCharacter(1, 250);
        Stars.AddSkillExpToCharacter(1, 70);
        Stars.AddTypeExpToCharacter(1, 40);
        var star = Model().UserCharacter;
        Assert.Equal((3, 120, 1, 40), (star.SkillLevel, star.SkillExp, star.TypeLevel, star.TypeExp));
        Assert.Equal([new(GoalType.GT_SKILL_MAX_LEVEL)], world.Goals);
    }

    [Fact]
    public void Stars_grow_by_others_who_are_gone_then()
    {
        var star = Star();
        star.StatUpLevel = 4;
        world.Own(star, Star(), Star(Material), Star(Material), Star(SuperMaterial), Star(SuperMaterial), Star());
        Stars.StatUpCharacter(1, [2, 3, 4]);
        Assert.Equal(
            (5, new QuestCondition(GoalType.GT_CHARACTER_ENHANCE, GoalValue: 7, GoalId: Vocal)),
            (star.StatUpLevel, world.Goals.Single())
        );
        Stars.SuperStatUpCharacter(1, 5);
        Stars.evolutionCharacter(1, [7]);
        Stars.awakeUpCharacter(1);
        Assert.Equal(
            (1, 2, 1, 0, true, 2),
            (star.SuperStatUpLevel, star.Grade, star.Level, star.Exp, star.IsAwaken, star.CostumeId)
        );
        Assert.Equal([1, 6], Stars.GetCharacterList().Select(static left => left.UserCharacter.CharacterInvenId));

        Stars.UpdateSuperStatUpTryCount(1, 2, 5);
        Assert.Equal((2, 0.5f), (Stars.GetSuperStatUpTryCount(1), Stars.GetSuperStatUpTryCountRate(1)));
        Stars.UpdateSuperStatUpTryCount(1, 0, 1);
        Assert.Equal(0, Stars.GetSuperStatUpTryCountRate(1));
    }

    [Fact]
    public void What_can_become_of_a_star_depends_on_the_others()
    {
        world.Own(Star(level: 12), Star(Support));
        Assert.False(Stars.IsEnableStatUp(Model()) || Stars.IsEnableStatUp(Model(2)) || Stars.IsEnableStatUp(null));
        Assert.True(Stars.IsEnableClassUp(Model()) && !Stars.IsEnableClassUp(Model(2)));
        world.Own(Star(), Star());
        Assert.True(Stars.IsEnableStatUp(Model()));
        world.Own(Star(), Star(Material), Star(SuperMaterial));
        Assert.True(Stars.IsEnableStatUp(Model()) && !Stars.IsEnableSuperStatUpForTicker(Model()));
        ((UserCharacter)Model().UserCharacter).StatUpLevel = 5;
        Assert.True(Stars.IsEnableSuperStatUpForTicker(Model()) && !Stars.IsEnableStatUp(Model()));
        ((UserCharacter)Model().UserCharacter).SuperStatUpLevel = 9;
        Assert.False(Stars.IsEnableSuperStatUp(Model()));
    }

    [Fact]
    public void A_preview_tells_whether_the_training_fills_her_up()
    {
        world.Own(Star(level: 10, exp: 30));
        Assert.Equal(120, Stars.GetCurrentAccumExp(Model()));
        Assert.Equal((false, true), (Stars.PreviewIsMaxLevel(Model(), 269), Stars.PreviewIsMaxLevel(Model(), 270)));
        Assert.Equal(
            (false, true),
            (Stars.PreviewIsMaxSkillLevel(Model(), 199), Stars.PreviewIsMaxSkillLevel(Model(), 200))
        );
    }

    [Fact]
    public void Stars_that_are_only_shown_may_have_all_they_can()
    {
        var full = Stars.GetDummyCharacterData(Vocal, level: -1, statUpLevel: -1).UserCharacter;
        Assert.Equal(
            (-1, 1, 12, 5, 1),
            (full.CharacterInvenId, full.Grade, full.Level, full.StatUpLevel, full.CostumeId)
        );
        var last = Stars.GetDummyCompletionCharacterData(Vocal, awaken: true).UserCharacter;
        Assert.Equal((6, 60, 2), (last.Grade, last.Level, last.CostumeId));
        Assert.Equal(1, Stars.GetUserCharacterData(null).UserCharacter.CharacterId);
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
    public void Likes_are_counted_here_until_the_server_tells_them_anew()
    {
        Stars.SetCharacterLikeInfo(Vocal, true);
        Assert.Equal(
            (1, true),
            (Stars.GetCharacterLikeInfo(Vocal).LikeCount, Stars.GetCharacterLikeInfo(Vocal).IsLike)
        );
        Stars.SetCharacterLikeInfoList([new() { CharacterId = Vocal, LikeCount = 40 }]);
        Stars.SetCharacterLikeInfoList(null);
        Stars.SetCharacterLikeInfo(Vocal, false);
        Assert.Equal(39, Stars.GetCharacterLikeInfo(Vocal).LikeCount);
    }

    [Theory]
    [InlineData(10, 2, true, "")]
    [InlineData(10, 3, false, "LACK_CHARACTER_INVEN,PopUpStarSlotExtend")]
    [InlineData(9999, 3, false, "CHARACTER_HAVE_MAX_NOT_PLAY,scene 32")]
    public void Before_new_stars_come_there_must_be_room(int purchases, int needed, bool enough, string shown)
    {
        var offers = new VLMShopManager().With(
            (
                "Shop/vl2_bt_buy_inven",
                string.Join(
                    '\n',
                    Enumerable
                        .Range(0, 20)
                        .Select(static at => $"{at},CHARACTER,{at},10,100,5")
                        .Prepend("buy_inven_id,type,count,cash,gold,amount")
                )
            )
        );
        world.Account.SetUserAsset(new() { CharacterInvenCount = 2, CharacterInvenBuyCount = purchases });
        Assert.Equal(enough, new CharacterInvenChecker(Stars, world.Account, offers).Check(needed));
        world.Front.Press();
        Assert.Equal(shown, string.Join(',', world.Front.Shown));
    }
}
