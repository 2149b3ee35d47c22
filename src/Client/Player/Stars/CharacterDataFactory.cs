using Velmora.Data;

namespace Velmora;

/// <summary>Joins the record of a star with her tables, also for stars that nobody owns yet.</summary>
public static class CharacterDataFactory
{
    public const int NoInvenId = -1;
    public const int DefaultCostumeId = 1;
    public const int AwakenedCostumeId = 2;

    /// <summary>Without a costume of their own stars wear what they came in.</summary>
    public static int GetCostumeId(bool awaken, int costumeId = 0) =>
        costumeId != 0 ? costumeId
        : awaken ? AwakenedCostumeId
        : DefaultCostumeId;

    /// <summary>Her skill follows her costume, also when she changes it later.</summary>
    public static CharacterData Create(UserCharacter character, VL2DataManager tables)
    {
        character.CostumeBase = tables.CostumeManager.GetCostume(character.CostumeId);
        var star = tables.CharacterManager.GetCharacterBase(character.CharacterId);
        return new()
        {
            UserCharacter = character,
            CharacterBase = star,
            ConfigMapper = tables.ConfigManager,
            ReinforceMapper = tables.CharacterManager,
            SkillData =
                star != null && tables.SkillManager.GetSkill(star.SkillId) is { } skill
                    ? new(skill, character.GetCurrentCostume)
                    : null,
        };
    }

    /// <summary>A star as she is when she is new.</summary>
    public static CharacterData? Create(int characterId, VL2DataManager tables, int costumeId = DefaultCostumeId) =>
        tables.CharacterManager.GetCharacterBase(characterId) is not { } star
            ? null
            : Create(
                new()
                {
                    CharacterInvenId = NoInvenId,
                    CharacterId = star.Id,
                    Grade = star.DefaultGrade,
                    Level = 1,
                    SkillLevel = 1,
                    CostumeId = costumeId,
                },
                tables
            );

    /// <summary>The star of a reward; null for a reward that is none.</summary>
    public static CharacterData? CreateFromReward(RewardData reward, VL2DataManager tables) =>
        reward.RewardType switch
        {
            RewardType.RT_CHARACTER => Create(reward.RewardId, tables),
            RewardType.RT_COSTUME when reward.CharacterBase is { } star => Create(star.Id, tables, reward.RewardId),
            RewardType.RT_CHARACTER_DETAIL
                when tables.CharacterManager.GetCharacterDetail(reward.RewardId) is { } detail => Create(
                new()
                {
                    CharacterInvenId = NoInvenId,
                    CharacterId = detail.CharacterId,
                    Grade = detail.Grade,
                    Level = detail.Level,
                    Exp = detail.Exp,
                    SkillLevel = detail.SkillLevel,
                    IsAwaken = detail.IsAwakening,
                    CostumeId = GetCostumeId(detail.IsAwakening),
                },
                tables
            ),
            _ => null,
        };
}
