using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows the three tabs of the collection: stars, groups and stories.</summary>
public sealed partial class CharacterCollectionSceneConfig : SceneVL2Config
{
    VL2UserManager player = null!;

    VL2DataManager Tables => SceneVL2!.InitData!.Tables;

    public override void OnStart()
    {
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_Management, VL2MusicChannelType.OutgameBgm1);
        base.OnStart();
        player = SceneVL2!.InitData!.Player;
        player.QuestManager.CollectionRewardReceived += OnReceivedReward;
        stars.Show(GetAllStars());
        ShowGroups();
        ShowStories();
        new OutGameTutorialProcessor().StartOutGameTutorial(GameDefine.ENUM_SCENE_CHARACTER_COLLECTION);
    }

    public override void OnClose()
    {
        // The scene can close before it has started.
        player?.QuestManager.CollectionRewardReceived -= OnReceivedReward;
        base.OnClose();
    }

    /// <summary>Plays the story of a group, which no longer counts as new afterwards.</summary>
    public void PlayTeather(CharacterCollectionGroup group)
    {
        NewMaker.teather.SetIsNew(group.GroupId, false);
        stories.Update();
        ScenePopupTrack.Show<TheaterPlayer>(
            new TheaterPlayerParam { TheaterId = group.TheaterId, GroupName = group.LocalizedGroupName }
        );
    }

    /// <summary>Returns all stars that players can get, at the highest level of their default grade.</summary>
    List<ReuseCharacterSlotData> GetAllStars() =>
        [
            .. Tables
                .CharacterManager.GetReadOnlyUseCharacterBaseList()
                .Select(star => new ReuseCharacterSlotData
                {
                    CharacterData = player.CharacterManager.GetDummyCompletionCharacterData(star.Id, awaken: false),
                    VisibleValue = ReuseCharacterSlot.VisibleValueType.Name,
                    SlotState = player.CharacterCollectionManager.IsCollectedCharacter(star.Id)
                        ? ReuseCharacterSlot.SlotState.Normal
                        : ReuseCharacterSlot.SlotState.None,
                }),
        ];

    void ShowGroups()
    {
        foreach (int groupId in GetGroupIds())
            if (Tables.CharacterManager.GetCharacterCollectionGroup(groupId) == null)
                Debug.LogWarning(
                    $"The tables contain tasks for the group {groupId}, but not the group itself. It is not shown."
                );
        groups.Show(GetGroups().Select(group => new GroupItemData(group, player)));
    }

    /// <summary>Lists the groups whose own reward was claimed. Only their stories can be watched.</summary>
    void ShowStories() =>
        stories.Show(
            GetGroups()
                .Where(group => new GroupItemData(group, player).IsComplete)
                .Select(static group => new GroupStoryData(group))
        );

    /// <summary>Returns the groups that have tasks, in the order of the tasks.</summary>
    IEnumerable<CharacterCollectionGroup> GetGroups() =>
        GetGroupIds().Select(Tables.CharacterManager.GetCharacterCollectionGroup).OfType<CharacterCollectionGroup>();

    /// <summary>Returns the IDs of the groups that have tasks, even if the group itself is missing.</summary>
    IEnumerable<int> GetGroupIds() =>
        player.QuestManager.CreateCollectionGroupQuestDataList(0).Select(static mission => mission.GroupId).Distinct();

    void OnReceivedReward(int groupId)
    {
        groups.Update();
        ShowStories();
    }

    void OnClickStar(ReuseCharacterSlotData star) =>
        ScenePopupTrack.Show(StarDetailInfoPopup.CreatePopup(star.CharacterData!, StarDetailInfoPopup.Mode.Collection));

    void OnClickGroup(GroupItemData item) =>
        ScenePopupTrack.Show<CharacterCollectionGroupDetailPopup>(
            new CharacterCollectionGroupDetailPopupParam { Group = item.Group, PlayTeatherAction = PlayTeather }
        );
}
