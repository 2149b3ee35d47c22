namespace Velmora;

public enum FriendsPageType { MyFriendList, MyRequestList, SearchAndRecommend, MyBlockedList, Max }
public enum FriendsPopupType { Full, FriendOnly, SelectFriendOnly }

/// <summary>On which page the friends open, and which pages there are.</summary>
public sealed class FriendsPopupParam : PopupParam
{
    public FriendsPageType InitTab { get; init; }
    public FriendsPopupType OpenType { get; init; }
}
