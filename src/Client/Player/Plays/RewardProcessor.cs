using Velmora.Data;

namespace Velmora;

/// <summary>
/// Adds the experience from a play to the account and the stars, and stores the changes for the result pages.
/// </summary>
public sealed class RewardProcessor(
    IUserCharacterMapper? userCharacterMapper,
    IReadOnlyList<DeckListItem?> deck,
    IUserStatusMapper userMapper
)
{
    public AddExpToUserResult ResChangedUserExp { get; private set; } = new(0, 0, 0, 0, 0, 0);

    /// <summary>
    /// The changes of the stars, for each slot of the deck. An entry is null if its star has gained nothing. The list
    /// is null if no stars were processed.
    /// </summary>
    public IReadOnlyList<AddExpToCharacterResult?>? ResChangedCharacterExp { get; private set; }

    public void ProcessStageReward(IDataRewardProcess reward)
    {
        ResChangedCharacterExp = [.. deck.Select(slot => AddExp(slot, reward.CharacterExpList))];
        AddUserExp(reward);
    }

    /// <summary>
    /// Processes a rank play. Stars gain no experience in it, but the result page needs their current level.
    /// </summary>
    public void ProcessRankStageReward(IMainQuestRewardProcess reward)
    {
        ResChangedCharacterExp =
        [
            .. deck.Select(slot => slot == null ? null : userCharacterMapper?.AddExpToCharacter(slot.InvenId, 0)),
        ];
        AddUserExp(reward);
    }

    public void ProcessGhostPVPStageReward(IMainQuestRewardProcess reward) => AddUserExp(reward);

    /// <summary>Adds experience to the account only, even if the reward contains some for stars.</summary>
    public void ProcessChannelStageReward(ChannelReward reward) => AddUserExp(reward);

    public void ProcessMainQuestReward(IMainQuestRewardProcess reward) => AddUserExp(reward);

    /// <summary>Processes a tour. Its stars need not be in the deck, so all of them are processed.</summary>
    public void ProcessAwakeTourReward(IDataRewardProcess reward)
    {
        ResChangedCharacterExp = [.. reward.CharacterExpList.Select(AddExp)];
        AddUserExp(reward);
    }

    /// <summary>
    /// Adds the experience that the star in a slot has gained. Returns null if she has gained nothing.
    /// </summary>
    AddExpToCharacterResult? AddExp(DeckListItem? slot, List<UserCharacterExp> gains)
    {
        var gain = slot == null ? null : gains.Find(entry => entry.InvenId == slot.InvenId);
        return gain == null ? null : AddExp(gain);
    }

    AddExpToCharacterResult? AddExp(UserCharacterExp gain) =>
        userCharacterMapper?.AddExpToCharacter(gain.InvenId, gain.Exp);

    void AddUserExp(IMainQuestRewardProcess reward) =>
        ResChangedUserExp = userMapper.AddExp(reward.Level, reward.UserExp, reward.LevelUp, reward.IncExp);
}
