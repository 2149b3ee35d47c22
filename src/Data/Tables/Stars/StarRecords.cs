using Orrik.Foundation;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>A star of the game: the values that all copies of her have in common.</summary>
public sealed partial class NewCharacterBase
{
    [CsvColumn("character_id")] public int Id { get; set; }
    [CsvColumn("atlas_name")] public string AtlasName { get; set; } = "";
    [CsvColumn("illust_id")] public int IllustId { get; set; }
    [CsvColumn("rarity")] public RarityType Rarity { get; set; }
    [CsvColumn("mankind")] public string Mankind { get; set; } = "";
    [CsvColumn("age")] public int Age { get; set; }
    [CsvColumn("blood_type")] public string BloodType { get; set; } = "";
    [CsvColumn("type")] public CharacterType Type { get; set; }
    [CsvColumn("element")] public ElementType Element { get; set; }
    [CsvColumn("property")] public PropertyType Property { get; set; }
    [CsvColumn("max_grade")] public int MaxGrade { get; set; }
    [CsvColumn("note_value")] public int NoteValue { get; set; }
    [CsvColumn("note_levelup_value")] public float NoteLevelUpValue { get; set; }
    [CsvColumn("note_statup_value")] public int NoteStatUpValue { get; set; }
    [CsvColumn("note_superstatup_value")] public int NoteSuperStatUpValue { get; set; }
    [CsvColumn("skill_id")] public int SkillId { get; set; }
    [CsvColumn("is_possible_awake")] public CustomBoolean IsPossibleAwake { get; set; }
    [CsvColumn("stat_up_count")] public int StatUpCount { get; set; }
    [CsvColumn("super_stat_up_count")] public int SuperStatUpCount { get; set; }
    [CsvColumn("awake_bonus_stat")] public int AwakeBonusStat { get; set; }
    [CsvColumn("character_scenario_id")] public int CharacterScenarioId { get; set; }
    [CsvColumn("is_use")] public CustomBoolean IsUse { get; set; }
    [CsvColumn("tour_performance")] public int TourPerformance { get; set; }
    [CsvColumn("sprite_name")] public string SpriteName { get; set; } = "";
    [CsvColumn("min_grade")] public int DefaultGrade { get; set; }
    [CsvColumn("tier")] public int Tier { get; set; }
}

/// <summary>The name of a star in the player's language.</summary>
public sealed class CharacterName
{
    [CsvColumn("character_id")] public int Id { get; set; }
    [CsvColumn("name")] public string Name { get; set; } = "";
}

/// <summary>Texts about a star, and what she says.</summary>
public sealed class CharacterScenario
{
    [CsvColumn("character_id")] public int CharacterId { get; set; }
    [CsvColumn("description")] public string Description { get; set; } = "";
    [CsvList("deck_description_", 4)] public string[] DeckDescriptions { get; set; } = [];
}

/// <summary>The image of a star with an expression, for stories.</summary>
public sealed class CharacterScenarioExpression
{
    [CsvColumn("character_id")] public int CharacterId { get; set; }
    [CsvColumn("expression")] public string Expression { get; set; } = "";
    [CsvColumn("texture_name")] public string TextureName { get; set; } = "";
}

/// <summary>
/// A group of stars that get a bonus if all of them are in a line-up. Empty slots of <see cref="MemberList"/> are 0.
/// </summary>
public sealed class CharacterGroup
{
    [CsvColumn("id")] public int Id { get; set; }
    [CsvList("character_id_", 4)] public int[] MemberList { get; set; } = [];
    [CsvColumn("tour_bonus")] public int TourBonus { get; set; }
    [CsvColumn("ingame_stat_bonus")] public int IngameStatBonus { get; set; }
}

/// <summary>A group of the star collection, for whose stars the player gets quests and a theater scene.</summary>
public sealed class CharacterCollectionGroup
{
    [CsvColumn("group_id")] public int GroupId { get; set; }
    [CsvList("character_id_", 4)] public int[] CharacterList { get; set; } = [];
    [CsvColumn("theater_id")] public int TheaterId { get; set; }
    [CsvColumn("description")] public string Desc { get; set; } = "";
    [CsvColumn("status")] public CustomBoolean Status { get; set; }

    // The following properties are set after loading.

    /// <summary>The stars of <see cref="CharacterList"/> that exist.</summary>
    public IReadOnlyList<NewCharacterBase> CharacterBaseList { get; set; } = [];

    public string LocalizedGroupName { get; set; } = "";
    public string LocalizedGroupDesc { get; set; } = "";
}

/// <summary>A developed star that can be given as a reward.</summary>
public sealed class CharacterDetail
{
    [CsvColumn("character_detail_id")] public int CharacterDetailId { get; set; }
    [CsvColumn("character_id")] public int CharacterId { get; set; }
    [CsvColumn("grade")] public int Grade { get; set; }
    [CsvColumn("level")] public int Level { get; set; }
    [CsvColumn("exp")] public int Exp { get; set; }
    [CsvColumn("stat_up_level")] public int StatUpLevel { get; set; }
    [CsvColumn("skill_level")] public int SkillLevel { get; set; }
    [CsvColumn("skill_exp")] public int SkillExp { get; set; }
    [CsvColumn("type_level")] public int TypeLevel { get; set; }
    [CsvColumn("type_exp")] public int TypeExp { get; set; }
    [CsvColumn("is_awakening")] public CustomBoolean IsAwakening { get; set; }
    [CsvColumn("status")] public CustomBoolean Status { get; set; }
}
// csharpier-ignore-end
