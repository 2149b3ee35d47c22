using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Display of what the deck is expected to achieve, and of the cost of the play.
partial class StarDeckSettingSceneConfig
{
    /// <summary>Deck that will be played with: that of the player, unless a story has set another one.</summary>
    StarDeckData Deck => dummyDeckData ?? Decks.GetDeck();

    void ShowEstimate()
    {
        var deck = Deck;
        if (deck.IsEmpty)
            notice.Text = "DECK_EMPTY_NOTICE".UiLocalize();
        else
            notice.Text = deck.IsFull ? "DECK_FULL_NOTICE".UiLocalize() : "";
        estimate.UpdateUI(Key.StageMode, Decks, InitData.SelectedStageData);
    }

    void ShowTotals()
    {
        var deck = Deck;
        int bonus = DeckEstimate.GetTotalHpBonus(deck, Key.StageMode, Stage.HandicapType);
        hp.Text = $"{Player.User.HP:N0}";
        hpBonus.Text = bonus >= 1 ? $"(+{bonus:N0})" : "";
        var leader = deck.LeaderType == StatType.None ? null : deck[deck.LeaderIndex]?.CharacterData;
        skillName.ApplyLeaderSkillName(leader?.SkillData);
        skillDescription.ApplyLeaderSkillDesc(leader?.SkillData, leader?.GetSkillLevel() ?? 0, Key.StageMode);
        int ownPower = GetPower(
            UserDeckInfo.FromUserCharacterData(
                [.. deck.Select(static item => item?.CharacterData?.UserCharacter)],
                (int)deck.LeaderType
            )
        );
        power.AnimateTo(ownPower);
        opponent?.CompareWith(ownPower);
    }

    int GetPower(UserDeckInfo? deck) => Decks.GetDeckPower(deck, Stage.Song?.Element ?? ElementType.EL_NONE);

    void ShowCost()
    {
        costLabel.ApplyStaminaCost(InitData.SelectedStageData);
        cost.Object.Active = InitData.SelectedStageData.UserStage.RequiredTicketCount != 0;
    }
}
