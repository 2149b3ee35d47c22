using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Read-only view of a player's deck.</summary>
public class UserDeckFrame : SceneVL2Frame
{
    protected const float CardGap = 16;

    protected IReadOnlyList<UserDeckSlot> Slots { get; } =
    [.. Enumerable.Range(1, StarDeckPresetData.Slots).Select(static statType => new UserDeckSlot((StatType)statType))];

    /// <summary>
    /// Shows a deck. Slots with stars that the tables do not contain stay empty, because decks of other players are not
    /// validated.
    /// </summary>
    public virtual void InitializeDeck(IUserCharacterMapper stars, UserDeckInfo? deck)
    {
        if (deck == null)
        {
            Debug.LogError("There is no deck to show.");
            return;
        }
        var knownStars = new Dictionary<StatType, CharacterData>();
        foreach (var (index, star) in deck.CharacterInfoList.Take(StarDeckPresetData.Slots).Index())
            if (star != null && VL2Util.Tables.CharacterManager.GetCharacterBase(star.CharacterId) != null)
                knownStars[StatType.TapNote + index] = stars.GetUserCharacterData(star);
        var data = new UserDeckSlotData
        {
            CharacterDataDictionary = knownStars,
            LeaderType = deck.LeaderCharacter.ToLeaderType(),
        };
        foreach (var slot in Slots)
            slot.SetData(data);
    }

    protected override void Build() => Object.With(Row(CardGap, [.. Slots]));
}
