using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Row of a saved deck with its name and stars, a button that replaces it with the current deck, and one that loads it.
/// </summary>
public sealed class StarDeckPresetSlot : SceneHostDynamicSlot<StarDeckPresetData, StarDeckPresetSlot>
{
    public const float RowHeight = 168;

    /// <summary>Maximum length of names that the server accepts.</summary>
    const int MaxNameLength = 64;

    const float RowWidth = 1680;
    const float Padding = 28;
    const float NameWidth = 440;
    const float ButtonWidth = 196;
    const double FlipSeconds = 0.4;

    readonly Label idLabel = Text("", Theme.FontSizes.Title, Theme.SecondaryTextColor);
    readonly InputField presetName = Input(NameWidth, "", MaxNameLength);
    readonly StarDeckEditSlot[] slots = CreateFaceSlots();
    readonly VL2ButtonDirection saveButton = Button("DECK_SAVE".UiLocalize(), width: ButtonWidth);
    readonly VL2ButtonDirection loadButton = Button("DECK_LOAD".UiLocalize(), ButtonStyles.Primary, ButtonWidth);
    readonly Action<StarDeckEditSlot, DeckListItem?> longPressAction;
    readonly AnimationPlayer clips;
    Action? changeAction;

    public StarDeckPresetSlot(
        Action<StarDeckPresetSlot> onSave,
        Action<StarDeckPresetSlot> onLoad,
        Action<StarDeckEditSlot, DeckListItem?> onLongPress
    )
    {
        longPressAction = onLongPress;
        var flash = new Shape(RowWidth, RowHeight, SKColors.White, Theme.Cards.Radius) { Alpha = 0, IsAdditive = true };
        var card = Row(
                0,
                Row(Theme.Gap, idLabel, presetName),
                Row(Theme.Gap, [.. slots]),
                Row(Theme.ListGap, saveButton.OnClick(() => onSave(this)), loadButton.OnClick(() => onLoad(this)))
            )
            .Spread(RowWidth)
            .Sized(RowWidth, RowHeight)
            .Padded(Padding, 0)
            .WithBackground(new(0, 0, SKColors.White, Theme.Cards.Radius));
        Object.Add<Widget>().Sized(RowWidth, RowHeight).With(card, flash);
        clips = Object.Add<AnimationPlayer>();
        clips.Add(
            new Clip("Turn", FlipSeconds)
                .Animate(
                    progress => card.Object.Scale = new(1, MathF.Abs(MathF.Cos(progress * MathF.PI)), 1),
                    0,
                    1,
                    Ease.InOutSine
                )
                .Fade(flash, 0, 0.8f, Ease.ThereAndBack)
                .At(FlipSeconds / 2, ApplyChange)
        );
    }

    /// <summary>Text of the name field, which may not be saved yet.</summary>
    public string TypedName => presetName.Text;

    /// <summary>Creates slots that show the faces of a deck.</summary>
    public static StarDeckEditSlot[] CreateFaceSlots() =>
        [
            .. Enumerable
                .Range(1, StarDeckPresetData.Slots)
                .Select(static statType => new StarDeckEditSlot((StatType)statType, DeckSlotStyle.Face)),
        ];

    public override void OnSetData(StarDeckPresetData preset)
    {
        idLabel.Text = $"{preset.PresetId:D2}";
        presetName.Text = preset.PresetName;
        foreach (var (i, slot) in slots.Index())
        {
            slot.SetData(preset.Deck[i], longPressAction: longPressAction);
            slot.LeaderType = preset.LeaderType;
        }
        saveButton.SetEnabled(preset.saveButtonEnable);
        loadButton.SetEnabled(preset.Deck.Any(static item => item?.CharacterData != null));
    }

    /// <summary>
    /// Flashes the row and flips it over. Half-way, the change is applied. Input is locked until the animation ends.
    /// </summary>
    public void PlayAnimation(Action change)
    {
        changeAction = change;
        var locked = InputLock.Acquire(this);
        clips.Play().Ended += _ =>
        {
            locked.Dispose();
            ApplyChange(); // Still pending if the animation was stopped early.
        };
    }

    void ApplyChange()
    {
        var change = changeAction;
        changeAction = null;
        change?.Invoke();
    }
}
