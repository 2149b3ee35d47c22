using System.ComponentModel;
using System.Reflection;
using Velmora.Data;

namespace Velmora.Tests;

public class TableTextTests
{
    /// <summary>All enums that tables store as texts.</summary>
    public static TheoryData<Type> Enumerations =>
        [
            .. typeof(TextAttribute)
                .Assembly.GetTypes()
                .Where(type => type.IsDefined(typeof(TableTextsAttribute)) && type != typeof(QuestType)),
        ];

    [Theory, MemberData(nameof(Enumerations))]
    public void Enum_values_are_converted_to_texts_and_back(Type enumeration)
    {
        var converter = TypeDescriptor.GetConverter(enumeration);
        bool isOneWay = enumeration.GetCustomAttribute<TableTextsAttribute>()!.IsReadOnly;
        foreach (var member in enumeration.GetFields(BindingFlags.Public | BindingFlags.Static))
        foreach (var text in member.GetCustomAttributes<TextAttribute>().Take(1))
        {
            Assert.Equal(member.GetValue(null), converter.ConvertFromInvariantString(text.Text));
            if (isOneWay)
                Assert.Throws<NotImplementedException>(() => converter.ConvertToInvariantString(member.GetValue(null)));
            else if (member.Name != nameof(StageDifficulty.SD_SC))
                Assert.Equal(text.Text, converter.ConvertToInvariantString(member.GetValue(null)));
        }
    }

    [Theory]
    [InlineData("gold", AssetType.MaxAssetType)]
    [InlineData("increase_gold", CostumeBuffType.IncreaseGold)]
    [InlineData("SKILL", HandicapType.SKILL)]
    [InlineData("", HandicapType.NONE)]
    [InlineData("", StageGoal.StageGoalType.GL_NONE)]
    [InlineData("?", PropertyType.Support)]
    [InlineData("?", (GoodsType)(-1))]
    [InlineData("R", AdventureStageType.Rival)]
    [InlineData("?", GoalType.GT_NONE)]
    [InlineData("CLEAR_LEGEND_HP_ZERO", GoalType.GT_ADV_LEGEND_HP_ZERO)]
    [InlineData("MARIGO2", PlayEventType.MARIGO2)]
    [InlineData("?", (PlayEventType)(-1))]
    [InlineData("game_over", SkillInvokeConditionType.MaxInvokeConditionType)]
    [InlineData("cash", RewardType.RT_NONE)]
    [InlineData("dance", ElementType.EL_NONE)]
    [InlineData("Song", IconType.Song)]
    [InlineData("Small", IconSizeType.MaxIconSizeType)]
    [InlineData("pvp", (ShopTabType)(-1))]
    [InlineData("sc", StageDifficulty.SD_SC)]
    [InlineData("Buff", SKILL_TYPE.SKILL_DEBUFF)]
    [InlineData("skill_up", (NewCharacterBase.CharacterType)(-1))]
    [InlineData("SSR", RarityType.MAX_RARITY_TYPE)]
    [InlineData("satellite", LeaderSkill.INGAME_MODE.CHANNEL)]
    [InlineData("star_scout", GachaUIType.END)]
    public void Texts_must_match_exactly_and_unknown_ones_give_a_default_value(string text, Enum value) =>
        Assert.Equal(value, TypeDescriptor.GetConverter(value.GetType()).ConvertFromInvariantString(text));

    [Fact]
    public void Missing_texts_and_unknown_values_have_defaults()
    {
        Assert.Equal(GoodsType.MaxGoodsType, new GoodsTypeConverter().DoConvertFrom(null));
        Assert.Equal(ShopTabType.Prism, new ShopTabTypeConverter().DoConvertFrom(null));
        Assert.Equal("NONE", new ElementTypeConverter().DoConvertTo((ElementType)7));
        Assert.Equal("", new GoalSubTypeConverter().DoConvertTo((GoalSubType)99));
    }

    [Fact]
    public void The_hidden_difficulty_is_displayed_as_question_marks()
    {
        Assert.Equal("??????", new StageDifficultyConverter().DoConvertTo(StageDifficulty.SD_SC));
        Assert.Equal("SC", StageDifficultyConverter.ToDescriptionString(StageDifficulty.SD_SC));
    }

    [Fact]
    public void Only_rewards_that_are_currencies_are_converted_to_a_currency() =>
        Assert.Equal(
            "2:Gold 3:Stamina 4:Cash 9:PvpStamina 11:SocialPoint 14:Mileage 15:PvpPoint 17:GachaAssetSuper 18:GachaAssetNormal 19:PeakPoint 23:ChargedCash 25:ActionPoint",
            string.Join(
                ' ',
                from type in Enum.GetValues<RewardType>()
                let asset = RewardTypeConverter.ToAssetType(type)
                where asset != AssetType.MaxAssetType
                select $"{(int)type}:{asset}"
            )
        );
}
