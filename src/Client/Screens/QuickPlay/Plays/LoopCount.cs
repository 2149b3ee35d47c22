namespace Velmora;

/// <summary>How many plays a loop runs, between those that are over and those that the player can pay for.</summary>
public sealed class LoopCount
{
    /// <summary>Where plays cost nothing.</summary>
    const int MaxFreePlays = 99;

    /// <param name="runningLoop">Null for a new loop.</param>
    /// <param name="affordablePlays">Plays that the player can pay for now.</param>
    /// <param name="isBetweenPlays">The last play is over: one more must follow.</param>
    public LoopCount(AutoPlayOption? runningLoop, int affordablePlays, bool isBetweenPlays)
    {
        int finishedPlays = runningLoop?.CurrentPlayCount ?? 0;
        Max = finishedPlays + affordablePlays;
        Min = runningLoop == null ? 1 : Math.Min(finishedPlays + (isBetweenPlays ? 1 : 0), Max);
        Set(runningLoop?.SettedLoopCount ?? Max);
    }

    public int Min { get; }
    public int Max { get; }
    public int Value { get; private set; }

    public static int GetAffordablePlays(int stamina, int cost) => cost > 0 ? stamina / cost : MaxFreePlays;

    /// <summary>The lower bound holds also where the upper one lies below it.</summary>
    public void Set(int newValue) => Value = Math.Max(Min, Math.Min(Max, newValue));
}
