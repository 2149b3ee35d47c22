using Velmora.Data;

namespace Velmora;

/// <summary>Stands between a screen and the player's things while the story teaches what the screen is for. What she does there ends the quest, and costs nothing of her own.</summary>
public abstract class MainQuestWrapperBase(MainQuestData quest, IUserMainQuestMapper mainQuestMapper, IUserStatusMapper userStatusMapper, IUserUnlockMapper unlockUserMapper)
{
    /// <summary>What the screen shows by itself. Everything else is shown when the script is over.</summary>
    protected abstract IReadOnlyList<RewardType> GetIncludeRewardTypeList();

    /// <param name="callback">Gets the reply and the result in it: an empty text and null if there was none.</param>
    protected void RequestMainQuestResult(Action<string, MainQuestResultResponse?> callback) =>
        new WebRequest2().mainQuestResult(quest.MainQuestBase.MainQuestID).LoadingRequest(reply =>
        {
            var result = WebResponseProcessor.FindResult<MainQuestResultResponse>(WebProtocol.mainQuestResult, reply);
            if (result != null) Share(result);
            callback(result == null ? "" : reply, result);
        }, () => callback("", null));

    /// <summary>A quest that is played again brings nothing, so nothing is shown.</summary>
    void Share(MainQuestResultResponse result)
    {
        var (rewards, included) = (result.RewardList ?? [], GetIncludeRewardTypeList());
        if (ScenarioPlayer.Inst?.IncludedRewardDataList is { } shown)
        {
            shown.Clear();
            shown.AddRange(quest.MainQuestBase.Rewards.Where(reward => included.Contains(reward.RewardType) && rewards.Any(granted => granted.Type == reward.RewardType)));
        }
        if (!result.Status) return;
        var exp = new MainQuestResultProcessor(result, userStatusMapper, unlockUserMapper).Process();
        mainQuestMapper.EnqueueResultPopupSequenceData(new(exp, [.. rewards.Where(reward => !included.Contains(reward.Type))]));
    }
}
