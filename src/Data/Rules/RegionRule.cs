namespace Velmora.Data;

/// <summary>How many players a region takes.</summary>
public static class RegionRule
{
    /// <summary>It has more than so many players, and more than this share of all.</summary>
    public static bool IsFull(int members, int totalMembers, int unlimitCount, float limitRate) =>
        members > unlimitCount && totalMembers > 0 && (float)members / totalMembers > limitRate;

    /// <summary>The share as the settings name it, in percent.</summary>
    public static float ToFraction(int percent) => MathF.Round(percent * 0.01f, 2);
}
