using Orrik.Foundation;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Cell of a virtualized list of stars.</summary>
public sealed partial class ReuseCharacterSlot : SceneHostReuseSlot<ReuseCharacterSlotData, ReuseCharacterSlot>
{
    (DateTime Start, DateTime End)? training;
    bool canShowNewMark = true;

    /// <summary>The kind of list that contains the cell.</summary>
    public enum SlotType
    {
        /// <summary>The player's stars.</summary>
        WaitingRoom,

        /// <summary>Candidates for a slot of the deck.</summary>
        DeckChange,

        /// <summary>All stars, including those that the player has never met.</summary>
        CharacterCollection,
    }

    /// <summary>What the cell shows.</summary>
    public enum SlotState
    {
        /// <summary>
        /// An empty cell or, in the collection, the silhouette of a star that the player has never met.
        /// </summary>
        None,

        /// <summary>The card of the star.</summary>
        Normal,

        /// <summary>A field that removes the current star from her slot.</summary>
        Remove,

        /// <summary>
        /// An empty tile or, in the collection, the silhouette of a star that the player has never met.
        /// </summary>
        DotNone,

        /// <summary>A tile with a small figure of the star.</summary>
        DotNormal,
    }

    /// <summary>
    /// The value in the caption of a card. The level is shown for all types without a value of their own.
    /// </summary>
    public enum VisibleValueType
    {
        Performance,
        Level,
        Property,
        Name,
        Progress,
    }

    public SlotType Type { get; private init; }

    /// <summary>Text color of a note value that is increased by the costume.</summary>
    public SKColor CostumeBuffColor { get; set; } = Theme.Stars.GoodTextColor;

    /// <param name="scale">Size of the cell relative to that of a star card.</param>
    public static ReuseCharacterSlot CreateInstance(SlotType type, float scale = 1) => new(scale) { Type = type };

    public override void OnSetData(ReuseCharacterSlotData? data)
    {
        var state = data?.SlotState ?? SlotState.None;
        bool isUnmet = Type == SlotType.CharacterCollection && state is (SlotState.None or SlotState.DotNone);
        training = null;
        card.Object.Active = state == SlotState.Normal;
        remove.Object.Active = state == SlotState.Remove;
        figurePlate.Object.Active = isUnmet || state is SlotState.DotNone or SlotState.DotNormal;
        silhouette.Object.Active = isUnmet && state == SlotState.None;
        figure.Object.Active = state == SlotState.DotNormal || (isUnmet && state == SlotState.DotNone);
        figurePlate.Fill = isUnmet ? Theme.BadgeStyles.TrackColor : Theme.BoxColor;
        figure.Color = isUnmet ? silhouetteColor : SKColors.White;
        if (data?.CharacterData is not { } star)
            return;
        if (figure.Object.Active)
            figure.ApplyDotImage(star);
        if (silhouette.Object.Active)
            CharacterDataExtension.ApplyFullImage(silhouette, star);
        if (state == SlotState.Normal)
            ShowCard(data, star);
    }

    /// <summary>Sets whether the cell reacts to touches.</summary>
    public void ColliderEnable(bool enable) => touchArea.IsTouchable = enable;

    /// <summary>Permanently hides the mark for new stars in this cell.</summary>
    public void RemoveNewMarkObject()
    {
        canShowNewMark = false;
        card.IsNew = false;
    }

    /// <summary>
    /// Shows the card of a star. Sets all of its properties, because the cell may have shown another star before.
    /// </summary>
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
        card.IsReady = data.IsReady;
        card.IsCurrent = data.Selected;
        training = data.Training;
        if (training != null || data.TouringCheck)
            card.Overlay = CardOverlay.Away;
        else
            card.Overlay = data.BlackOut ? CardOverlay.Dim : CardOverlay.None;
        UpdateRemainingTime();
    }

    /// <summary>
    /// Returns the most important state of a star, because a card can show only one. When the player changes the deck,
    /// it is more important whether a star is in the deck than whether she is locked or the main star.
    /// </summary>
    StarState GetState(ReuseCharacterSlotData data)
    {
        bool isInDeck = data.UsedStatType != StatType.MaxStatType;
        if (data.Check)
            return StarState.Selected;
        if (data.OutCheck)
            return StarState.Leaving;
        if (isInDeck && Type == SlotType.DeckChange)
            return StarState.InDeck;
        if (data.Represent)
            return StarState.Main;
        if (data.Lock)
            return StarState.Locked;
        return isInDeck ? StarState.InDeck : StarState.Normal;
    }

    protected override void LateFrame() => UpdateRemainingTime();

    /// <summary>Updates the remaining time of the lessons.</summary>
    void UpdateRemainingTime()
    {
        if (training is not { } lessons)
            return;
        double remainingSeconds = (lessons.End - ServerTimeHelper.GetTime()).TotalSeconds;
        double totalSeconds = (lessons.End - lessons.Start).TotalSeconds;
        card.ShowRemainingTime((float)remainingSeconds, (float)(1 - remainingSeconds / totalSeconds));
        if (remainingSeconds < 1)
            training = null;
    }
}
