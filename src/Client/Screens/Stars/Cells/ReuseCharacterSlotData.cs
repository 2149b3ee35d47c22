using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Item of a star list: a star, and how the list shows her.</summary>
public sealed class ReuseCharacterSlotData : IReuseCellData
{
    StatType usedStatType = StatType.MaxStatType;

    public int Index { get; set; }
    public ReuseCharacterSlot.SlotState SlotState { get; set; }

    /// <summary>The value in the caption of the card.</summary>
    public ReuseCharacterSlot.VisibleValueType VisibleValue { get; set; }
    public CharacterData? CharacterData { get; set; }

    /// <summary>Provides the main star. If null, no star is shown as the main one.</summary>
    public IUserStatusMapper? UserStatusMapper { get; set; }

    /// <summary>Provides the deck. If null, no star is shown as part of it.</summary>
    public IDeckMapper? DeckMapper { get; set; }

    /// <summary>Whether the player has selected the star.</summary>
    public bool Check { get; set; }

    /// <summary>Whether the player has marked the star to be removed.</summary>
    public bool OutCheck { get; set; }

    /// <summary>Whether the card is dimmed because the star can't be selected.</summary>
    public bool BlackOut { get; set; }

    /// <summary>Whether the star currently occupies the slot that the player is filling.</summary>
    public bool Selected { get; set; }

    /// <summary>Whether the star is taking lessons.</summary>
    public bool ScheduleCheck { get; set; }

    /// <summary>Whether the star is on a tour.</summary>
    public bool TouringCheck { get; set; }

    /// <summary>Whether the card has the mark for stars that the player can improve now.</summary>
    public bool IsReady { get; set; }

    /// <summary>Calculates the performance of the star. Only called when her card is shown.</summary>
    public Func<int>? Performance { get; set; }

    /// <summary>Returns whether the card has the mark for new stars.</summary>
    public Func<bool>? TickerFunction { get; set; }

    public int InvenId => CharacterData?.UserCharacter.CharacterInvenId ?? 0;
    public bool Represent => CharacterData != null && UserStatusMapper?.Asset.RepresentiveCharacterInvenId == InvenId;
    public bool Lock => CharacterData?.UserCharacter.IsLocked == true;
    public bool IsMaxLevel => CharacterData?.IsMaxLevel() == true;

    /// <summary>
    /// The slot of the star in the deck, or <see cref="StatType.MaxStatType"/> if she is not in it. Once found, the
    /// slot is cached.
    /// </summary>
    public StatType UsedStatType
    {
        get
        {
            if (usedStatType != StatType.MaxStatType || CharacterData == null || DeckMapper?.GetDeck() is not { } deck)
                return usedStatType;
            for (int slot = 0; slot < deck.Count; slot++)
                if (deck[slot]?.InvenId == InvenId)
                    usedStatType = StatType.TapNote + slot;
            return usedStatType;
        }
    }

    /// <summary>Start and end of the star's lessons, or null if she has none or their dates are invalid.</summary>
    internal (DateTime Start, DateTime End)? Training
    {
        get
        {
            if (!ScheduleCheck || CharacterData?.UserCharacter is not { } star)
                return null;
            var start = star.StaffTrainingStartDate.TryParseDateTime();
            var end = star.GetTrainingEnd().TryParseDateTime();
            return start < end ? (start.Value, end.Value) : null;
        }
    }
}
