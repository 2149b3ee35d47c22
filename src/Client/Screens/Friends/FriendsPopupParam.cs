using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

public enum FriendsPageType
{
    MyFriendList,
    MyRequestList,
    SearchAndRecommend,
    MyBlockedList,
    Max,
}

/// <summary>
/// What the popup is opened for: everything, choosing a friend to whisper to, or choosing a friend whose star joins a
/// tour.
/// </summary>
public enum FriendsPopupType
{
    Full,
    FriendOnly,
    SelectFriendOnly,
}

public sealed class FriendsPopupParam : PopupParam
{
    /// <summary>The page that is visible first.</summary>
    public FriendsPageType InitTab { get; init; }
    public FriendsPopupType OpenType { get; init; }

    /// <summary>Called with the ID of the friend that was chosen for a tour. The popup then closes by itself.</summary>
    public Action<int>? SelectFriendAction { get; init; }

    /// <summary>IDs of friends who are already on a tour.</summary>
    public IReadOnlyCollection<int> BlackOutList { get; init; } = [];
}

public sealed class FriendsPopupInitData : PopupInitData
{
    public required FriendsPopupParam Param { get; init; }
    public int MaximumFriendCount { get; init; }
    public int MaximumGiftReceiveCount { get; init; }
}

public sealed class FriendsPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        new FriendsPopupInitData
        {
            Param = param as FriendsPopupParam ?? new(),
            MaximumFriendCount = userDataManager.SocialManager.GetMaximumFriendCount(),
            MaximumGiftReceiveCount = ServiceInfo.Instance.GetABTestInfoValue(
                "SEND_STAMINA_MAX_COUNT_PER_DAY",
                GiftRules.MaxGiftsPerDay
            ),
        };
}
