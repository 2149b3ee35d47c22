using Orrik.Foundation;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>A star in a long list.</summary>
public sealed partial class ReuseCharacterSlot : SceneHostReuseSlot<ReuseCharacterSlotData, ReuseCharacterSlot>
{
    (DateTime Start, DateTime End)? training;
    bool hasNewMark = true;

    /// <summary>The list: the player's stars, those for a place of the deck, or all that she has ever met.</summary>
    public enum SlotType
    {
        WaitingRoom,
        DeckChange,
        CharacterCollection,
    }

    /// <summary>Nothing, the star's card, the way to have nobody, or a small figure with or without a star.</summary>
    public enum SlotState
    {
        None,
        Normal,
        Remove,
        DotNone,
        DotNormal,
    }

    public enum VisibleValueType
    {
        Performance,
        Level,
        Property,
        Name,
        Progress,
    }

    public SlotType Type { get; private init; }

    /// <summary>Some costumes make her notes better: then their value has another colour.</summary>
    public SKColor CostumeBuffColor { get; set; } = Theme.Stars.GoodInk;

    public static ReuseCharacterSlot CreateInstance(SlotType type) => new() { Type = type };

    public override void OnSetData(ReuseCharacterSlotData? data)
    {
        var state = data?.SlotState ?? SlotState.None;
        bool isUnmet = Type == SlotType.CharacterCollection && state is SlotState.None or SlotState.DotNone;
        training = null;
        card.Object.Active = state == SlotState.Normal;
        remove.Object.Active = state == SlotState.Remove;
        place.Object.Active = isUnmet || state is SlotState.DotNone or SlotState.DotNormal;
        figure.Object.Active = isUnmet || state == SlotState.DotNormal;
        figure.Color = isUnmet ? Outline : SKColors.White;
        if (data?.CharacterData is not { } star)
            return;
        if (figure.Object.Active)
            figure.ApplyDotImage(star);
        if (state == SlotState.Normal)
            Draw(data, star);
    }

    /// <summary>Whether she can be touched.</summary>
    public void ColliderEnable(bool enable) => touched.Touchable = enable;

    /// <summary>This cell never says again that somebody is new.</summary>
    public void RemoveNewMarkObject() => card.IsNew = hasNewMark = false;

    /// <summary>The next row of the list may be another star's: each drawing begins anew.</summary>
    void Draw(ReuseCharacterSlotData data, CharacterData star)
    {
        card.Show(star);
        (card.Line, card.LineColor) = data.VisibleValue switch
        {
            VisibleValueType.Performance => (
                $"{data.Performance?.Invoke() ?? 0:N0}",
                star.GetCostumeNoteBonus() >= 1 ? CostumeBuffColor : Theme.Ink
            ),
            VisibleValueType.Property => (
                StatMapperExtension.NameOf(star.CharacterBase?.Property ?? default),
                Theme.Ink
            ),
            VisibleValueType.Name => (star.CharacterBase?.Name ?? "", Theme.Ink),
            _ => (card.Line, Theme.Ink),
        };
        card.State = StateOf(data);
        card.IsNew = hasNewMark && Type == SlotType.WaitingRoom && data.TickerFunction?.Invoke() == true;
        card.IsCurrent = data.Selected;
        training = data.Training;
        card.Veil =
            training != null || data.TouringCheck ? CardVeil.Away
            : data.BlackOut ? CardVeil.Dim
            : CardVeil.None;
        CountDown();
    }

    /// <summary>A card has room for one mark. Who chooses for a deck wants to know first who is in it.</summary>
    StarState StateOf(ReuseCharacterSlotData data)
    {
        bool isInDeck = data.UsedStatType != StatType.MaxStatType;
        return data.Check ? StarState.Picked
            : data.OutCheck ? StarState.Leaving
            : isInDeck && Type == SlotType.DeckChange ? StarState.InDeck
            : data.Represent ? StarState.Main
            : data.Lock ? StarState.Locked
            : isInDeck ? StarState.InDeck
            : StarState.Plain;
    }

    protected override void LateFrame() => CountDown();

    void CountDown()
    {
        if (training is not { } lessons)
            return;
        double left = (lessons.End - ServerTimeHelper.GetTime()).TotalSeconds;
        card.ShowWait((float)left, (float)(1 - left / (lessons.End - lessons.Start).TotalSeconds));
        if (left < 1)
            training = null;
    }
}
