namespace Velmora;

/// <summary>The stars who have come, and what brought them.</summary>
public sealed class NewCastingResultPopupParam : PopupParam
{
    /// <summary>The stars themselves, in the order in which they step on stage.</summary>
    public required IReadOnlyList<CharacterData> CharInvenIdList { get; init; }

    /// <summary>Those of them whom the player meets for the first time.</summary>
    public IReadOnlySet<CharacterData> NewStars { get; init; } = new HashSet<CharacterData>();

    /// <summary>Null for stars who don't come from the castings.</summary>
    public CastingSceneConfig_N? SceneConfig { get; init; }

    /// <summary>Null after a scout and a duet.</summary>
    public GachaData? CurrentGachaData { get; init; }

    /// <summary>Casts once more: the casting, how many stars, and whether for free.</summary>
    public Action<GachaData, int, bool>? ActionCastingAgain { get; init; }

    /// <summary>The same casting may be done again at once.</summary>
    public bool IsCastingChain { get; init; }

    /// <summary>Two stars have become one: there is no film before her.</summary>
    public bool IsCombination { get; init; }
}

public sealed class NewCastingResultPopupInitData : PopupInitData<NewCastingResultPopupParam>;

public sealed class NewCastingResultPopupLoadingBlock
    : PopupLoadingBlock<NewCastingResultPopupParam, NewCastingResultPopupInitData>;
