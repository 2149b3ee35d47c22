using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The stars that the player takes into a play: the deck of the mode that was loaded last, and those put aside.
/// </summary>
public sealed partial class VLUDeckManager(IUserStatusMapper userMapper, IUserCharacterMapper userCharacterMapper)
    : IDeckMapper,
        IStatMapper
{
    const int PresetCount = 10;

    readonly StarDeckPresetData loadedDeck = new();
    readonly OrderedDictionary<int, StarDeckPresetData> presets = [];
    ICharacterMapper? characterMapper;
    ISkillTypePowerMapper? skillTypePowerMapper;
    ElementType stageElement = ElementType.EL_NONE;

    public string Mode { get; private set; } = "";

    StarDeckPresetData CurrentDeck => UpdateStars(loadedDeck);

    public void Initialize(ICharacterMapper characterMapper, ISkillTypePowerMapper skillTypePowerMapper) =>
        (this.characterMapper, this.skillTypePowerMapper) = (characterMapper, skillTypePowerMapper);

    public ElementType GetStageElement() => stageElement;

    public void SetStateElement(ElementType element) => stageElement = element;

    public void ApplyDeck(string mode, GetCharacterDeckInfoResponse reply)
    {
        Mode = mode;
        Fill(loadedDeck, reply);
    }

    /// <summary>Those that the player never saved stay empty, with their usual names.</summary>
    public void ApplyPreset(GetPresetListResponse reply)
    {
        presets.Clear();
        for (var id = 1; id <= PresetCount; id++)
            presets[id] = new() { PresetId = id, PresetName = "STARDECKSETTING_PRESET_DEFAULTNAME".UiLocalize(id) };
        foreach (var saved in reply.PresetList ?? [])
        {
            var preset = new StarDeckPresetData { PresetId = saved.PresetId, PresetName = saved.PresetName ?? "" };
            Fill(preset, saved);
            presets[saved.PresetId] = preset;
        }
    }

    public int GetPresetTotalCapacity() => PresetCount;

    public StarDeckPresetData? GetPresetData(int presetId) =>
        presets.TryGetValue(presetId, out var preset) ? UpdateStars(preset) : null;

    public StarDeckData GetDeck() => new([.. CurrentDeck.Deck], CurrentDeck.LeaderType);

    public IReadOnlyList<DeckListItem> CreateDeckCharacterList() =>
        [.. userCharacterMapper.GetCharacterList().Select(CreateItem)];

    public IReadOnlyList<DeckListItem> CreateDeckFriendList() => [];

    public UserDeckInfo GetUserDeckInfo() =>
        UserDeckInfo.FromUserCharacterData(
            [.. CurrentDeck.Deck.Select(static item => item?.CharacterData?.UserCharacter)],
            (int)CurrentDeck.LeaderType
        );

    // What the current deck's stars are worth on the stage.
    public int GetNote(StatType statType) => GetRawNote(statType);

    public int GetRawNote(StatType statType) => GetDeckCharacter(statType)?.GetNote(statType) ?? 0;

    public int GetNoteBonus(StatType statType) => 0;

    void Fill(StarDeckPresetData deck, GetCharacterDeckInfoResponse saved)
    {
        int[] stars =
        [
            saved.CharacterInvenId1,
            saved.CharacterInvenId2,
            saved.CharacterInvenId3,
            saved.CharacterInvenId4,
        ];
        for (var slot = 0; slot < stars.Length; slot++)
            deck.Deck[slot] = userCharacterMapper.GetCharacterDataByInvenId(stars[slot]) is { } star
                ? CreateItem(star)
                : null;
        deck.LeaderType = saved.LeaderCharacter.ToLeaderType();
        // The server keeps the leader's place, also when she is gone.
        if (deck.LeaderType != StatType.None && GetDeckCharacter(deck, deck.LeaderType) == null)
            deck.LeaderType = FindNextLeader(deck, deck.LeaderType);
    }

    /// <summary>
    /// Stars leave, also without a word to their decks: the place is empty then, and the next one leads.
    /// </summary>
    StarDeckPresetData UpdateStars(StarDeckPresetData deck)
    {
        for (var type = StatType.TapNote; type < StatType.MaxStatType; type++)
        {
            if (GetDeckCharacter(deck, type) is not { } item)
                continue;
            item.CharacterData = userCharacterMapper.GetCharacterDataByInvenId(item.InvenId);
            if (item.CharacterData == null)
                SetDeckCharacter(deck, type, null);
        }
        return deck;
    }

    DeckListItem CreateItem(CharacterData? star) =>
        new()
        {
            Guid = userMapper.Guid,
            CharacterData = star,
            DeckMapper = this,
        };
}
