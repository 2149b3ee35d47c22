namespace Velmora;

/// <summary>
/// From where somebody's profile is opened: a list of players, a line of the chat, or a tour that looks for a friend.
/// </summary>
public enum ChatUserInfoPopupOpenType
{
    Friend,
    Chat,
    TourSelectFriend,
}

public sealed class FriendProfilePopupParam : PopupParam
{
    public int Guid { get; init; }
    public string Nickname { get; init; } = "";
    public int Level { get; init; }
    public CharacterData? RepresentiveCharacterData { get; init; }

    /// <summary>0 for none.</summary>
    public int RegionId { get; init; }

    /// <summary>She isn't away on a tour: the friendship can end, and a tour can take her along.</summary>
    public bool Deletable { get; init; } = true;
    public ChatUserInfoPopupOpenType OpenType { get; init; }

    /// <summary>What she wrote there, in case it shall be reported.</summary>
    public string ChatMessage { get; init; } = "";

    // Who hears of what is done.
    public Action<int, bool>? BlockedAction { get; init; }
    public Action<int>? AddAction { get; init; }
    public Action<int>? SelectFriendAction { get; init; }

    public DateTime LastLoginTime { get; init; }

    /// <summary>Null lets the profile ask the chat.</summary>
    public bool? IsOnline { get; init; }
}

public sealed class FriendProfilePopupInitData : PopupInitData
{
    public required FriendProfilePopupParam Param { get; init; }
    public ChatUserInfoPopupOpenType OpenType { get; init; }
}

/// <summary>Only a friend can come along, and only words can be reported.</summary>
public sealed class FriendProfilePopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param)
    {
        var profile = (FriendProfilePopupParam)param!;
        bool isPossible = profile.OpenType switch
        {
            ChatUserInfoPopupOpenType.Chat => profile.ChatMessage != "",
            ChatUserInfoPopupOpenType.TourSelectFriend => userDataManager.SocialManager.IsMyFriend(profile.Guid),
            _ => true,
        };
        return new FriendProfilePopupInitData
        {
            Param = profile,
            OpenType = isPossible ? profile.OpenType : ChatUserInfoPopupOpenType.Friend,
        };
    }
}
