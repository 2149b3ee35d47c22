/*
 * Provides two list rows about other players: one for friends and blocked players, one for friend
 * requests. Each row wraps a visual part, fills it in OnSetData, and forwards button presses to
 * optional callbacks, passing itself so that the receiver knows which row was used. The callbacks
 * are init properties, so they are looked up at the time of a press.
 */
using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Row about another player for short lists, with a button for the action that is possible at the moment.
/// </summary>
public sealed class FriendNode : SceneHostDynamicSlot<FriendData, FriendNode>
{
    readonly FriendRow row;
    readonly VL2ButtonDirection addButton;
    readonly VL2ButtonDirection removeButton;
    readonly VL2ButtonDirection unblockButton;
    readonly VL2ButtonDirection whisperButton;

    public FriendNode(float width)
    {
        // The lambda defers reading ActionAdd. Init properties are assigned after the constructor
        // has run, so passing the value here would capture null.
        addButton = CreateButton("FRIENDS_ADD", () => ActionAdd);
        removeButton = CreateButton("FRIENDS_CANCEL", () => ActionRemove);
        unblockButton = CreateButton("FRIENDS_UNBLOCK", () => ActionUnblock);
        whisperButton = CreateButton("CHAT_WHISPER", () => ActionWhisper);
        row = new FriendRow(width, isWide: false, addButton, removeButton, unblockButton, whisperButton);
        Object.With(row.OnClick(OnClick));
    }

    public Action<FriendNode>? ActionAdd { get; init; }
    public Action<FriendNode>? ActionRemove { get; init; }
    public Action<FriendNode>? ActionUnblock { get; init; }
    public Action<FriendNode>? ActionWhisper { get; init; }

    public override void OnSetData(FriendData friend)
    {
        int guid = friend.FriendInfo.Guid;
        bool isBlocked = friend.IsBlocked(guid);
        bool isWhisper = friend.OpenType == FriendsPopupType.FriendOnly;
        // At most one of the four buttons ends up visible. The FriendOnly type shows just the
        // whisper button, even for a blocked player; otherwise a block leaves just the unblock
        // button, and without one the status decides between add and remove.
        bool canChangeFriendship = !isBlocked && !isWhisper;
        var status = friend.GetFriendStatus(guid);
        row.Show(friend, isBlocked ? Theme.Missions.Done : Theme.Missions.Open);
        whisperButton.Object.Active = isWhisper;
        unblockButton.Object.Active = isBlocked && !isWhisper;
        addButton.Object.Active = canChangeFriendship && status == FriendStatus.Morununsai;
        removeButton.Object.Active = canChangeFriendship && status == FriendStatus.Friend;
        // An unavailable friend keeps a visible but disabled button.
        removeButton.SetEnabled(!friend.IsUnavailable);
    }

    /// <summary>
    /// Without a callback, a press does nothing.
    /// </summary>
    VL2ButtonDirection CreateButton(string key, Func<Action<FriendNode>?> action) =>
        Button(key.UiLocalize(), height: 64).OnClick(() => action()?.Invoke(this));
}

/// <summary>Row about a player who has sent or received a friend request, for short lists.</summary>
public sealed class RequestNode : SceneHostDynamicSlot<RequestData, RequestNode>
{
    readonly FriendRequestSlot slot;

    public RequestNode(float width)
    {
        // These lambdas drop the slot's own argument and pass this node instead, reading the
        // callbacks when pressed.
        slot = new(width)
        {
            ActionAllow = _ => ActionAllow?.Invoke(this),
            ActionDeny = _ => ActionDeny?.Invoke(this),
            ActionRequestCancel = _ => ActionRequestCancel?.Invoke(this),
        };
        slot.SetClickAction((_, _) => OnClick());
        Object.With(slot);
    }

    public Action<RequestNode>? ActionAllow { get; init; }
    public Action<RequestNode>? ActionDeny { get; init; }
    public Action<RequestNode>? ActionRequestCancel { get; init; }

    public override void OnSetData(RequestData player) => slot.UpdateData(player);
}
