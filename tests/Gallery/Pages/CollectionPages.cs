/*
 * Shows the star collection on its three tabs, and two popups about a group of stars.
 * CollectionPage changes the player's data and then starts the scene, while its subclasses only
 * choose another tab. The popup pages share GetGroup, which looks up a group in the table data.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>The collection of all stars. The player has not met two of them yet.</summary>
class CollectionPage() : ScenePage(GameDefine.ENUM_SCENE_CHARACTER_COLLECTION)
{
    /// <summary>Index of the selected tab.</summary>
    protected virtual int TabIndex => 0;

    protected override void Started()
    {
        var player = VL2Util.userDataManager!;
        // The data must be changed before base.Started, so that the scene starts with two stars
        // missing and the rewards of four tasks received.
        player.CharacterCollectionManager.CollectionList.RemoveAll(static star => star.CharacterId is 1 or 146);
        foreach (int task in (int[])[1, 2, 3, 4])
            player.QuestManager.SetReceivedCollectionGroupQuestReward(2, task);
        NewMaker.teather.SetIsNew(2, true);
        base.Started();
    }

    protected override void Frame()
    {
        base.Frame();
        // The tab bar may not exist in the first frames, so this tries again each frame until it
        // is found. Tab 0 needs no selection.
        if (TabIndex > 0 && SceneObject.Root.FindInChildren<TabBar>() is { } tabs && tabs.SelectedIndex != TabIndex)
            tabs.SelectedIndex = TabIndex;
    }
}

sealed class CollectionGroupsPage : CollectionPage
{
    protected override int TabIndex => 1;
}

sealed class CollectionStoriesPage : CollectionPage
{
    protected override int TabIndex => 2;
}

/// <summary>A group of stars with a reward to claim.</summary>
sealed class CollectionGroupPage()
    : PopupPage(static () =>
    {
        var popup = Popup.CreatePopup<CharacterCollectionGroupDetailPopup>();
        popup.Initialize(new CharacterCollectionGroupDetailPopupParam { Group = GetGroup(1) });
        return popup;
    })
{
    // The id must exist in the table, as the result is taken to be non-null.
    internal static CharacterCollectionGroup GetGroup(int id) =>
        VL2Util.tableDataManager!.CharacterManager.GetCharacterCollectionGroup(id)!;
}

/// <summary>The reward for a complete group.</summary>
sealed class CompleteGroupPage()
    : PopupPage(
        nameof(CharacterCollectionGroupCompletePopup),
        static () =>
            new CharacterCollectionGroupCompletePopupParam
            {
                Group = CollectionGroupPage.GetGroup(1),
                RewardBase = new() { RewardType = RewardType.RT_PRISMPOINT, RewardValue = 100 },
            }
    );
