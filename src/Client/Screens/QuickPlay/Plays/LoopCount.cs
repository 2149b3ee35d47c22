namespace Velmora;

/// <summary>How many plays a loop runs, between those that are over and those that the player can pay for.</summary>
public sealed class LoopCount
{
    /// <summary>Where plays cost nothing.</summary>
    const int Endless = 99;

    /// <param name="running">Null for a new loop.</param>
    /// <param name="playable">Plays that the player can pay for now.</param>
    /// <param name="isBetweenPlays">The last play is over: one more must follow.</param>
    public LoopCount(AutoPlayOption? running, int playable, bool isBetweenPlays)
    {
        int done = running?.CurrentPlayCount ?? 0;
        Max = done + playable;
        Min = running == null ? 1 : Math.Min(done + (isBetweenPlays ? 1 : 0), Max);
        Set(running?.SettedLoopCount ?? Max);
    }

    public int Min { get; }
    public int Max { get; }
    public int Value { get; private set; }

    public static int PlayableWith(int stamina, int cost) => cost > 0 ? stamina / cost : Endless;

    /// <summary>The lower bound holds also where the upper one lies below it.</summary>
    public void Set(int wish) => Value = Math.Max(Min, Math.Min(Max, wish));
}
