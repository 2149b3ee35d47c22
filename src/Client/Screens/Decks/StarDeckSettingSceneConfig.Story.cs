using Velmora.Data;

namespace Velmora;

// Stories can empty the deck, or put their own in its place.
partial class StarDeckSettingSceneConfig
{
    StarDeckData? dummyDeckData;

    public override IReadOnlyList<ScenarioCallerData> GetScenaroCallList() =>
        [
            new("DECK_CLEAR", () => Once(() => SetAll(static _ => null))),
            new(
                "DECK_SET",
                () =>
                    Once(() =>
                    {
                        InitData.IsDeckSettingLocked = true;
                        dummyDeckData = Decks.CreateDummyDeck();
                        SetAll(DummyFor);
                    })
            ),
        ];

    void SetAll(Func<StatType, DeckListItem?> star)
    {
        for (var place = StatType.TapNote; place < StatType.MaxStatType; place++)
            SetDeckEditSlot(place, star(place));
    }

    DeckListItem? DummyFor(StatType place) =>
        dummyDeckData?.FirstOrDefault(item => item?.GetProperty() == (PropertyType)(place - 1));

    static IEnumerator<object?> Once(Action step)
    {
        step();
        yield break;
    }
}
