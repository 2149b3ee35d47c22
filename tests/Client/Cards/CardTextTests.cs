using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>Texts on cards of stars, skills, songs, stages, shop items and staff, and formatted times.</summary>
public sealed class CardTextTests : IDisposable
{
    readonly GameHost host = GameHost.CreateForTests();
    readonly (bool, IUIStringMapper) original = (StringAccessor.IsOpened, StringAccessor.UI);

    public CardTextTests()
    {
        StringAccessor.IsOpened = true;
        StringAccessor.UI = new KeyStrings();
    }

    public void Dispose()
    {
        (StringAccessor.IsOpened, StringAccessor.UI) = original;
        host.Dispose();
    }

    /// <summary>Returns the key of a text followed by its arguments.</summary>
    sealed class KeyStrings : IUIStringMapper
    {
        public string GetText(string id) => id;

        string IUIStringMapper.GetText(string id, params ReadOnlySpan<object?> arguments) =>
            arguments.IsEmpty ? id : $"{id}({string.Join(", ", arguments)})";
    }

    static readonly VLMSkillManager skillTables = new VLMSkillManager().With(
        (
            "Skill/vl2_bt_skill",
            "skill_id,sprite_name,max_level,play_type,leader_skill_possible\n1,skill_tap,10,SOLO,Y\n2,,10,SOLO,N\n3,x,10,COMMON,Y\n"
        ),
        (
            "Skill/skill_desc_cn",
            "desc_id,skill_name,skill_detail,leader_skill_detail\n1,Step,{0}%\\nmore,All {0}%\\nmore\n2,Hush,,\n3,Glow,,Light\n"
        ),
        (
            "Skill/skill_level",
            "skill_id,level,invoke_effect_value,leader_invoke_effect_value,mode_invoke_effect_value\n1,3,5,8,12\n"
        )
    );

    static SkillData CreateSkill(int id) => new(skillTables.GetSkill(id)!, static () => null);

    static readonly VLMCharacterManager characterTables = new VLMCharacterManager().With(
        (
            "character/vl2_bt_character",
            "character_id,type,element,property,min_grade,tour_performance\n1,BASIC,VOCAL,TAP,3,70\n901,LEVEL_UP,NONE,SUPPORT,1,0\n"
        ),
        ("character/characterName_cn", "character_id,name\n1,Mira\n"),
        ("character/vl2_bt_character_level", "grade,level\n3,20\n"),
        ("character/vl2_bt_character_level_up_exp", "level,exp\n6,100\n7,300\n20,900\n")
    );

    static CharacterData CreateStar(int level = 7, int exp = 150, int id = 1, SkillData? skill = null) =>
        new()
        {
            UserCharacter = new UserCharacter
            {
                CharacterId = id,
                Grade = 3,
                Level = level,
                Exp = exp,
                SkillLevel = 3,
            },
            CharacterBase = characterTables.GetCharacterBase(id),
            SkillData = skill,
            ReinforceMapper = characterTables,
        };

    sealed record Stage(StageState State, IGameRecord? Record) : ICommonUserStage
    {
        public int StageId => 1;
        public int RequiredTicketCount => 10;
    }

    static StageData CreateStageData(StageState state, int score = 0) =>
        new(
            new Stage(state, score == 0 ? null : new GameStageRecord { Score = score }),
            new StageBase
            {
                Difficulty = StageDifficulty.SD_SC,
                Comment = "High tide",
                Goals = [new() { GoalType = StageGoal.StageGoalType.GL_SCORE_MORE, GoalValue = 500 }],
            }
        );

    sealed record Product(string Price) : ISkuDetailRecord
    {
        public string storeProductId => "";
        public string StoreNation => "";
    }

