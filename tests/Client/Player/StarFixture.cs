/*
 * Wires the star manager to its tables, account, items, collection and awakening, on top of a
 * PlayerFixture that supplies the UI and the clock. Tests build stars with CreateStar, hand them
 * over through SetStars, and then read the managers, the recorded Goals or the UI. The fixture is
 * also the IUserMenuContentsMapper of the star manager, so setting MenuState locks or unlocks the
 * features. Expected numbers in the tests are derived from the tables in the constructor, so
 * changing a row changes those results.
 */
using Velmora.Data;

namespace Velmora.Tests;

/// <summary>
/// Sets up the player's stars with small tables whose results are easy to calculate. For example, the levels 10, 11 and
/// 12 need 100, 200 and 300 experience points.
/// </summary>
sealed class StarFixture : IUserMenuContentsMapper, IDisposable
{
    /// <summary>
    /// The IDs must match the rows of the character table. The first two are BASIC stars; the other
    /// two have the types STAT_UP and SUPER_STAT_UP and serve as material.
    /// </summary>
    public const int Vocal = 1001;
    public const int Support = 1002;
    public const int Material = 1003;
    public const int SuperMaterial = 1004;

    readonly PlayerFixture fixture = new();

    public StarFixture()
    {
        // The maximum level is 12 for grade 1, 50 for grade 2 and 60 for grade 6. Levels 1 to 9
        // need 10 experience points each; from 10 on it is (level - 9) * 100, so level 50 needs
        // 4100. Skill levels 1 and 2 need 100 each, and level 3 is the last.
        Tables.CharacterManager.With(
            (
                "character/vl2_bt_character",
                """
                character_id,type,element,property,min_grade,max_grade,note_value,note_statup_value,note_superstatup_value,stat_up_count,super_stat_up_count,skill_id,is_use
                1,BASIC,DANCE,TAP,5,6,1000,0,0,5,9,0,Y
                1001,BASIC,VOCAL,TAP,1,6,1000,12,50,5,12,1,Y
                1002,BASIC,SUPPORT,SUPPORT,1,6,1000,12,50,5,9,0,Y
                1003,STAT_UP,VOCAL,TAP,1,1,10,0,0,0,0,0,Y
                1004,SUPER_STAT_UP,VOCAL,TAP,1,1,10,0,0,0,0,0,Y

                """
            ),
            ("character/vl2_bt_character_level", "grade,level\n1,12\n2,50\n6,60\n"),
            (
                "character/vl2_bt_character_level_up_exp",
                string.Join(
                    '\n',
                    Enumerable
                        .Range(1, 60)
                        .Select(static level => $"{level},{(level < 10 ? 10 : (level - 9) * 100)}")
                        .Prepend("level,exp")
                )
            ),
            ("character/vl2_bt_character_skill_exp", "level,exp\n1,100\n2,100\n3,0\n"),
            ("character/vl2_bt_character_type_exp", "level,exp,type_stat\n1,100,15\n2,100,20\n"),
            ("character/vl2_bt_character_awakening_cost", "grade,gold\n1,500\n"),
            (
                "character/vl2_bt_character_awakening_default",
                "id,base_grade,element,cost_type,cost_id,cost_value\n1,1,VOCAL,ITEM,7,3\n"
            ),
            ("character/vl2_bt_character_sell_cost", "grade,level,gold\n1,1,25\n"),
            (
                "character/vl2_bt_character_detail",
                "character_detail_id,character_id,grade,level,exp,stat_up_level,skill_level,skill_exp,type_level,type_exp,is_awakening\n50,1001,2,20,5,2,3,40,4,60,Y\n"
            )
        );
        Tables.SkillManager.With(
            ("Skill/vl2_bt_skill", "skill_id,max_level,invoke_object\n1,10,hp\n"),
            ("Skill/skill_type_power", "invoke_object,percentage,added_score\nhp,100,0\n"),
            (
                "Skill/vl2_bt_costume_skill",
                "costume_id,buff_type,buff_value\n101,INCREASE_STAT,5\n102,INCREASE_SKILL_INVOKE_SECOND,1\n"
            )
        );
        // Costumes 1 and 2 have character ID 0 and are worn by different stars in the tests: 1
        // before awakening, 2 after. 101 and 102 belong to Vocal.
        Tables.CostumeManager.With(
            ("Costume/vl2_bt_costume", "costume_id,character_id\n1,0\n2,0\n101,1001\n102,1001\n")
        );

        // The property initializers have already run, so the managers passed here exist. Awakening
        // is initialized last because it needs Stars, which in turn receives Awakening in its
        // constructor.
        Stars = new(Account, Collection, Goals, this, Awakening);
        Stars.Initialize(Tables);
        Collection.Initialize(Tables.CostumeManager);
        Awakening.Initialize(Tables.ItemManager, Tables.CharacterManager, Stars, Items, Account);
    }

    public VL2DataManager Tables { get; } = new();
    public QuestConditionRecorder Goals { get; } = [];
    public VLUUserManager Account { get; } = new();
    public VLUItemManager Items { get; } = new();
    public VLUCharacterCollectionManager Collection { get; } = new();
    public VLUAwakeningManager Awakening { get; } = new();
    public VLUCharacterManager Stars { get; }
    public HeadlessWebUI UI => fixture.UI;

    /// <summary>The state of the star room and of all other features.</summary>
    public MenuState MenuState { get; set; } = MenuState.ST_UNLOCK;

    /// <summary>
    /// The ID is ignored: one state applies to every feature.
    /// </summary>
    public MenuState GetMenuContentsState(int contentsId) => MenuState;

    public MenuState GetMenuContentsState(string contentsName) => MenuState;

    public void Advance(double seconds) => fixture.Advance(seconds);

    public void Dispose() => fixture.Dispose();

    /// <summary>Replaces the player's stars. Their inventory IDs start at 1.</summary>
    public void SetStars(params UserCharacter[] stars)
    {
        // IDs follow the position, so a star that the manager rejects still uses one up and leaves
        // a gap.
        for (var index = 0; index < stars.Length; index++)
            stars[index].CharacterInvenId = index + 1;
        Stars.SetCharacterList([.. stars]);
    }

    /// <summary>
    /// The defaults describe an untrained star at the lowest grade, so a test names only what
    /// matters to it.
    /// </summary>
    public static UserCharacter CreateStar(int id = Vocal, int level = 1, int exp = 0, int grade = 1) =>
        new()
        {
            CharacterId = id,
            Grade = grade,
            Level = level,
            Exp = exp,
            SkillLevel = 1,
            TypeLevel = 1,
            CostumeId = 1,
        };
}
