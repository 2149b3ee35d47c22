namespace Velmora;

/// <summary>
/// Gives the exp of a play to the account and to the stars, and keeps what that changed for the pages of results.
/// </summary>
public sealed class RewardProcessor(
    IUserCharacterMapper? userCharacterMapper,
    IReadOnlyList<DeckListItem?> deck,
    IUserStatusMapper userMapper
)
{
    public AddExpToUserResult ResChangedUserExp { get; private set; } = new(0, 0, 0, 0, 0, 0);

    /// <summary>
    /// By slot of the deck; null where nobody learned anything. Null as a whole until stars had their turn.
    /// </summary>
    public IReadOnlyList<AddExpToCharacterResult?>? ResChangedCharacterExp { get; private set; }

    public void ProcessStageReward(IDataRewardProcess reward)
    {
        ResChangedCharacterExp =
        [
            .. deck.Select(slot =>
                slot != null && reward.CharacterExpList?.Find(entry => entry.InvenId == slot.InvenId) is { } entry
                    ? AddExp(entry)
                    : null
            ),
        ];
        AddUserExp(reward);
    }

    /// <summary>Stars learn nothing in rank play, but the page shows where they stand.</summary>
    public void ProcessRankStageReward(IMainQuestRewardProcess reward)
    {
        ResChangedCharacterExp =
        [
            .. deck.Select(slot => slot == null ? null : userCharacterMapper?.AddExpToCharacter(slot.InvenId, 0)),
        ];
        AddUserExp(reward);
    }

    public void ProcessGhostPVPStageReward(IMainQuestRewardProcess reward) => AddUserExp(reward);

    /// <summary>Its stars learn nothing, even if the reward says so.</summary>
    public void ProcessChannelStageReward(ChannelReward reward) => AddUserExp(reward);

    public void ProcessMainQuestReward(IMainQuestRewardProcess reward) => AddUserExp(reward);

    /// <summary>Those who went on tour need not be in the deck.</summary>
    public void ProcessAwakeTourReward(IDataRewardProcess reward)
    {
        ResChangedCharacterExp = [.. (reward.CharacterExpList ?? []).Select(AddExp)];
        AddUserExp(reward);
    }

    AddExpToCharacterResult? AddExp(UserCharacterExp entry) =>
        userCharacterMapper?.AddExpToCharacter(entry.InvenId, entry.Exp);

    void AddUserExp(IMainQuestRewardProcess reward) =>
        ResChangedUserExp = userMapper.AddExp(reward.Level, reward.UserExp, reward.LevelUp, reward.IncExp);
}
