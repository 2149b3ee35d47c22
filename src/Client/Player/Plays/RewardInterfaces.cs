namespace Velmora;

/// <summary>What a finished quest or play did to the account.</summary>
public interface IMainQuestRewardProcess
{
    int UserExp { get; }
    bool LevelUp { get; }
    int Level { get; }
    int IncExp { get; }
}

/// <summary>The same with what the stars learned.</summary>
public interface IDataRewardProcess : IMainQuestRewardProcess
{
    List<UserCharacterExp>? CharacterExpList { get; }
}

/// <summary>Last week's place in rank play. The status falls once the reward was shown.</summary>
public interface IRankRewardData
{
    bool Status { get; set; }
    List<Reward>? RewardList { get; }
    int Ranking { get; }
    int Total { get; }
    int Tier { get; }
}
