using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Stores the rewards for defeated bosses until the map has shown them.</summary>
public sealed class LegendKillState : PersistentState
{
    public List<Reward> RewardList
    {
        get;
        set => field = value ?? [];
    } = [];

    public static LegendKillState Stored => GameStateManager.Instance.GetState<LegendKillState>();

    /// <summary>Replaces the stored rewards, unless <paramref name="rewards"/> is null.</summary>
    public void Set(IEnumerable<Reward>? rewards)
    {
        if (rewards != null)
            RewardList = [.. rewards];
        Save();
    }

    public static void Clear()
    {
        GameStateManager.Instance.ClearState<LegendKillState>();
        GameStateManager.Instance.Save();
    }
}
