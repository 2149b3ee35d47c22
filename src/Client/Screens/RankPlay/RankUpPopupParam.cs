namespace Velmora;

/// <summary>The player has a better place in rank play.</summary>
public sealed class RankUpPopupParam : PopupParam
{
    public int RankNumber { get; init; }

    /// <summary>Of all days of the week.</summary>
    public int TotalScore { get; init; }
}
