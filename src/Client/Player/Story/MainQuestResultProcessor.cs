using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>What a quest of the story brought, for the popups that tell of it.</summary>
public sealed record MainQuestResultPopupSequenceData(
    AddExpToUserResult? AddExpToUserResult,
    IReadOnlyList<Reward> RewardList
);

/// <summary>Gives the account what a quest of the story brought.</summary>
public sealed class MainQuestResultProcessor(
    MainQuestResultResponse reply,
    IUserStatusMapper userStatusMapper,
    IUserUnlockMapper userUnlockMapper
)
{
    /// <summary>Null when the server didn't let the quest count.</summary>
    public AddExpToUserResult? Process()
    {
        if (!reply.Status)
            return null;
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

/// <summary>
/// Tells the player what a quest of the story brought: things, a new level, parts of the menu, songs.
/// </summary>
public sealed class MainQuestResultPopupSequenceProcessor(IMenuContentsMapper menuContentsMapper)
{
    static IWebUI UI => WebRequest2.UI;

    /// <summary>What has opened is told for so many seconds; 0 until the player closes it.</summary>
    public double CloseAfterSeconds { get; init; }

    public void ShowRewardPopup(MainQuestResultPopupSequenceData data)
    {
        ShowAssetReward(data.RewardList);
        if (data.AddExpToUserResult is { } exp && exp.NewLevel != exp.PrevLevel)
            ShowLevelUpPopup(exp.NewLevel);
        ShowMenuContentsUnlockPopup();
        ShowSongUnlockPopup();
    }

    /// <summary>All but songs, which have a popup of their own.</summary>
    public void ShowAssetReward(IEnumerable<Reward> rewards)
    {
        foreach (var reward in rewards.Where(static reward => reward.Type != RewardType.RT_SONG))
            UI.QueuePopup(
                nameof(NewCommonRewardPopup),
                new NewCommonRewardPopupParam
                {
                    RewardData = VL2Util.MakeRewardData(reward),
                    Type = NewCommonRewardPopup.PopupTextType.ToInventory,
                }
            );
    }

    public void ShowLevelUpPopup(int level) => UI.QueuePopup("LevelUpPopup", new LevelUpPopupParam { Level = level });

    public void ShowMenuContentsUnlockPopup()
    {
        foreach (var key in new UnlockMenuContentsNamesFlag().TakeMessages(menuContentsMapper))
            UI.QueueMessage(key, seconds: CloseAfterSeconds);
    }

    /// <summary>The songs that have opened since it was last told.</summary>
    public void ShowSongUnlockPopup() => ShowSongs(UnlockSongIdsTempState.Instance.TakeMessages());

    /// <summary>The songs among these rewards.</summary>
    public void ShowSongReward(IEnumerable<Reward> rewards) =>
        ShowSongs(
            rewards
                .Where(static reward => reward.Type == RewardType.RT_SONG)
                .Select(static reward => new SongUnlockPopupParam { SongId = reward.Id, GoalType = GoalType.GT_NONE })
        );

    void ShowSongs(IEnumerable<SongUnlockPopupParam> songs)
    {
        foreach (var song in songs)
        {
            Debug.Log($"SongUnlockPopup SongId : {song.SongId}");
            UI.QueuePopup("SongUnlockPopup", song, seconds: CloseAfterSeconds);
        }
    }
}

/// <summary>The account has a new level.</summary>
public sealed class LevelUpPopupParam : PopupParam
{
    public int Level { get; init; }
}
