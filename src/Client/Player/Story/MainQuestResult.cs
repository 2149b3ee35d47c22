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

/// <summary>Tells the player what a quest of the story brought: things, a new level, parts of the menu, songs.</summary>
public sealed class MainQuestResultPopupSequenceProcessor(IMenuContentsMapper menuContentsMapper)
{
    static IFront Front => WebRequest2.Front;

    /// <summary>What has opened is told for so many seconds; 0 until the player closes it.</summary>
    public double CloseAfter { get; init; }

    public void ShowRewardPopup(MainQuestResultPopupSequenceData data)
    {
        foreach (var reward in data.RewardList.Where(static reward => reward.Type != RewardType.RT_SONG))
            Front.QueuePopup(nameof(NewCommonRewardPopup), new NewCommonRewardPopupParam { RewardData = VL2Util.MakeRewardData(reward), Type = NewCommonRewardPopup.PopupTextType.ToInventory });
        if (data.AddExpToUserResult is { } exp && exp.NewLevel != exp.PrevLevel) Front.QueuePopup("LevelUpPopup", new LevelUpPopupParam { Level = exp.NewLevel });
        ShowMenuContentsUnlockPopup();
        ShowSongUnlockPopup();
    }

    public void ShowMenuContentsUnlockPopup()
    {
        foreach (var key in new UnlockMenuContentsNamesFlag().TakeMessages(menuContentsMapper)) Front.QueueMessage(key, seconds: CloseAfter);
    }

    public void ShowSongUnlockPopup()
    {
        foreach (var song in UnlockSongIdsTempState.Instance.Take())
        {
            Debug.Log($"SongUnlockPopup SongId : {song.SongId}");
            Front.QueuePopup("SongUnlockPopup", song, seconds: CloseAfter);
        }
    }
}

/// <summary>The account has a new level.</summary>
public sealed class LevelUpPopupParam : PopupParam
{
    public int Level { get; init; }
}
