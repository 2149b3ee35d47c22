using Orrik.Foundation;

namespace Velmora.Data;

partial class CostumeSkill
{
    /// <summary>What the buff does, in a sentence.</summary>
    public string SkillDesc =>
        string.IsNullOrEmpty(field)
            ? field = $"COSTUME_SKILL_DESC_{TableTexts<CostumeBuffType>.TextOf(CostumeBuffType)}".UiLocalize(Amount)
            : field;

    string Amount =>
        (CostumeBuffType, UnitType) switch
        {
            (CostumeBuffType.IncreaseSkillEffectValue, UnitType.Score) => "COSTUME_SKILL_DESC_SCORE_TEXT".UiLocalize(
                CostumeBuffValue
            ),
            (CostumeBuffType.IncreaseSkillEffectValue, UnitType.Percent) => $"{CostumeBuffValue}%",
            _ => CostumeBuffValue.ToString(),
        };
}
