using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>What a quest of the story brought, for the popups that tell of it.</summary>
public sealed record MainQuestResultPopupSequenceData(AddExpToUserResult? AddExpToUserResult, IReadOnlyList<Reward> RewardList);

/// <summary>Gives the account what a quest of the story brought.</summary>
public sealed class MainQuestResultProcessor(MainQuestResultResponse reply, IUserStatusMapper userStatusMapper, IUserUnlockMapper userUnlockMapper)
{
    /// <summary>Null when the server didn't let the quest count.</summary>
    public AddExpToUserResult? Process()
    {
        if (!reply.Status) return null;
        var result = userStatusMapper.AddExp(reply.Level, reply.UserExp, reply.LevelUp, reply.IncExp);
        foreach (var song in (reply.RewardList ?? []).Where(static reward => reward.Type == RewardType.RT_SONG))
        {
            UnlockSongIdsTempState.Instance.Add(song.Id, GoalType.GT_NONE);
            NewMaker.song.SetIsNew(song.Id, true);
        }
        userUnlockMapper.ProcessUnlock();
        return result;
    }
}
