/*
 * Passes the state of leader skill effects on to two icons, one for shields and one for gold
 * strikes. Activation and deactivation reach only the shield icon, whereas counts reach both.
 * Other output types are ignored.
 */
using Orrik.Host;
using Velmora.Data;
using static Velmora.Data.LeaderSkill;

namespace Velmora;

/// <summary>Icons for the effects of a leader skill.</summary>
public sealed class UIInGame_LeaderSkillIcon : Component
{
    readonly UIInGame_SkillIcon shieldIcon = new(SkillInvokeObjectType.Shield);
    readonly UIInGame_SkillIcon goldStrikeIcon = new(SkillInvokeObjectType.Gold);

    public void ActiveLeaderSkillIcon(OUTPUT_TYPE type)
    {
        if (type == OUTPUT_TYPE.SHIELD)
            shieldIcon.OnIconActive();
    }

    public void InactiveLeaderSkillIcon(OUTPUT_TYPE type)
    {
        if (type == OUTPUT_TYPE.SHIELD)
            shieldIcon.OnIconInactive();
    }

    public void UpdateLeaderSkillIcon(OUTPUT_TYPE type, int count)
    {
        if (type == OUTPUT_TYPE.SHIELD)
            shieldIcon.SetRemainCount(count);
        else if (type == OUTPUT_TYPE.GOLD_STRIKE)
            goldStrikeIcon.SetRemainCount(count);
    }

    /// <summary>
    /// The offsets of -40 and 40 keep the pair centred on this object.
    /// </summary>
    protected override void Build() => Object.With(shieldIcon.At(-40, 0), goldStrikeIcon.At(40, 0));
}
