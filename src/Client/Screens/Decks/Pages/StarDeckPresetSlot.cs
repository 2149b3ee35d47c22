using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A deck that was put aside: its name and stars, and the ways to save the current one here or to take this one.
/// </summary>
public sealed class StarDeckPresetSlot : SceneHostDynamicSlot<StarDeckPresetData, StarDeckPresetSlot>
{
    public const float RowHeight = 168;

    /// <summary>The server takes no longer names.</summary>
    const int NameLimit = 64;

    const float RowWidth = 1680;
    const float Padding = 28;
    const float NameWidth = 440;
    const float ButtonWidth = 196;
    const double TurnSeconds = 0.4;

    readonly Label number = Text("", Theme.Text.Title, Theme.SoftInk);
    readonly InputField presetName = Input(NameWidth, "", NameLimit);
    readonly StarDeckEditSlot[] places = Faces();
    readonly VL2ButtonDirection saveButton = Button("DECK_SAVE".UiLocalize(), width: ButtonWidth);
    readonly VL2ButtonDirection loadButton = Button("DECK_LOAD".UiLocalize(), Look.Go, ButtonWidth);
    readonly Action<StarDeckEditSlot, DeckListItem?> longPressAction;
    readonly ClipPlayer clips;
    Action? changeAction;

    public StarDeckPresetSlot(
        Action<StarDeckPresetSlot> save,
        Action<StarDeckPresetSlot> use,
        Action<StarDeckEditSlot, DeckListItem?> longPress
    )
    {
        longPressAction = longPress;
        var flash = new Shape(RowWidth, RowHeight, SKColors.White, Theme.Cards.Radius) { Alpha = 0, Added = true };
        var card = Row(
                0,
                Row(Theme.Gap, number, presetName),
                Row(Theme.Gap, [.. places]),
                Row(Theme.ListGap, saveButton.Then(() => save(this)), loadButton.Then(() => use(this)))
            )
            .Spread(RowWidth)
            .Sized(RowWidth, RowHeight)
            .Padded(Padding, 0)
            .On(new(0, 0, SKColors.White, Theme.Cards.Radius));
        Object.Add<Widget>().Sized(RowWidth, RowHeight).With(card, flash);
        clips = Object.Add<ClipPlayer>();
        clips.Add(
            new Clip("Turn", TurnSeconds)
                .Number(
                    share => card.Object.Scale = new(1, MathF.Abs(MathF.Cos(share * MathF.PI)), 1),
                    0,
                    1,
                    Ease.InOutSine
                )
                .Fade(flash, 0, 0.8f, Ease.ThereAndBack)
                .At(TurnSeconds / 2, Change)
        );
    }

    /// <summary>What stands in the field, saved or not.</summary>
    public string TypedName => presetName.Text;

    /// <summary>The four places of a deck in a list.</summary>
    public static StarDeckEditSlot[] Faces() =>
        [
            .. Enumerable
                .Range(1, StarDeckPresetData.Slots)
                .Select(static place => new StarDeckEditSlot((StatType)place, DeckSlotLook.Face)),
        ];

    public override void OnSetData(StarDeckPresetData preset)
    {
        number.Text = $"{preset.PresetId:D2}";
        presetName.Text = preset.PresetName;
        foreach (var (i, place) in places.Index())
        {
            place.SetData(preset.Deck[i], longPressAction: longPressAction);
            place.LeaderType = preset.LeaderType;
        }
        saveButton.SetEnabled(preset.saveButtonEnable);
        loadButton.SetEnabled(preset.Deck.Any(static item => item?.CharacterData != null));
    }

    /// <summary>
    /// Flashes and turns over; half-way the row changes. Until it is through, nothing can be pressed.
    /// </summary>
    public void PlayAnimation(Action change)
    {
        changeAction = change;
        var locked = InputLock.Take(this);
        clips.Play().Ended += _ =>
        {
            locked.Dispose();
            Change(); // cut short, it still has to change
        };
    }

    void Change()
    {
        var change = changeAction;
        changeAction = null;
        change?.Invoke();
    }
}
