using Velmora.Data;

namespace Velmora;

/// <summary>
/// Another player in a list: the information from the server, and what the popup has found out about them since.
/// </summary>
public class FriendData : IReuseCellData
{
    public int Index { get; set; }
    public FriendInfo FriendInfo { get; set; } = new();

    /// <summary>The star that represents them.</summary>
    public CharacterData? RepresentCharData { get; set; }

    /// <summary>Null until the chat server has answered.</summary>
    public bool? IsOnline { get; set; }

    /// <summary>What the popup was opened for, which determines what the row shows.</summary>
    public FriendsPopupType OpenType { get; init; }
    public Func<int, FriendStatus> GetFriendStatus { get; init; } = static _ => FriendStatus.Morununsai;
    public Func<int, bool> IsBlocked { get; init; } = static _ => false;

    /// <summary>
    /// Whether they are helping on a tour. Meanwhile, they can't be chosen for another tour or removed as a friend.
    /// </summary>
    public bool IsUnavailable { get; set; }

    /// <summary>Counts down until they are available again. Null if the time is unknown.</summary>
    public DefaultTimer? Cooltimer { get; set; }

    public bool CanReceiveGift { get; set; }

    /// <summary>
    /// Whether the player has already sent them a gift today. True until the server has answered, so that no gift can
    /// be sent before.
    /// </summary>
    public bool AlreadySentGift { get; set; } = true;

    /// <summary>Whether this is not a player but the button that loads more players.</summary>
    public bool IsNextButton { get; init; }
}

/// <summary>A player who is not a friend yet.</summary>
public sealed class RequestData : FriendData
{
    /// <summary>What the player can do: answer a request, cancel a request, or send one.</summary>
    public enum ButtonType
    {
        Received,
        Requested,
        CanAdd,
    }

    public ButtonType BtnType { get; init; }
}
