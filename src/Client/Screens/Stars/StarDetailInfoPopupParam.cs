using Velmora.Data;

namespace Velmora;

/// <summary>The star, or at least her number, and who hears of what is done with her.</summary>
public sealed class StarDetailInfoPopupParam : PopupParam
{
    public StarDetailInfoPopup.Mode Mode { get; init; } = StarDetailInfoPopup.Mode.Normal;
    public int CharacterId { get; init; }
    public CharacterData? CharacterData { get; init; }

    /// <summary>Get inventory numbers: of the main star before and now, and of the star who was locked or freed.</summary>
    public Action<int, int>? SetRepresentAction { get; init; }
    public Action<int>? SetLockAction { get; init; }

    // After a casting: the ways on.
    public Action? CastingAgainAction { get; init; }
    public Action? CastingCompleteAction { get; init; }
    public Action? CastingNextAction { get; init; }
    public Action? CastingAllSkipAction { get; init; }

    /// <summary>The casting that brought her, and how many stars came with it.</summary>
    public GachaData? CurrentGachaData { get; init; }
    public int GachaCount { get; init; }
}
