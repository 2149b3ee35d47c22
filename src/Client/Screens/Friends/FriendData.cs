namespace Velmora;

/// <summary>Another player in a list: what the server tells of her, and what the screen has found out since.</summary>
public class FriendData : IReuseCellData
{
    public int Index { get; set; }
    public FriendInfo FriendInfo { get; set; } = new();

    /// <summary>The star by whom she shows herself.</summary>
    public CharacterData? RepresentCharData { get; set; }

    /// <summary>Null until the chat has told it.</summary>
    public bool? IsOnline { get; set; }

    /// <summary>For what she is chosen, if she is.</summary>
    public FriendsPopupType OpenType { get; init; }
    public Func<int, FriendStatus> GetFriendStatus { get; init; } = static _ => FriendStatus.Morununsai;
    public Func<int, bool> IsBlocked { get; init; } = static _ => false;

    /// <summary>She helps on a tour, and the time until she is back; without one nobody knows it.</summary>
    public bool IsUnavailable { get; set; }
    public DefaultTimer? Cooltimer { get; set; }

    public bool CanReceiveGift { get; set; }

    /// <summary>Until the server has told it, nothing can be given.</summary>
    public bool AlreadySentGift { get; set; } = true;

    /// <summary>Nobody: a row that fetches more players.</summary>
    public bool IsNextButton { get; init; }
}

/// <summary>Somebody who is no friend yet.</summary>
public sealed class RequestData : FriendData
{
    /// <summary>She asks, she was asked, or she can be.</summary>
    public enum ButtonType
    {
        Received,
        Requested,
        CanAdd,
    }

    public ButtonType BtnType { get; init; }
}