    static ShopItemData CreateShopItem(
        PaymentType payment,
        LimitType limit = LimitType.Free,
        string text = "",
        int shop = -1,
        int bought = -1,
        int days = -1
    ) =>
        new()
        {
            ShopUI = new() { Name = "Box {{1}}", SubText = text },
            PackageBase = new()
            {
                PaymentType = payment,
                Cost = 1200,
                LimitType = limit,
                LimitCount = 5,
            },
            SkuDetailRecored = new Product("¥ 6.00"),
            UserShopCycleRecord = shop < 0 ? null : new() { Count = shop, LimitCount = 2 },
            UserPackageCycleRecord = bought < 0 ? null : new() { Count = bought, LimitCount = 3 },
            UserFlatRateRecord = days < 0 ? null : new() { RemainDay = days },
        };

    static readonly TimeSpan day = TimeSpan.FromDays(1);

    // csharpier-ignore
    /// <summary>
    /// By name: a method that changes a label with the text "before", and the text that it has then, or null if it is
    /// hidden.
    /// </summary>
    static readonly Dictionary<string, (Action<Label> Write, string? Shown)> cases = new()
    {
        ["time of a day"] = (static label => label.ApplyString(TimeExtension.SecondsToHMSString(90_061)), "01:01:01"),
        ["time in hours"] = (static label => label.ApplyString(TimeExtension.SecondsToTotalHMSString(90_061)), "25:01:01"),
        ["time in minutes"] = (static label => label.ApplyString(TimeExtension.SecondsToTotalMSString(3725)), "62:05"),
        ["two days"] = (static label => label.ApplyString(TimeExtension.SecondsToTotalDayOrHMSString(172_800)), "2DAY"),
        ["almost a day"] = (static label => label.ApplyString(TimeExtension.SecondsToTotalDayOrHMSString(86_399)), "23:59:59"),
        ["exactly a day"] = (static label => label.ApplyString(day.TimeSpanToDHMString()), "24HOUR"),
        ["a day and a half"] = (static label => label.ApplyString((1.5 * day).TimeSpanToDHMString()), "2DAY"),
        ["90 seconds"] = (static label => label.ApplyString(TimeSpan.FromSeconds(90).TimeSpanToDHMString()), "2MINUTE"),
        ["30 seconds"] = (static label => label.ApplyString(TimeSpan.FromSeconds(30).TimeSpanToDHMString()), "0MINUTE"),
        ["a long time with no hours"] = (static label => label.ApplyString(TimeExtension.TimsSpanToDHMLongString(day + TimeSpan.FromMinutes(5))),
            "1DAY 0HOUR 5MINUTE"),
        ["negative time"] = (static label => label.ApplyString(TimeExtension.TimsSpanToDHMLongString(TimeSpan.FromHours(-2))), ""),
        ["never seen"] = (static label => label.ApplyString(TimeExtension.GetLastLoginTimeString(null)), ""),

        ["lesson of 90 minutes"] = (static label => label.SetStaffTime(5400), "1STAFF_STAFF_LIST_TIMER_TXT_HR 30STAFF_STAFF_LIST_TIMER_TXT_MIN"),
        ["lesson of an hour"] = (static label => label.SetStaffTime(3600), "1STAFF_STAFF_LIST_TIMER_TXT_HR"),
        ["lesson of 90 seconds"] = (static label => label.SetStaffTime(90), "1STAFF_STAFF_LIST_TIMER_TXT_MIN"),
        ["lesson of 30 seconds"] = (static label => label.SetStaffTime(30), "30STAFF_STAFF_LIST_TIMER_TXT_SEC"),
        ["no lesson"] = (static label => label.SetStaffTime(0), "STAFF_STAFF_LIST_TIMER_TXT_FREE"),
        ["countdown"] = (static label => label.SetRemainTimeHHMMSS_MiliSeconds(3_723_999, useCompleteText: true), "01:02:03"),
        ["countdown at its end"] = (static label => label.SetRemainTimeHHMMSS(0, useCompleteText: true), "SONGMISSION_COMPLETE"),
        ["countdown past its end"] = (static label => label.SetRemainTimeHHMMSS(-9, useCompleteText: false), "00:00:00"),
        ["hours of a countdown past its end"] = (static label => StaffExtension.SetRemainTimeHHMM(label, null, -5), "00"),
        ["saturday"] = (static label => label.SetDayOfWeek(StaffPopupTotalPage.DayOfWeek.Saturday), "STAFF_SCHEDULE_SAT"),
        ["highest rank"] = (static label => label.SetStaffRank(5), "S+"),
        ["unknown rank"] = (static label => label.ApplyStaffSkillRank(6), "before"),
        ["teacher without an element"] = (static label => label.ApplyTypeLabel(new StaffData { StaffBase = new() { Type = StaffExpType.SKILL_EXP } }), null),
        ["dance teacher"] = (static label => label.ApplyTypeLabel(new StaffData { StaffBase = new() { Type = StaffExpType.DANCER_EXP } }),
            "STARINFO_ATTRIBUTE_DANCE_ENG"),

        ["more than the limit"] = (static label => label.ApplyAmount(12, 10, 10), "+10/10"),
        ["less than the limit"] = (static label => label.ApplyAmount(5, 10, 10), "5/10"),

        ["store price"] = (static label => label.ApplyString(CreateShopItem(PaymentType.Money).GetBuyButtonText()), "¥ 6.00"),
        ["active pass"] = (static label => label.ApplyString(CreateShopItem(PaymentType.Money, days: 3).GetBuyButtonText()), "PURCHASE_COMPLETE"),
        ["expired pass"] = (static label => label.ApplyString(CreateShopItem(PaymentType.Money, days: 0).GetBuyButtonText()), "¥ 6.00"),
        ["the shop's limit counts first"] = (static label => label.ApplyString(CreateShopItem(PaymentType.Money, shop: 1, bought: 3).GetBuyButtonText()), "¥ 6.00"),
        ["sold out"] = (static label => label.ApplyString(CreateShopItem(PaymentType.Gold, bought: 3).GetBuyButtonText()), "PURCHASE_COMPLETE"),
        ["received gift of the day"] = (static label => label.ApplyString(CreateShopItem(PaymentType.Free, LimitType.Day, bought: 3).GetBuyButtonText()), "PURCHASE_COME_BACK_TOMORROW"),
        ["other currencies have pictures"] = (static label => label.ApplyString(CreateShopItem(PaymentType.Cash).GetBuyButtonText()), ""),
        ["limited item"] = (static label => label.ApplyNameWithSubText(CreateShopItem(PaymentType.Gold, LimitType.Day, "{0} of {1}", bought: 1)), "Box {1}\n1 of 3"),
        ["limited item without a record"] = (static label => label.ApplySubText(CreateShopItem(PaymentType.Gold, LimitType.Day, "{0} of {1}")), "0 of 5"),
        ["stray brace"] = (static label => label.ApplyNameWithSubText(CreateShopItem(PaymentType.Gold, text: "Only { today")), "Box {1}\nOnly { today"),
        ["no item"] = (static label => label.ApplyName((ShopItemData?)null), "before"),

        ["skill, A"] = (static label => label.ApplySkillName(CreateSkill(1), 3, SkillNameType.A), "Step [80FF80]Lv.03[-]"),
        ["skill, B"] = (static label => label.ApplySkillName(CreateSkill(1), 3, SkillNameType.B), "Lv.03 Step"),
        ["skill, C"] = (static label => label.ApplySkillName(CreateSkill(1), 3, SkillNameType.C), "Step [b2fb42]Lv.03 [ffffff](MAX Lv.10)"),
        ["no skill"] = (static label => label.ApplySkillName(null, 3, SkillNameType.C), "NOTHING"),
        ["skill above its highest level"] = (static label => label.ApplySkillLevel(CreateSkill(1), 11), "MAX"),
        ["skill with several lines"] = (static label => label.ApplySkillDesc(CreateSkill(1), 3), "5%\nmore"),
        ["skill with a bonus in one mode"] = (static label => label.ApplySpecialSkillDesc(CreateSkill(1), 3), "STAR_INFO_MODE_EFFECT_TXT(LOBBY_MENU_QUICKPLAY, All 12% more)"),
        ["skill without a bonus in a mode"] = (static label => label.ApplySpecialSkillDesc(CreateSkill(3), 3), ""),
        ["skill without a leader effect"] = (static label => label.ApplyLeaderSkillName(CreateSkill(2)), "NOTHING"),

        ["star"] = (static label => label.ApplyName(CreateStar()), "Mira"),
        ["star on tour"] = (static label => label.ApplyTourPerformance(CreateStar()), "70%"),
        ["star without an element"] = (static label => label.ApplyElementName(CreateStar(id: 901), "<{0}>"), "<>"),
        ["unknown star"] = (static label => label.ApplyName(CreateStar(id: 5)), "before"),
        ["level"] = (static label => label.ApplyLevelOrMax(CreateStar()), "STR_LEVEL_FORMAT(07)"),
        ["highest level"] = (static label => label.ApplyLevelOrMax(CreateStar(level: 20)), "MAX"),
        ["exp"] = (static label => label.ApplyExpPerMaxExp(CreateStar(), characterTables), "150/300"),
        ["exp in percent"] = (static label => label.ApplyExpPercent(CreateStar(), characterTables, "{0:F0}%"), "25%"),
        ["missing exp"] = (static label => label.ApplyRemainExp(CreateStar(), characterTables, "{0} more"), "150 more"),
        ["missing exp at the highest level"] = (static label => label.ApplyRemainExp(CreateStar(level: 20), characterTables, "{0} more"), "before"),
        ["unknown property"] = (static label => label.ApplyProperty(CreateStar(), []), ""),

        ["notes"] = (static label => StatMapperExtension.ApplyNote(1234, PropertyType.Health, null, label), "1,234"),
        ["no notes"] = (static label => StatMapperExtension.ApplyNote(0, PropertyType.Tap, null, label), null),
        ["name of notes"] = (static label => StatMapperExtension.ApplyNote(0, PropertyType.Health, label, null), "SUPPORT"),
        ["kind of notes"] = (static label => StatMapperExtension.ApplyNoteName(StatType.FlickNote, label), "FLICK"),
        ["no bonus"] = (static label => StatMapperExtension.ApplyNoteBonus(0, label), null),

        ["never played"] = (static label => label.ApplyBestScore(CreateStageData(StageState.ST_UNLOCKED)), "---,---,---"),
        ["best score"] = (static label => label.ApplyBestScore(CreateStageData(StageState.ST_COMPLETED, 842_190)), "842,190"),
        ["locked comment"] = (static label => label.ApplyComment(CreateStageData(StageState.ST_LOCKED)), ""),
        ["locked goal"] = (static label => label.ApplyGoalDesc(CreateStageData(StageState.ST_LOCKED), new StageGoalTexts(), 7), "????????"),
        ["goal"] = (static label => label.ApplyGoalDesc(CreateStageData(StageState.ST_UNLOCKED), new StageGoalTexts(), 0), "STAGE_GOAL_SCORE_MORE(500)"),
        ["missing goal"] = (static label => label.ApplyGoalDesc(CreateStageData(StageState.ST_UNLOCKED), new StageGoalTexts(), 1), "before"),
        ["hidden difficulty"] = (static label => label.ApplyDifficulty(CreateStageData(StageState.ST_UNLOCKED)), "SC"),
        ["song without an element"] = (static label => label.ApplyElementName(new SongBase { Element = ElementType.EL_SUPPORT }), "before"),
    };

