namespace Velmora;

/// <summary>The star, or at least her number, and who hears of what is done with her.</summary>
public sealed class StarDetailInfoPopupParam : PopupParam
{
    public StarDetailInfoPopup.Mode Mode { get; init; } = StarDetailInfoPopup.Mode.Normal;
    public int CharacterId { get; init; }
    public CharacterData? CharacterData { get; init; }

    /// <summary>
    /// Get inventory numbers: of the main star before and now, and of the star who was locked or freed.
    /// </summary>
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

public sealed class StarDetailInfoPopupInitData : PopupInitData
{
    public required StarDetailInfoPopupParam Param { get; init; }

    /// <summary>Null for a star that no table knows.</summary>
    public CharacterData? CharacterData { get; init; }
}

/// <summary>Of a star who is known only by her number, it shows how she comes.</summary>
public sealed class StarDetailInfoPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param)
    {
        var popupParam = param as StarDetailInfoPopupParam ?? new();
        return new StarDetailInfoPopupInitData
        {
            Param = popupParam,
            CharacterData =
                popupParam.CharacterData
                ?? (
                    popupParam.CharacterId > 0
                        ? CharacterDataFactory.Create(popupParam.CharacterId, tableDataManager)
                        : null
                ),
        };
    }
}
