using Velmora.Data;

namespace Velmora;

// Stars that are only shown.
partial class VLUCharacterManager
{
    /// <summary>Stands for "as much as she can have".</summary>
    const int Most = -1;
    const int HighestGrade = 6;
    const int StandIn = 1;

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
            Row(charId).DefaultGrade,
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
        var row = Row(charId);
        return Show(
            new()
            {
                CharacterId = charId,
                Grade = grade,
                IsAwaken = awaken,
                CostumeId = StarPreview.LookOf(awaken, costumeId),
                Level = level == Most ? Growth.GetMaxLevel(row.DefaultGrade) : level,
                SkillLevel = skillLevel,
                TypeLevel = typeLevel,
                StatUpLevel = statUpLevel == Most ? row.StatUpCount : statUpLevel,
                SuperStatUpLevel = superStatUpLevel,
            }
        );
    }

    public CharacterData GetDummyAwakenCharacterData(CharacterData characterData)
    {
        var star = characterData.UserCharacter;
        return Show(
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
                CostumeId = StarPreview.AwakenedLook,
            }
        );
    }

    public CharacterData GetDummyCompletionCharacterData(int charId, bool awaken)
    {
        var grade = awaken ? GradeLimit : Row(charId).DefaultGrade;
        var level = Growth.GetMaxLevel(grade);
        return Show(
            new()
            {
                CharacterId = charId,
                Grade = grade,
                Level = level,
                Exp = Growth.GetMetrialExp(grade, level),
                SkillLevel = 1,
                IsAwaken = awaken,
                CostumeId = StarPreview.LookOf(awaken),
            }
        );
    }

    public CharacterData GetDummyRewardCharacterData(RewardData rewardData) =>
        StarPreview.OfReward(rewardData, Tables)
        ?? throw new ArgumentException($"rewardtype {rewardData.RewardType} cannot create character!");

    public CharacterData GetUserCharacterData(IUserCharacterBase? star) =>
        star == null
            ? GetDummyCharacterData(StandIn)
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

    int GradeLimit => Tables.ConfigManager.GetConfigValue("MAX_CHARACTER_GRADE", HighestGrade);

    NewCharacterBase Row(int charId) =>
        Tables.CharacterManager.GetCharacterBase(charId)
        ?? throw new ArgumentException($"charId {charId} is not exist!");

    CharacterData Show(UserCharacter star)
    {
        star.CharacterInvenId = StarPreview.NoInvenId;
        return StarPreview.Of(star, Tables);
    }
}
