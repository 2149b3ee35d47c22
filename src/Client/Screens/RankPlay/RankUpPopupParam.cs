namespace Velmora;

/// <summary>The player's new rank in rank play.</summary>
public sealed class RankUpPopupParam : PopupParam
{
    public int RankNumber { get; init; }

    /// <summary>Sum of the scores of all days of the week.</summary>
    public int TotalScore { get; init; }
}
