using Velmora.Data;

namespace Velmora;

/// <summary>
/// Stands between a screen and the player's things while the story teaches what the screen is for. What she does there
/// ends the quest, and costs nothing of her own.
/// </summary>
public abstract class MainQuestWrapperBase(MainQuestData quest, VL2UserManager player)
{
    protected MainQuestData Quest => quest;
    protected VL2UserManager Player => player;

    /// <summary>What the screen shows by itself. Everything else is shown when the script is over.</summary>
    protected abstract IReadOnlyList<RewardType> GetIncludeRewardTypeList();

    /// <param name="answered">
    /// Gets the reply and the result in it, also when the quest brings nothing: then the story just goes on.
    /// </param>
    /// <param name="failed">Nobody has answered: the lesson stays as it is, and can be tried again.</param>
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

    /// <summary>Each reward is shown once: by the screen, or by the story.</summary>
    void DistributeRewards(MainQuestResultResponse result)
    {
        var included = GetIncludeRewardTypeList();
        var rewards = (result.RewardList ?? []).ToLookup(reward => included.Contains(reward.Type));
        if (ScenarioPlayer.Inst?.IncludedRewardDataList is { } rewardsOfScreen)
        {
            rewardsOfScreen.Clear();
            rewardsOfScreen.AddRange(
                rewards[true]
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
        player.MainQuestManager.EnqueueResultPopupSequenceData(new(exp, [.. rewards[false]]));
    }
}
