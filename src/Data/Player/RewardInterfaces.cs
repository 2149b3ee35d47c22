namespace Velmora.Data;

/// <summary>How a finished quest or play has changed the level of the account.</summary>
public interface IMainQuestRewardProcess
{
    int UserExp { get; }
    bool LevelUp { get; }
    int Level { get; }

    /// <summary>The experience that was gained.</summary>
    int IncExp { get; }
}

/// <summary>How a finished play has changed the levels of the account and the stars.</summary>
public interface IDataRewardProcess : IMainQuestRewardProcess
{
    List<UserCharacterExp> CharacterExpList { get; }
}

/// <summary>The progress that a play has made in the missions of its song.</summary>
public interface IDataQuickMissionProcess
{
    /// <summary>Missions that have progressed, but are not complete yet.</summary>
    List<QuickMissionId> ProcessQuickMissionIds { get; }

    /// <summary>Missions that the play has completed.</summary>
    List<QuickMissionId> CompleteQuickMissionIds { get; }

    bool AllCompleteQuickMission { get; }
}

/// <summary>The player's rank in last week's rank play, and the reward for it.</summary>
public interface IRankRewardData
{
    /// <summary>Whether there is a reward that the player has not seen yet.</summary>
    bool Status { get; set; }
    List<Reward> RewardList { get; }
    int Ranking { get; }
    int Total { get; }
    int Tier { get; }
}
