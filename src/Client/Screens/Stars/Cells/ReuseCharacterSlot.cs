using Orrik.Foundation;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>A star in a long list.</summary>
public sealed partial class ReuseCharacterSlot : SceneHostReuseSlot<ReuseCharacterSlotData, ReuseCharacterSlot>
{
    (DateTime Start, DateTime End)? training;
    bool canShowNewMark = true;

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
    public SKColor CostumeBuffColor { get; set; } = Theme.Stars.GoodTextColor;

    public static ReuseCharacterSlot CreateInstance(SlotType type) => new() { Type = type };

    public override void OnSetData(ReuseCharacterSlotData? data)
    {
        var state = data?.SlotState ?? SlotState.None;
        bool isUnmet = Type == SlotType.CharacterCollection && state is SlotState.None or SlotState.DotNone;
        training = null;
        card.Object.Active = state == SlotState.Normal;
        remove.Object.Active = state == SlotState.Remove;
        figurePlate.Object.Active = isUnmet || state is SlotState.DotNone or SlotState.DotNormal;
        figure.Object.Active = isUnmet || state == SlotState.DotNormal;
        figure.Color = isUnmet ? silhouetteColor : SKColors.White;
        if (data?.CharacterData is not { } star)
            return;
        if (figure.Object.Active)
            figure.ApplyDotImage(star);
        if (state == SlotState.Normal)
            ShowCard(data, star);
    }

    /// <summary>Whether she can be touched.</summary>
    public void ColliderEnable(bool enable) => touchArea.IsTouchable = enable;

    /// <summary>This cell never says again that somebody is new.</summary>
    public void RemoveNewMarkObject() => card.IsNew = canShowNewMark = false;

    /// <summary>The next row of the list may be another star's: each drawing begins anew.</summary>
    void ShowCard(ReuseCharacterSlotData data, CharacterData star)
    {
        card.Show(star);
        (card.Caption, card.CaptionColor) = data.VisibleValue switch
        {
            VisibleValueType.Performance => (
                $"{data.Performance?.Invoke() ?? 0:N0}",
                star.GetCostumeNoteBonus() >= 1 ? CostumeBuffColor : Theme.TextColor
            ),
            VisibleValueType.Property => (
                StatMapperExtension.GetDisplayName(star.CharacterBase?.Property ?? default),
                Theme.TextColor
            ),
            VisibleValueType.Name => (star.CharacterBase?.Name ?? "", Theme.TextColor),
            _ => (card.Caption, Theme.TextColor),
        };
        card.State = GetState(data);
        card.IsNew = canShowNewMark && Type == SlotType.WaitingRoom && data.TickerFunction?.Invoke() == true;
        card.IsCurrent = data.Selected;
        training = data.Training;
        card.Overlay =
            training != null || data.TouringCheck ? CardOverlay.Away
            : data.BlackOut ? CardOverlay.Dim
            : CardOverlay.None;
        UpdateRemainingTime();
    }

    /// <summary>A card has room for one mark. Who chooses for a deck wants to know first who is in it.</summary>
    StarState GetState(ReuseCharacterSlotData data)
    {
        bool isInDeck = data.UsedStatType != StatType.MaxStatType;
        return data.Check ? StarState.Selected
            : data.OutCheck ? StarState.Leaving
            : isInDeck && Type == SlotType.DeckChange ? StarState.InDeck
            : data.Represent ? StarState.Main
            : data.Lock ? StarState.Locked
            : isInDeck ? StarState.InDeck
            : StarState.Normal;
    }

    protected override void LateFrame() => UpdateRemainingTime();

    void UpdateRemainingTime()
    {
        if (training is not { } lessons)
            return;
        double remainingSeconds = (lessons.End - ServerTimeHelper.GetTime()).TotalSeconds;
        card.ShowRemainingTime(
            (float)remainingSeconds,
            (float)(1 - remainingSeconds / (lessons.End - lessons.Start).TotalSeconds)
        );
        if (remainingSeconds < 1)
            training = null;
    }
}
