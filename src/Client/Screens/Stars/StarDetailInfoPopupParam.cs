namespace Velmora;

/// <summary>Parameters of a <see cref="StarDetailInfoPopup"/>. Either the star or her ID has to be given.</summary>
public sealed class StarDetailInfoPopupParam : PopupParam
{
    public StarDetailInfoPopup.Mode Mode { get; init; } = StarDetailInfoPopup.Mode.Normal;
    public int CharacterId { get; init; }
    public CharacterData? CharacterData { get; init; }

    /// <summary>
    /// Called when the player has changed their main star, with the inventory IDs of the previous and the new one.
    /// </summary>
    public Action<int, int>? SetRepresentAction { get; init; }

    /// <summary>Called with the inventory ID of the star when the player has locked or unlocked her.</summary>
    public Action<int>? SetLockAction { get; init; }

    // Called when the player has pressed one of the buttons that continue a casting.
    public Action? CastingAgainAction { get; init; }
    public Action? CastingCompleteAction { get; init; }
    public Action? CastingNextAction { get; init; }
    public Action? CastingAllSkipAction { get; init; }

    /// <summary>The casting from which the star comes. If null, the player can't repeat it.</summary>
    public GachaData? CurrentGachaData { get; init; }

    /// <summary>Number of stars from the casting.</summary>
    public int GachaCount { get; init; }
}

public sealed class StarDetailInfoPopupInitData : PopupInitData
{
    public required StarDetailInfoPopupParam Param { get; init; }

    /// <summary>The star to show, or null if the tables don't contain her.</summary>
    public CharacterData? CharacterData { get; init; }
}

/// <summary>Creates a star in her initial state if the parameters contain only her ID.</summary>
public sealed class StarDetailInfoPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param)
    {
        var popupParam = param as StarDetailInfoPopupParam ?? new();
        var star = popupParam.CharacterData;
        if (star == null && popupParam.CharacterId > 0)
            star = CharacterDataFactory.Create(popupParam.CharacterId, tableDataManager);
        return new StarDetailInfoPopupInitData { Param = popupParam, CharacterData = star };
    }
}
