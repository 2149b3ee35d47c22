namespace Velmora;

/// <summary>For what a star is chosen, and who hears of her.</summary>
public sealed class StarListPopupParam : PopupParam
{
    public StarListPopup.OpenType OpenType { get; init; }
    public string TitleText { get; init; } = "";

    /// <summary>Gets the star; it also closes the popup.</summary>
    public Action<CharacterData>? OnClickCharacterSlotAction { get; init; }

    /// <summary>Who lies in the shade.</summary>
    public Func<CharacterData, bool>? BlackOutFunc { get; init; }

    /// <summary>What a tour with the star of this kind reaches; 0 is nobody.</summary>
    public Func<int, int>? CalculateTourPerformanceCallback { get; init; }

    /// <summary>Picked from the beginning; 0 for nobody.</summary>
    public int SelectedCharInvenId { get; init; }

    /// <summary>Stars of a lower kind aren't combined.</summary>
    public int MinDefaultGrade { get; init; }
}

public sealed class StarListPopupInitData : PopupInitData<StarListPopupParam>;

public sealed class StarListPopupLoadingBlock : PopupLoadingBlock<StarListPopupParam, StarListPopupInitData>;
