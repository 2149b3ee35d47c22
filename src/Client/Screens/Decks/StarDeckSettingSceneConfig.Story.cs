using Velmora.Data;

namespace Velmora;

// Commands for stories, which can empty the deck or replace it with their own.
partial class StarDeckSettingSceneConfig
{
    StarDeckData? dummyDeckData;

    public override IReadOnlyList<ScenarioCallerData> GetScenaroCallList() =>
        [new("DECK_CLEAR", () => RunOnce(ClearDeck)), new("DECK_SET", () => RunOnce(SetStoryDeck))];

    void ClearDeck() => SetAllSlots(static _ => null);

    void SetStoryDeck()
    {
        InitData.IsDeckSettingLocked = true;
        dummyDeckData = Decks.CreateDummyDeck();
        SetAllSlots(FindStoryStar);
    }

    void SetAllSlots(Func<StatType, DeckListItem?> getStar)
    {
        for (var statType = StatType.TapNote; statType < StatType.MaxStatType; statType++)
            SetDeckEditSlot(statType, getStar(statType));
    }

    /// <summary>Returns the star that the story has set for a slot, or null if there is none.</summary>
    DeckListItem? FindStoryStar(StatType statType) =>
        dummyDeckData?.FirstOrDefault(item => item?.GetProperty() == statType.ToProperty());

    /// <summary>Creates a routine that runs an action and ends.</summary>
    static IEnumerator<object?> RunOnce(Action action)
    {
        action();
        yield break;
    }
}
