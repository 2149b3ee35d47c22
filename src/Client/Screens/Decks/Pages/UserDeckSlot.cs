using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Data for the slots of another player's deck.</summary>
public sealed class UserDeckSlotData
{
    public int StageId { get; init; }

    /// <summary>
    /// Stage on which the deck was played, if it is known. Stars who have the element of its song get a bonus.
    /// </summary>
    public StageData? StageDate { get; init; }

    /// <summary>Score that the deck achieved on the stage.</summary>
    public int Score { get; init; }

    /// <summary>Stars by slot. Empty slots have no entry.</summary>
    public required IReadOnlyDictionary<StatType, CharacterData> CharacterDataDictionary { get; init; }
    public StatType LeaderType { get; init; }
}

/// <summary>Slot of another player's deck.</summary>
public sealed class UserDeckSlot : SceneHostSlot<UserDeckSlotData?, UserDeckSlot>
{
    readonly StatType statType;
    readonly DeckCard card;

    public UserDeckSlot(StatType statType)
    {
        this.statType = statType;
        card = new(statType.ToProperty(), small: true);
        Object.Add<Widget>().Sized(card.Width, card.Height).With(card);
        var trigger = Object.Add<Trigger>();
        trigger.Clicked.Add(OnClick);
        trigger.LongPressed.Add(OnLongPress);
    }

    public StatType GetStatType() => statType;

    public CharacterData? GetCharacterData() => GetData()?.CharacterDataDictionary.GetValueOrDefault(statType);

    public override void OnSetData(UserDeckSlotData? data)
    {
        var star = data?.CharacterDataDictionary.GetValueOrDefault(statType);
        bool hasElementOfSong = star != null && data!.StageDate?.StageBase.Song?.Element == star.GetElement();
        card.Show(star, hasElementOfSong ? star!.GetElementMatchNoteBonus() : 0);
        card.IsLeader = data?.LeaderType == statType;
    }
}
