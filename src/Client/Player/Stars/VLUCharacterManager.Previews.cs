using Velmora.Data;

namespace Velmora;

// Creates stars that are only displayed.
partial class VLUCharacterManager
{
    /// <summary>Argument that stands for the highest possible value.</summary>
    const int HighestValue = -1;
    const int DefaultMaxGrade = 6;

    /// <summary>The star that is displayed if the server hasn't sent one.</summary>
    const int DefaultCharacterId = 1;

    public CharacterData GetDummyCharacterData(
        int charId,
        bool awaken = false,
        int costumeId = 0,
        int level = 1,
        int skillLevel = 1,
        int statUpLevel = 0,
        int superStatUpLevel = 0,
        int typeLevel = 0
    ) =>
        GetDummyGradeCharacterData(
            charId,
            GetRow(charId).DefaultGrade,
            awaken,
            costumeId,
            level,
            skillLevel,
            statUpLevel,
            superStatUpLevel,
            typeLevel
        );

    public CharacterData GetDummyGradeCharacterData(
        int charId,
        int grade,
        bool awaken = false,
        int costumeId = 0,
        int level = 1,
        int skillLevel = 1,
        int statUpLevel = 0,
        int superStatUpLevel = 0,
        int typeLevel = 0
    )
    {
        var row = GetRow(charId);
        return CreateDisplayedStar(
            new()
            {
                CharacterId = charId,
                Grade = grade,
                IsAwaken = awaken,
                CostumeId = CharacterDataFactory.GetCostumeId(awaken, costumeId),
                Level = level == HighestValue ? GrowthTables.GetMaxLevel(row.DefaultGrade) : level,
                SkillLevel = skillLevel,
                TypeLevel = typeLevel,
                StatUpLevel = statUpLevel == HighestValue ? row.StatUpCount : statUpLevel,
                SuperStatUpLevel = superStatUpLevel,
            }
        );
    }

    public CharacterData GetDummyAwakenCharacterData(CharacterData characterData)
    {
        var star = characterData.UserCharacter;
        return CreateDisplayedStar(
            new()
            {
                CharacterId = star.CharacterId,
                Grade = star.Grade,
                Level = star.Level,
                Exp = star.Exp,
                SkillLevel = star.SkillLevel,
                SkillExp = star.SkillExp,
                TypeLevel = star.TypeLevel,
                TypeExp = star.TypeExp,
                StatUpLevel = star.StatUpLevel,
                SuperStatUpLevel = star.SuperStatUpLevel,
                IsLocked = star.IsLocked,
                IsAwaken = true,
                CostumeId = CharacterDataFactory.AwakenedCostumeId,
            }
        );
    }

    public CharacterData GetDummyCompletionCharacterData(int charId, bool awaken)
    {
        int grade = awaken ? MaxGrade : GetRow(charId).DefaultGrade;
        int level = GrowthTables.GetMaxLevel(grade);
        return CreateDisplayedStar(
            new()
            {
                CharacterId = charId,
                Grade = grade,
                Level = level,
                Exp = GrowthTables.GetMetrialExp(grade, level),
                SkillLevel = 1,
                IsAwaken = awaken,
                CostumeId = CharacterDataFactory.GetCostumeId(awaken),
            }
        );
    }

    public CharacterData GetDummyRewardCharacterData(RewardData rewardData) =>
        CharacterDataFactory.CreateFromReward(rewardData, Tables)
        ?? throw new ArgumentException($"rewardtype {rewardData.RewardType} cannot create character!");

    public CharacterData GetUserCharacterData(IUserCharacterBase? star) =>
        star == null
            ? GetDummyCharacterData(DefaultCharacterId)
            : GetDummyGradeCharacterData(
                star.CharacterId,
                star.Grade,
                star.IsAwaken,
                star.CostumeId,
                star.Level,
                star.SkillLevel,
                star.StatUpLevel,
                star.SuperStatUpLevel,
                star.TypeLevel
            );

    int MaxGrade => Tables.ConfigManager.GetConfigValue("MAX_CHARACTER_GRADE", DefaultMaxGrade);

    NewCharacterBase GetRow(int charId) =>
        Tables.CharacterManager.GetCharacterBase(charId)
        ?? throw new ArgumentException($"charId {charId} is not exist!");

    CharacterData CreateDisplayedStar(UserCharacter star)
    {
        star.CharacterInvenId = CharacterDataFactory.NoInvenId;
        return CharacterDataFactory.Create(star, Tables);
    }
}
