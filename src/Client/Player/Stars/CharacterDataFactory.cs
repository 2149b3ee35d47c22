using Velmora.Data;

namespace Velmora;

/// <summary>
/// Creates <see cref="CharacterData"/> for stars that the player owns, and for stars that are only displayed.
/// </summary>
public static class CharacterDataFactory
{
    /// <summary>Inventory ID of stars that the player doesn't own.</summary>
    public const int NoInvenId = -1;
    public const int DefaultCostumeId = 1;
    public const int AwakenedCostumeId = 2;

    /// <summary>Returns the given costume, or the default one of a star if it is 0.</summary>
    public static int GetCostumeId(bool awaken, int costumeId = 0)
    {
        if (costumeId != 0)
            return costumeId;
        return awaken ? AwakenedCostumeId : DefaultCostumeId;
    }

    /// <summary>
    /// Combines a star with her table rows, and sets her costume. The skill reads the costume each time, because it can
    /// change.
    /// </summary>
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

    /// <summary>
    /// Creates a star as she is when the player obtains her. Returns null if no table contains the ID.
    /// </summary>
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

    /// <summary>
    /// Creates the star to display for a reward: the star herself, or the one who wears the costume. Returns null for
    /// other rewards.
    /// </summary>
    public static CharacterData? CreateFromReward(RewardData reward, VL2DataManager tables) =>
        reward.RewardType switch
        {
            RewardType.RT_CHARACTER => Create(reward.RewardId, tables),
            RewardType.RT_COSTUME when reward.CharacterBase is { } star => Create(star.Id, tables, reward.RewardId),
            RewardType.RT_CHARACTER_DETAIL
                when tables.CharacterManager.GetCharacterDetail(reward.RewardId) is { } detail => CreateFromDetail(
                detail,
                tables
            ),
            _ => null,
        };

    /// <summary>Creates a star that is already improved when the player obtains her.</summary>
    static CharacterData CreateFromDetail(CharacterDetail detail, VL2DataManager tables) =>
        Create(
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
        );
}
