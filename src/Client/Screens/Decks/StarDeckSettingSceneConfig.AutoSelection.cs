namespace Velmora;

// Automatic selection of the stars.
partial class StarDeckSettingSceneConfig
{
    /// <summary>
    /// Fills the deck with the best available stars and selects the leader. Returns false if a story has set the deck
    /// or no star is available. The deck then stays as it is.
    /// </summary>
    public bool AutoSet()
    {
        if (InitData.IsDeckSettingLocked)
            return false;
        var deck = DeckDeployment.SelectStars([.. InitData.CharacterList.Where(IsAvailable)]);
        if (deck.All(static item => item == null))
        {
            ScenePopupTrack.Show(NewCommonPopup.CreateOneEx("NO_AVAILABLE_STAR_FOR_START_GAME"));
            return false;
        }
        foreach (var slot in slots)
            SetDeckEditSlot(slot.GetStatType(), deck[slot.GetStatType().GetSlotIndex()!.Value]);
        Decks.SetLeader(DeckDeployment.SelectLeader(deck, InitData.PlayType));
        OnSetLeader();
        return true;
    }

    bool IsAvailable(DeckListItem item) =>
        item.CanSetDeck()
        && !item.CharacterData!.IsScheduled()
        && !Player.TourManager.IsFilteredCharacterInvenId(item.InvenId);
}
