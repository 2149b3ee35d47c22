using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows a group of stars with its tasks and rewards. After all rewards were claimed, the player receives the reward of
/// the group itself and can watch the group's story.
/// </summary>
[LoadingBlockDefinition(typeof(CharacterCollectionGroupDetailPopupLoadingBlock))]
public sealed partial class CharacterCollectionGroupDetailPopup : DataPopup
{
    /// <summary>Whether a reward is being requested.</summary>
    bool isClaiming;

    CharacterCollectionGroupDetailPopupParam Param => ((CharacterCollectionGroupDetailPopupInitData)InitData!).Param;
    CharacterCollectionGroup Group => Param.Group;
    GroupItemData Progress => new(Group, InitData!.Player);

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        ShowGroup();
        ClaimFinalReward(); // The request may have failed when the popup was open before.
    }

    protected override void OnClose() { }

    void OnClickCharacter(NewCharacterBase star) =>
        NestedTrack.Show(
            StarDetailInfoPopup.CreatePopup(
                InitData!.Player.CharacterManager.GetDummyCharacterData(star.Id),
                StarDetailInfoPopup.Mode.NotMine
            )
        );

    /// <summary>
    /// Opens the screen for a task: new stars come from castings, everything else is done in the star room.
    /// </summary>
    static void OpenTaskScreen(GroupTask task) =>
        WebRequest2.UI.OpenScene(
            task.Missions[0].GoalType == GoalType.GT_GET_CHARACTER
                ? GameDefine.ENUM_SCENE_STAR_CASTING
                : GameDefine.ENUM_SCENE_STARROOM
        );

    /// <summary>Requests the reward of a task and shows it.</summary>
    void Claim(GroupTask task, GroupQuestItem row)
    {
        if (isClaiming)
            return;
        isClaiming = true;
        new WebRequest2()
            .getCollectionGroupReward(Group.GroupId, task.Number)
            .LoadingRequest(_ => OnClaimed(task, row), () => isClaiming = false);
    }

    void OnClaimed(GroupTask task, GroupQuestItem row)
    {
        isClaiming = false;
        if (!IsAlive)
            return;
        ShowTasks();
        row.PlayClaimed(() =>
        {
            if (IsAlive)
                ShowReward(task);
        });
    }

    void ShowReward(GroupTask task)
    {
        if (task.Reward is { } reward)
            NestedTrack.Show(NewCommonRewardPopup.Create(reward, NewCommonRewardPopup.PopupTextType.ToInventory));
        ClaimFinalReward();
    }

    /// <summary>
    /// Requests the reward of the group itself if the player can claim it, and then offers to watch the group's story.
    /// </summary>
    void ClaimFinalReward()
    {
        if (isClaiming || !Progress.CanClaimFinalReward)
            return;
        isClaiming = true;
        var finalTask = Progress.FinalTask!;
        new WebRequest2()
            .getCollectionGroupReward(Group.GroupId, finalTask.Number)
            .LoadingRequest(_ => OnFinalRewardClaimed(finalTask), () => isClaiming = false);
    }

    void OnFinalRewardClaimed(GroupTask finalTask)
    {
        isClaiming = false;
        NewMaker.teather.SetIsNew(Group.GroupId, true);
        if (!IsAlive)
            return;
        ShowTasks();
        var popup = NestedTrack.Show<CharacterCollectionGroupCompletePopup>(
            new CharacterCollectionGroupCompletePopupParam { Group = Group, RewardBase = finalTask.Reward }
        );
        popup.AfterClosed = (_, reason) =>
        {
            if (reason == CloseReasons.OK)
                PlayTeather();
        };
    }

    void PlayTeather()
    {
        Close();
        Param.PlayTeatherAction?.Invoke(Group);
    }
}

public sealed class CharacterCollectionGroupDetailPopupParam : PopupParam
{
    public required CharacterCollectionGroup Group { get; init; }

    /// <summary>Called to play the group's story.</summary>
    public Action<CharacterCollectionGroup>? PlayTeatherAction { get; init; }
}

public sealed class CharacterCollectionGroupDetailPopupInitData
    : PopupInitData<CharacterCollectionGroupDetailPopupParam>;

public sealed class CharacterCollectionGroupDetailPopupLoadingBlock
    : PopupLoadingBlock<CharacterCollectionGroupDetailPopupParam, CharacterCollectionGroupDetailPopupInitData>;
