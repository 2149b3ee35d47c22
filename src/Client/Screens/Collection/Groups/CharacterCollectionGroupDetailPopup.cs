using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A group of stars: who they are, what is to be done with them, and what that brings. After the last task comes the
/// gift of the group itself, and its play.
/// </summary>
[LoadingBlockDefinition(typeof(CharacterCollectionGroupDetailPopupLoadingBlock))]
public sealed partial class CharacterCollectionGroupDetailPopup : DataPopup
{
    /// <summary>A gift is on its way.</summary>
    bool isClaiming;

    CharacterCollectionGroupDetailPopupParam Param => ((CharacterCollectionGroupDetailPopupInitData)InitData!).Param;
    CharacterCollectionGroup Group => Param.Group;
    GroupItemData Progress => new(Group, InitData!.Player);

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        ShowGroup();
        ClaimFinalReward(); // it may have been lost before
    }

    protected override void OnClose() { }

    void OnClickCharacter(NewCharacterBase star) =>
        NestedTrack.Show(
            StarDetailInfoPopup.CreatePopup(
                InitData!.Player.CharacterManager.GetDummyCharacterData(star.Id),
                StarDetailInfoPopup.Mode.NotMine
            )
        );

    /// <summary>Stars come by castings; all else is done in the star room.</summary>
    static void OpenTaskScreen(GroupTask task) =>
        WebRequest2.UI.OpenScene(
            task.Missions[0].GoalType == GoalType.GT_GET_CHARACTER
                ? GameDefine.ENUM_SCENE_STAR_CASTING
                : GameDefine.ENUM_SCENE_STARROOM
        );

    /// <summary>What the server has given is counted, not what was asked for.</summary>
    void Claim(GroupTask task, GroupQuestItem row)
    {
        if (isClaiming)
            return;
        isClaiming = true;
        new WebRequest2()
            .getCollectionGroupReward(Group.GroupId, task.Number)
            .LoadingRequest(
                _ =>
                {
                    isClaiming = false;
                    if (!IsAlive)
                        return;
                    ShowTasks();
                    row.PlayClaimed(() =>
                    {
                        if (!IsAlive)
                            return;
                        if (task.Reward is { } reward)
                            NestedTrack.Show(
                                NewCommonRewardPopup.Create(reward, NewCommonRewardPopup.PopupTextType.ToInventory)
                            );
                        ClaimFinalReward();
                    });
                },
                () => isClaiming = false
            );
    }

    void ClaimFinalReward()
    {
        if (isClaiming || !Progress.CanClaimFinalReward)
            return;
        isClaiming = true;
        var finalTask = Progress.FinalTask!;
        new WebRequest2()
            .getCollectionGroupReward(Group.GroupId, finalTask.Number)
            .LoadingRequest(
                _ =>
                {
                    isClaiming = false;
                    NewMaker.teather.SetIsNew(Group.GroupId, true);
                    if (!IsAlive)
                        return;
                    ShowTasks();
                    NestedTrack
                        .Show<CharacterCollectionGroupCompletePopup>(
                            new CharacterCollectionGroupCompletePopupParam
                            {
                                Group = Group,
                                RewardBase = finalTask.Reward,
                            }
                        )
                        .AfterClosed = (_, reason) =>
                    {
                        if (reason == CloseReasons.OK)
                            PlayTeather();
                    };
                },
                () => isClaiming = false
            );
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

    /// <summary>Plays what the group has made.</summary>
    public Action<CharacterCollectionGroup>? PlayTeatherAction { get; init; }
}

public sealed class CharacterCollectionGroupDetailPopupInitData
    : PopupInitData<CharacterCollectionGroupDetailPopupParam>;

public sealed class CharacterCollectionGroupDetailPopupLoadingBlock
    : PopupLoadingBlock<CharacterCollectionGroupDetailPopupParam, CharacterCollectionGroupDetailPopupInitData>;
