namespace Velmora;

/// <summary>
/// Where a player's profile was opened: in a list of players, from a line of the chat, or to select a friend for a
/// tour. The available buttons depend on it.
/// </summary>
public enum ChatUserInfoPopupOpenType
{
    Friend,
    Chat,
    TourSelectFriend,
}

/// <summary>The player whose profile is shown, and callbacks for what happens there.</summary>
public sealed class FriendProfilePopupParam : PopupParam
{
    public int Guid { get; init; }
    public string Nickname { get; init; } = "";
    public int Level { get; init; }
    public CharacterData? RepresentiveCharacterData { get; init; }

    /// <summary>ID of the player's region, or 0 if there is none.</summary>
    public int RegionId { get; init; }

    /// <summary>
    /// Whether the player can select the friend for a tour or end the friendship. Both are impossible while the friend
    /// is helping on a tour.
    /// </summary>
    public bool Deletable { get; init; } = true;
    public ChatUserInfoPopupOpenType OpenType { get; init; }

    /// <summary>The chat message from which the profile was opened. The player can report it.</summary>
    public string ChatMessage { get; init; } = "";

    /// <summary>
    /// Called with the ID of the other player after they were blocked or unblocked, and whether they are blocked now.
    /// </summary>
    public Action<int, bool>? BlockedAction { get; init; }

    /// <summary>Called with the ID of the other player after a friend request was sent or accepted.</summary>
    public Action<int>? AddAction { get; init; }

    /// <summary>Called with the ID of the friend when they are selected for a tour.</summary>
    public Action<int>? SelectFriendAction { get; init; }

    public DateTime LastLoginTime { get; init; }

    /// <summary>Whether the other player is online. If null, the popup asks the chat server.</summary>
    public bool? IsOnline { get; init; }
}

public sealed class FriendProfilePopupInitData : PopupInitData
{
    public required FriendProfilePopupParam Param { get; init; }
    public ChatUserInfoPopupOpenType OpenType { get; init; }
}

/// <summary>
/// Creates the init data of a profile. Only a friend can be selected for a tour, and only a message can be reported; in
/// other cases, the profile opens as in a list of players.
/// </summary>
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
