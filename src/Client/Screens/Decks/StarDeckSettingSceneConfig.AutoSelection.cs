namespace Velmora;

// The game chooses the stars.
partial class StarDeckSettingSceneConfig
{
    /// <summary>False, and no change, when nobody can be chosen.</summary>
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