    public static TheoryData<string> Cases => [.. cases.Keys];

    [Theory, MemberData(nameof(Cases))]
    public void Labels_show_the_expected_text(string name)
    {
        var (change, expected) = cases[name];
        var label = new Label("before");
        change(label);
        Assert.Equal(expected, label.Object.Active ? label.Text : null);
    }

    [Theory]
    [InlineData(7, false, -1, "07"), InlineData(123, false, -1, "123"), InlineData(7, true, -1, "MAX")]
    [InlineData(7, false, 60, "07/[FFFFFFFF]60[-]"), InlineData(60, true, 60, "60/[FFFFFFFF]60[-]")]
    public void A_level_is_shown_with_its_maximum(int level, bool isMax, int max, string expected)
    {
        var component = new StarLevelComponent { LevelLabel = new() };
        component.Initialize(level, isMax, max);
        Assert.Equal(expected, component.LevelLabel.Text);
    }

    [Fact]
    public void Stars_that_are_only_material_have_no_levels()
    {
        var component = new StarLevelComponent { LevelLabel = new("before") };
        var bar = new Bar { Value = 0.3f };
        component.ApplyLevelOrMax(CreateStar(id: 901), 60);
        bar.ApplyExp(CreateStar(id: 901), characterTables);
        Assert.Equal(
            (false, "before", false, 0.3f),
            (component.Object.Active, component.LevelLabel.Text, bar.Object.Active, bar.Value)
        );
        bar.ApplyExp(CreateStar(), characterTables);
        Assert.Equal((true, 0.5f), (bar.Object.Active, bar.Value));
        bar.ApplyExp(CreateStar(level: 20), characterTables);
        Assert.Equal(1, bar.Value);
    }

