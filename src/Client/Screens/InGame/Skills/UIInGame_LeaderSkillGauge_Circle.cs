using Orrik.Host;

namespace Velmora;

/// <summary>The ring of the leader's skill.</summary>
public sealed partial class UIInGame_LeaderSkillGauge_Circle : Component
{
    public void SetLeaderSkillGauge(float chargeValue, float boostValue, float valueMax) { }
    public void EnableGauge(bool isEnable) { }
    public void OnReset() { }
}
