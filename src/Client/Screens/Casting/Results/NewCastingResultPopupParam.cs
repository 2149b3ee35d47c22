namespace Velmora;

/// <summary>The new stars that a <see cref="NewCastingResultPopup"/> presents, and where they come from.</summary>
public sealed class NewCastingResultPopupParam : PopupParam
{
    /// <summary>The new stars (not their inventory IDs), in the order in which they appear.</summary>
    public required IReadOnlyList<CharacterData> CharInvenIdList { get; init; }

    /// <summary>The stars that the player meets for the first time.</summary>
    public IReadOnlySet<CharacterData> NewStars { get; init; } = new HashSet<CharacterData>();

    /// <summary>The casting scene, or null if the stars come from elsewhere.</summary>
    public CastingSceneConfig_N? SceneConfig { get; init; }

    /// <summary>The casting that brought the stars, or null if they were scouted or combined.</summary>
    public GachaData? CurrentGachaData { get; init; }

    /// <summary>Repeats a casting. Receives the casting, the number of stars, and whether it is free.</summary>
    public Action<GachaData, int, bool>? ActionCastingAgain { get; init; }

    /// <summary>Whether the player may repeat the casting from the popup.</summary>
    public bool IsCastingChain { get; init; }

    /// <summary>Whether the star is the result of combining two others. No film is played in this case.</summary>
    public bool IsCombination { get; init; }
}

public sealed class NewCastingResultPopupInitData : PopupInitData<NewCastingResultPopupParam>;

public sealed class NewCastingResultPopupLoadingBlock
    : PopupLoadingBlock<NewCastingResultPopupParam, NewCastingResultPopupInitData>;
