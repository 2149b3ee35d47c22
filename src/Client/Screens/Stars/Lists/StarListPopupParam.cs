namespace Velmora;

/// <summary>Parameters of a <see cref="StarListPopup"/>.</summary>
public sealed class StarListPopupParam : PopupParam
{
    public StarListPopup.OpenType OpenType { get; init; }
    public string TitleText { get; init; } = "";

    /// <summary>Called with the selected star when the player confirms the selection. Has to close the popup.</summary>
    public Action<CharacterData>? OnClickCharacterSlotAction { get; init; }

    /// <summary>Returns whether a star is dimmed and can't be selected.</summary>
    public Func<CharacterData, bool>? BlackOutFunc { get; init; }

    /// <summary>
    /// Returns the performance of a tour in percent if the star with this ID takes part. The ID is 0 if no star is
    /// selected.
    /// </summary>
    public Func<int, int>? CalculateTourPerformanceCallback { get; init; }

    /// <summary>Inventory ID of the star that is selected at first, or 0 for none.</summary>
    public int SelectedCharInvenId { get; init; }

    /// <summary>Minimum initial grade of the listed stars. Applies only to combinations.</summary>
    public int MinDefaultGrade { get; init; }
}

public sealed class StarListPopupInitData : PopupInitData<StarListPopupParam>;

public sealed class StarListPopupLoadingBlock : PopupLoadingBlock<StarListPopupParam, StarListPopupInitData>;
