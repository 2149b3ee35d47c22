using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Manages the player's decks: the current one, which belongs to a game mode, and the saved presets.</summary>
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

    public void Initialize(ICharacterMapper characterMapper, ISkillTypePowerMapper skillTypePowerMapper)
    {
        this.characterMapper = characterMapper;
        this.skillTypePowerMapper = skillTypePowerMapper;
    }

    public ElementType GetStageElement() => stageElement;

    public void SetStateElement(ElementType element) => stageElement = element;

    public void ApplyDeck(string mode, GetCharacterDeckInfoResponse reply)
    {
        Mode = mode;
        awayStars.Clear();
        Fill(loadedDeck, reply);
    }

    /// <summary>
    /// Replaces the presets. Those that the player has never saved are empty and have a default name.
    /// </summary>
    public void ApplyPreset(GetPresetListResponse reply)
    {
        presets.Clear();
        for (int id = 1; id <= PresetCount; id++)
            presets[id] = new() { PresetId = id, PresetName = "STARDECKSETTING_PRESET_DEFAULTNAME".UiLocalize(id) };
        foreach (var saved in reply.PresetList)
        {
            var preset = new StarDeckPresetData { PresetId = saved.PresetId, PresetName = saved.PresetName };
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

    // The stats of the current deck. They already include the bonus for the element of the stage.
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
        for (int slot = 0; slot < stars.Length; slot++)
        {
            var star = userCharacterMapper.GetCharacterDataByInvenId(stars[slot]);
            deck.Deck[slot] = star == null ? null : CreateItem(star);
        }
        deck.LeaderType = saved.LeaderCharacter.ToLeaderType();
        // The server does not change the leader's slot when the player loses the star in it.
        if (deck.LeaderType != StatType.None && GetDeckCharacter(deck, deck.LeaderType) == null)
            deck.LeaderType = FindNextLeader(deck, deck.LeaderType);
    }

    /// <summary>
    /// Updates the stars of a deck and returns it. If the player has lost a star, her slot is emptied and, if she was
    /// the leader, the next star takes over.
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
