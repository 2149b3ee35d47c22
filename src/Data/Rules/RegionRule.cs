namespace Velmora.Data;

/// <summary>Limits how many players live in one region. Shared by the game and the server.</summary>
public static class RegionRule
{
    /// <summary>
    /// Whether a region is full: it has more than <paramref name="unlimitCount"/> members, and their fraction of all
    /// players exceeds <paramref name="limitRate"/>.
    /// </summary>
    public static bool IsFull(int members, int totalMembers, int unlimitCount, float limitRate) =>
        members > unlimitCount && totalMembers > 0 && (float)members / totalMembers > limitRate;

    /// <summary>Converts the percentage in the settings to a fraction.</summary>
    public static float ToFraction(int percent) => MathF.Round(percent * 0.01f, 2);
}
