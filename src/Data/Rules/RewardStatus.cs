namespace Velmora.Data;

/// <summary>The states of a reward for purchases, visits or missions, as the server sends them.</summary>
public static class RewardStatus
{
    /// <summary>The goal is not reached yet.</summary>
    public const string Open = "E";

    /// <summary>The reward can be claimed.</summary>
    public const string Earned = "N";

    /// <summary>The reward was claimed.</summary>
    public const string Claimed = "Y";
}
