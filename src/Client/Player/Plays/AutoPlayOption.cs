namespace Velmora;

/// <summary>
/// Settings and progress of an auto-play loop, in which the game plays the same stage several times in a row.
/// </summary>
public sealed class AutoPlayOption
{
    /// <summary>Whether the loop is not used, running, or has ended.</summary>
    public enum eAutoLoopState
    {
        NONE,
        SETTED,
        STOP,
    }

    /// <summary>
    /// Condition that ends the loop early: all stars of the deck have reached their highest level, or one of them has.
    /// </summary>
    public enum AutoLoopExitOpt
    {
        MAXLEVEL_NONE,
        MAXLEVEL_ALLSTAR,
        MAXLEVEL_ONESTAR,
    }

    /// <summary>All rewards since the loop started.</summary>
    public List<RewardData> AccumulatedRewardList { get; set; } = [];

    /// <summary>Number of stars in the deck that were at their highest level when the loop was set up.</summary>
    public int MaxLvSettedCharCount { get; set; }

    public int CurrentPlayCount { get; set; }

    /// <summary>Number of plays after which the loop ends.</summary>
    public int SettedLoopCount { get; set; }
    public eAutoLoopState AutoLoopState { get; set; }
    public AutoLoopExitOpt OptStarMaxLevel { get; set; }

    public void CopyData(AutoPlayOption other)
    {
        MaxLvSettedCharCount = other.MaxLvSettedCharCount;
        CurrentPlayCount = other.CurrentPlayCount;
        SettedLoopCount = other.SettedLoopCount;
        OptStarMaxLevel = other.OptStarMaxLevel;
        AutoLoopState = other.AutoLoopState;
        AccumulatedRewardList = [.. other.AccumulatedRewardList];
    }

    public AutoPlayOption Clone()
    {
        var copy = new AutoPlayOption();
        copy.CopyData(this);
        return copy;
    }

    /// <summary>Adds the rewards of a play. Rewards with the same type and ID are combined.</summary>
    public void AddReward(IEnumerable<RewardData> rewards)
    {
        foreach (var reward in rewards)
        {
            var existing = AccumulatedRewardList.Find(other =>
                other.RewardType == reward.RewardType && other.RewardId == reward.RewardId
            );
            if (existing == null)
                AccumulatedRewardList.Add(reward);
            else
                existing.RewardValue += reward.RewardValue;
        }
    }

    public void RewardClear() => AccumulatedRewardList.Clear();

    public void InCreasePlayCount() => CurrentPlayCount = Math.Min(CurrentPlayCount + 1, SettedLoopCount);

    /// <summary>Sets the condition that ends the loop early. There is none if both flags are equal.</summary>
    public void SetMAXLevelOpt(bool allStar, bool oneStar) =>
        OptStarMaxLevel = (allStar, oneStar) switch
        {
            (true, false) => AutoLoopExitOpt.MAXLEVEL_ALLSTAR,
            (false, true) => AutoLoopExitOpt.MAXLEVEL_ONESTAR,
            _ => AutoLoopExitOpt.MAXLEVEL_NONE,
        };
}
