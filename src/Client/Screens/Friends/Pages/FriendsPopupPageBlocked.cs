using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows the blocked players in the order in which they were blocked. The player can unblock them here.
/// </summary>
public sealed class FriendsPopupPageBlocked : FriendsPopupPageBase
{
    readonly VirtualList grid;
    readonly Column emptyLabel = EmptyListMessage("heart", "SOCIAL_EMPTY_BLOCK_LIST");

    public FriendsPopupPageBlocked()
    {
        grid = CreateList(CreateSlot);
        this.With(grid, emptyLabel);
    }

    public override void OnChangeBlockStatus(int fuid, bool isBlocked) => CreateBlockedUserList();

    protected override void OnOpen()
    {
        if (IsOn)
            CreateBlockedUserList();
    }

    protected override void OnPageOpen() => CreateBlockedUserList();

    /// <summary>Updates the list. It keeps its scroll position.</summary>
    void CreateBlockedUserList()
    {
        if (initData?.Player is not { } player)
            return;
        List<FriendData> blocked =
        [
            .. player.ChatManager.GetBlockList().Select(GetProfile).Select(popup.CreateFriendData),
        ];
        grid.Update(blocked);
        emptyLabel.Object.Active = blocked.Count == 0;
        RequestProfiles(blocked, () => grid.Update());

        FriendInfo GetProfile(ChatBlockEntry entry) =>
            player.SocialManager.GetCachedGameUserInfo(entry.Guid)
            ?? new() { Guid = entry.Guid, Nickname = entry.Nickname };
    }

    FriendSlot CreateSlot()
    {
        var slot = new FriendSlot(RowWidth)
        {
            ActionUnblock = slot => popup.OnClickUnblockFriend(slot.GetData()!.FriendInfo),
        };
        slot.SetClickAction((_, player) => popup.OnClickFriendSlot(player!));
        return slot;
    }
}
