using Orrik.Foundation;

namespace Velmora.Data;

partial class CostumeSkill
{
    /// <summary>A description of the buff in the player's language.</summary>
    public string SkillDesc =>
        string.IsNullOrEmpty(field)
            ? field = $"COSTUME_SKILL_DESC_{TableTexts<CostumeBuffType>.Format(CostumeBuffType)}".UiLocalize(
                FormattedValue
            )
            : field;

    string FormattedValue =>
        (CostumeBuffType, UnitType) switch
        {
            (CostumeBuffType.IncreaseSkillEffectValue, UnitType.Score) => "COSTUME_SKILL_DESC_SCORE_TEXT".UiLocalize(
                CostumeBuffValue
            ),
            (CostumeBuffType.IncreaseSkillEffectValue, UnitType.Percent) => $"{CostumeBuffValue}%",
            _ => CostumeBuffValue.ToString(),
        };
}
