using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows the results of a completed quest in popups: rewards, a new level, unlocked parts of the menu, and songs.
/// </summary>
public sealed class MainQuestResultPopupSequenceProcessor(IMenuContentsMapper menuContentsMapper)
{
    static IWebUI UI => WebRequest2.UI;

    /// <summary>
    /// Seconds after which the popups about unlocked menus and songs close, or 0 if only the player closes them.
    /// </summary>
    public double CloseAfterSeconds { get; init; }

    public void ShowRewardPopup(MainQuestResultPopupSequenceData data)
    {
        ShowAssetReward(data.RewardList);
        if (data.AddExpToUserResult is { } exp && exp.NewLevel != exp.PrevLevel)
            ShowLevelUpPopup(exp.NewLevel);
        ShowMenuContentsUnlockPopup();
        ShowSongUnlockPopup();
    }

    /// <summary>Shows all rewards except songs, which have a popup of their own.</summary>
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
        foreach (string key in new UnlockMenuContentsNamesFlag().TakeMessages(menuContentsMapper))
            UI.QueueMessage(key, seconds: CloseAfterSeconds);
    }

    /// <summary>Shows all songs that were unlocked since the last call.</summary>
    public void ShowSongUnlockPopup() => ShowSongs(UnlockSongIdsTempState.Instance.TakeMessages());

    /// <summary>Shows the songs among the given rewards.</summary>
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

/// <summary>Parameter of the popup that shows the player's new level.</summary>
public sealed class LevelUpPopupParam : PopupParam
{
    public int Level { get; init; }
}
