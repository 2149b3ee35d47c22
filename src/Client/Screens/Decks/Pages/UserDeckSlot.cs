using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>What the four places of another player's deck show.</summary>
public sealed class UserDeckSlotData
{
    /// <summary>
    /// The stage on which it played, where that is known: stars of its song's element are better there.
    /// </summary>
    public int StageId { get; init; }
    public StageData? StageDate { get; init; }

    /// <summary>What it reached there.</summary>
    public int Score { get; init; }

    /// <summary>A place without a star has no entry.</summary>
    public required IReadOnlyDictionary<StatType, CharacterData> CharacterDataDictionary { get; init; }
    public StatType LeaderType { get; init; }
}

/// <summary>A place of another player's deck.</summary>
public sealed class UserDeckSlot : SceneHostSlot<UserDeckSlotData?, UserDeckSlot>
{
    readonly StatType statType;
    readonly DeckCard card;

    public UserDeckSlot(StatType statType)
    {
        this.statType = statType;
        card = new((PropertyType)(statType - 1), small: true);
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
