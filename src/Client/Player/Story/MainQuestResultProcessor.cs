using Velmora.Data;

namespace Velmora;

/// <summary>The results of a completed quest of the story, which are displayed in popups.</summary>
public sealed record MainQuestResultPopupSequenceData(
    AddExpToUserResult? AddExpToUserResult,
    IReadOnlyList<Reward> RewardList
);

/// <summary>Applies the results of a completed quest of the story to the account.</summary>
public sealed class MainQuestResultProcessor(
    MainQuestResultResponse reply,
    IUserStatusMapper userStatusMapper,
    IUserUnlockMapper userUnlockMapper
)
{
    /// <summary>Returns the change of the player's level, or null if the server has rejected the quest.</summary>
    public AddExpToUserResult? Process()
    {
        if (!reply.Status)
            return null;
        var result = userStatusMapper.AddExp(reply.Level, reply.UserExp, reply.LevelUp, reply.IncExp);
        foreach (var song in reply.RewardList.Where(static reward => reward.Type == RewardType.RT_SONG))
        {
            UnlockSongIdsTempState.Instance.Add(song.Id, GoalType.GT_NONE);
            NewMaker.song.SetIsNew(song.Id, true);
        }
        userUnlockMapper.ProcessUnlock();
        return result;
    }
}
