using Orrik.Foundation;

namespace Velmora;

/// <summary>What a beaten legend left, until the map has shown it.</summary>
public sealed class LegendKillState : PersistentState
{
    public List<Reward> RewardList
    {
        get;
        set => field = value ?? [];
    } = [];

    public static LegendKillState Stored => GameStateManager.Instance.GetState<LegendKillState>();

    /// <summary>Null keeps what is there.</summary>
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
