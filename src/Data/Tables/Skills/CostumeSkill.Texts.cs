/*
 * Builds the localized text of a costume's buff: the buff type selects the text, and the unit
 * decides how the value is written into it.
 */
using Orrik.Foundation;

namespace Velmora.Data;

partial class CostumeSkill
{
    /// <summary>A description of the buff in the player's language.</summary>
    public string SkillDesc
    {
        get
        {
            // The text is kept after the first call, so later changes to the buff's properties
            // don't show in it.
            if (string.IsNullOrEmpty(field))
            {
                var buffName = TableTexts<CostumeBuffType>.Format(CostumeBuffType);
                field = $"COSTUME_SKILL_DESC_{buffName}".UiLocalize(FormattedValue);
            }
            return field;
        }
    }

    /// <summary>
    /// A value of 5 becomes "5%" for IncreaseSkillEffectValue in Percent, but plain "5" for
    /// IncreaseGold in Percent.
    /// </summary>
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