    [Fact]
    public void A_missing_sprite_is_logged_once_and_nothing_is_shown()
    {
        var lines = new List<string>();
        Log.Sink = (_, text) => lines.Add(text);
        var image = new Image { SpriteName = "before" };
        for (int i = 0; i < 2; i++)
            image.ApplyGrade(CreateStar(), ["", "one"], []);
        Log.Sink = null;
        Assert.Equal("", image.SpriteName);
        Assert.Single(lines, static line => line.Contains("grade 3"));
    }

    [Theory]
    [
        InlineData(7, false, "", "STR_LEVEL_FORMAT(07)", true),
        InlineData(20, false, "", "MAX", true),
        InlineData(7, true, "", "Mira", true),
        InlineData(7, false, "02:14:08", "STR_LEVEL_FORMAT(07), 02:14:08", false)
    ]
    public void The_card_of_a_star_shows_its_level_name_or_remaining_time(
        int level,
        bool showsName,
        string remainingTime,
        string expectedTexts,
        bool hasGrade
    )
    {
        var card = new StarCard();
        host.UiRoot.With(card);
        if (remainingTime != "")
        {
            card.Overlay = CardOverlay.Away;
            card.ShowRemainingTime(8048, 0.5f);
        }
        card.Show(CreateStar(level), showsName);
        Assert.Equal((expectedTexts, hasGrade), (GetTexts(), card.Object.FindInChildren<GradeStars>() != null));
        card.Show((CharacterData?)null);
        Assert.Equal(remainingTime, GetTexts());

        string GetTexts() =>
            string.Join(
                ", ",
                card.Object.FindAllInChildren<Label>()
                    .Select(static label => label.Text)
                    .Where(static text => text != "")
            );
    }

    [Fact]
    public void Missing_labels_are_ignored()
    {
        Label? missingLabel = null;
        missingLabel.ApplyName(CreateStar());
        missingLabel.ApplyTourPerformance(CreateStar());
        missingLabel.ApplySongName(CreateStageData(StageState.ST_LOCKED).StageBase);
        missingLabel.ApplySkillDesc(null, 1);
        Assert.False(missingLabel.ApplyRemainExp(CreateStar(), characterTables, ""));
    }

    [Fact]
    public void The_text_of_a_time_is_reused() =>
        Assert.Same(TimeExtension.SecondsToTotalMSString(125), TimeExtension.SecondsToTotalMSString(125));
}
