using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>A star in a list, with what the screen has to say of her.</summary>
public sealed class ReuseCharacterSlotData : IReuseCellData
{
    StatType usedStatType = StatType.MaxStatType;

    public int Index { get; set; }
    public ReuseCharacterSlot.SlotState SlotState { get; set; }

    /// <summary>What is written below her.</summary>
    public ReuseCharacterSlot.VisibleValueType VisibleValue { get; set; }
    public CharacterData? CharacterData { get; set; }

    /// <summary>Knows the main star; without it nobody is.</summary>
    public IUserStatusMapper? UserStatusMapper { get; set; }

    /// <summary>Knows who is in the deck; without it nobody is.</summary>
    public IDeckMapper? DeckMapper { get; set; }

    /// <summary>The player has picked her, or marked her to go.</summary>
    public bool Check { get; set; }
    public bool OutCheck { get; set; }

    /// <summary>She lies in the shade: she can't be chosen here.</summary>
    public bool BlackOut { get; set; }

    /// <summary>She has the place that is being filled.</summary>
    public bool Selected { get; set; }

    /// <summary>She takes lessons, or is on tour.</summary>
    public bool ScheduleCheck { get; set; }
    public bool TouringCheck { get; set; }

    /// <summary>Worked out when she is drawn.</summary>
    public Func<int>? Performance { get; set; }

    /// <summary>Whether there is news of her.</summary>
    public Func<bool>? TickerFunction { get; set; }

    public int InvenId => CharacterData?.UserCharacter.CharacterInvenId ?? 0;
    public bool Represent => CharacterData != null && UserStatusMapper?.Asset.RepresentiveCharacterInvenId == InvenId;
    public bool Lock => CharacterData?.UserCharacter.IsLocked == true;
    public bool IsMaxLevel => CharacterData?.IsMaxLevel() == true;

    /// <summary>Her place in the deck, <see cref="StatType.MaxStatType"/> for none. Once found it is kept.</summary>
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

    /// <summary>From when to when she takes lessons; null without dates that make sense.</summary>
    internal (DateTime Start, DateTime End)? Training =>
        ScheduleCheck
        && CharacterData?.UserCharacter is { } star
        && star.StaffTrainingStartDate.TryParseDateTime() is { } start
        && star.GetTrainingEnd().TryParseDateTime() is { } end
        && start < end
            ? (start, end)
            : null;
}
