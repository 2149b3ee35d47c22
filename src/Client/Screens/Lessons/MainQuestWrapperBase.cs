using Velmora.Data;

namespace Velmora;

/// <summary>
/// Base class of the data that a screen uses instead of the player's own while the story explains that screen. The
/// action that the lesson teaches completes the quest and costs the player nothing.
/// </summary>
public abstract class MainQuestWrapperBase(MainQuestData quest, VL2UserManager player)
{
    protected MainQuestData Quest => quest;
    protected VL2UserManager Player => player;

    /// <summary>
    /// Returns the types of rewards that the screen itself shows. The story shows all others after its script has
    /// ended.
    /// </summary>
    protected abstract IReadOnlyList<RewardType> GetIncludeRewardTypeList();

    /// <param name="answered">
    /// Called with the text of the reply and its result, even if the server didn't count the quest. The story continues
    /// in both cases.
    /// </param>
    /// <param name="failed">Called if the reply contains no result. The player can then try again.</param>
    protected void RequestMainQuestResult(Action<string, MainQuestResultResponse> answered, Action? failed) =>
        new WebRequest2()
            .mainQuestResult(quest.MainQuestBase.MainQuestID)
            .LoadingRequest(
                reply =>
                {
                    if (
                        WebResponseProcessor.FindResult<MainQuestResultResponse>(WebProtocol.mainQuestResult, reply)
                        is not { } result
                    )
                    {
                        failed?.Invoke();
                        return;
                    }
                    DistributeRewards(result);
                    answered(reply, result);
                },
                failed
            );

    /// <summary>
    /// Distributes the rewards, so that each one is shown exactly once: by the screen or by the story.
    /// </summary>
    void DistributeRewards(MainQuestResultResponse result)
    {
        var included = GetIncludeRewardTypeList();
        var rewards = result.RewardList;
        if (ScenarioPlayer.Inst?.IncludedRewardDataList is { } rewardsOfScreen)
        {
            rewardsOfScreen.Clear();
            rewardsOfScreen.AddRange(
                rewards
                    .Where(reward => included.Contains(reward.Type))
                    .Select(static reward => new RewardBaseList
                    {
                        RewardType = reward.Type,
                        Id = reward.Id,
                        Value = reward.Value,
                    })
            );
        }
        if (!result.Status)
            return;
        var exp = new MainQuestResultProcessor(result, player.User, player.UnlockManager).Process();
        var rewardsOfStory = rewards.Where(reward => !included.Contains(reward.Type));
        player.MainQuestManager.EnqueueResultPopupSequenceData(new(exp, [.. rewardsOfStory]));
    }
}
