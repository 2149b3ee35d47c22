using Orrik.Host;

namespace Velmora;

partial class UIInGame_SkillSystem
{
    readonly UIInGame_SkillGauge[] m_SkillGauges = [new(), new(), new(), new()];
    readonly UIInGame_SkillTypo[] m_SkillTypographies = [new(0), new(1), new(2), new(3)];
    readonly UIInGame_Buff m_Icon_Effect = new();

    protected override void Build()
    {
        for (int slot = 0; slot < m_SkillGauges.Length; slot++)
            Object.With(new StarPanelAnchor(slot).With(m_SkillGauges[slot]), m_SkillTypographies[slot]);
        Object.With(m_Icon_Effect);
    }
}
