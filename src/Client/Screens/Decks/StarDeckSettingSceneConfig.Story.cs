using Velmora.Data;

namespace Velmora;

// Stories can empty the deck, or put their own in its place.
partial class StarDeckSettingSceneConfig
{
    StarDeckData? dummyDeckData;

    public override IReadOnlyList<ScenarioCallerData> GetScenaroCallList() =>
        [
            new("DECK_CLEAR", () => RunOnce(() => SetAllSlots(static _ => null))),
            new(
                "DECK_SET",
                () =>
                    RunOnce(() =>
                    {
                        InitData.IsDeckSettingLocked = true;
                        dummyDeckData = Decks.CreateDummyDeck();
                        SetAllSlots(FindStoryStar);
                    })
            ),
        ];

    void SetAllSlots(Func<StatType, DeckListItem?> getStar)
    {
        for (var statType = StatType.TapNote; statType < StatType.MaxStatType; statType++)
            SetDeckEditSlot(statType, getStar(statType));
    }

    DeckListItem? FindStoryStar(StatType statType) =>
        dummyDeckData?.FirstOrDefault(item => item?.GetProperty() == (PropertyType)(statType - 1));

    static IEnumerator<object?> RunOnce(Action action)
    {
        action();
        yield break;
    }
}
