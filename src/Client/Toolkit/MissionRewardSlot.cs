using Orrik.Host;

namespace Velmora;

/// <summary>Shows a reward, whatever it is.</summary>
public partial class MissionRewardSlot : Component
{
    public void OnPropertyChanged(RewardData reward) { }
}
