namespace Velmora;

/// <summary>Lets the game play a stage several times in a row, and gathers what that earns.</summary>
public sealed class AutoPlayOption
{
    public enum eAutoLoopState
    {
        NONE,
        SETTED,
        STOP,
    }

    /// <summary>When to stop early: with all stars at their last level, or with the first one.</summary>
    public enum AutoLoopExitOpt
    {
        MAXLEVEL_NONE,
        MAXLEVEL_ALLSTAR,
        MAXLEVEL_ONESTAR,
    }

    public List<RewardData> AccumulatedRewardList { get; set; } = [];

    /// <summary>How many stars of the deck were at their last level when it began.</summary>
    public int MaxLvSettedCharCount { get; set; }

    public int CurrentPlayCount { get; set; }
    public int SettedLoopCount { get; set; }
    public eAutoLoopState AutoLoopState { get; set; }
    public AutoLoopExitOpt OptStarMaxLevel { get; set; }

    public void CopyData(AutoPlayOption other)
    {
        (MaxLvSettedCharCount, CurrentPlayCount, SettedLoopCount) = (
            other.MaxLvSettedCharCount,
            other.CurrentPlayCount,
            other.SettedLoopCount
        );
        (OptStarMaxLevel, AutoLoopState) = (other.OptStarMaxLevel, other.AutoLoopState);
        AccumulatedRewardList = [.. other.AccumulatedRewardList];
    }

    public AutoPlayOption Clone()
    {
        var copy = new AutoPlayOption();
        copy.CopyData(this);
        return copy;
    }

    /// <summary>Rewards of the same kind become one.</summary>
    public void AddReward(IEnumerable<RewardData> rewards)
    {
        foreach (var reward in rewards)
        {
            if (
                AccumulatedRewardList.Find(other =>
                    (other.RewardType, other.RewardId) == (reward.RewardType, reward.RewardId)
                ) is
                { } existing
            )
                existing.RewardValue += reward.RewardValue;
            else
                AccumulatedRewardList.Add(reward);
        }
    }

    public void RewardClear() => AccumulatedRewardList.Clear();

    public void InCreasePlayCount() => CurrentPlayCount = Math.Min(CurrentPlayCount + 1, SettedLoopCount);

    /// <summary>Both or neither is no condition.</summary>
    public void SetMAXLevelOpt(bool allStar, bool oneStar) =>
        OptStarMaxLevel =
            allStar == oneStar ? AutoLoopExitOpt.MAXLEVEL_NONE
            : allStar ? AutoLoopExitOpt.MAXLEVEL_ALLSTAR
            : AutoLoopExitOpt.MAXLEVEL_ONESTAR;
}
