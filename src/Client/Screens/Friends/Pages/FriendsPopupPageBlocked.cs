using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Whom the player doesn't want to hear, the first one first. Here she can lift a block.</summary>
public sealed class FriendsPopupPageBlocked : FriendsPopupPageBase
{
    readonly LongList grid;
    readonly Column emptyLabel = Nothing("heart", "SOCIAL_EMPTY_BLOCK_LIST");
    readonly HashSet<int> asked = [];

    public FriendsPopupPageBlocked() => this.With(grid = ListOf(CreateSlot), emptyLabel);

    public override void OnChangeBlockStatus(int fuid, bool isBlocked) => CreateBlockedUserList();

    protected override void OnOpen() => CreateBlockedUserList();

    protected override void OnPageOpen()
    {
        Debug.Log("FriendsPopupPageBlocked Page Open!");
        CreateBlockedUserList();
    }

    /// <summary>The list stays where it is.</summary>
    void CreateBlockedUserList()
    {
        var player = initData!.Player;
        List<FriendData> blocked = [.. player.ChatManager.GetBlockList().Select(entry =>
            popup.CreateFriendData(player.SocialManager.GetCachedGameUserInfo(entry.Guid) ?? new() { Guid = entry.Guid, Nickname = entry.Nickname }))];
        grid.Update(blocked);
        emptyLabel.Object.Active = blocked.Count == 0;
        AskWhoTheyAre([.. blocked.Where(static entry => entry.RepresentCharData == null).Select(static entry => entry.FriendInfo.Guid)]);
    }

    /// <summary>Their names are known, and sometimes no more than that. Each is asked for once.</summary>
    void AskWhoTheyAre(List<int> players)
    {
        players.RemoveAll(guid => !asked.Add(guid));
        if (players.Count == 0) return;
        WebRequest2 request = new();
        foreach (int guid in players) request.getGameUserInfo(guid);
        request.Request(_ => Show(), Show); // somebody may have gone

        void Show()
        {
            if (initData != null) CreateBlockedUserList();
        }
    }

    FriendSlot CreateSlot()
    {
        var slot = new FriendSlot(RowWidth) { ActionUnblock = slot => popup.OnClickUnblockFriend(slot.GetData()!.FriendInfo) };
        slot.SetClickAction((_, player) => popup.OnClickFriendSlot(player!));
        return slot;
    }
}
