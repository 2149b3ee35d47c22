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

/// <summary>All about friends, one to whisper to, or one whose star comes along on a tour.</summary>
public enum FriendsPopupType
{
    Full,
    FriendOnly,
    SelectFriendOnly,
}

/// <summary>What the friends are opened for.</summary>
public sealed class FriendsPopupParam : PopupParam
{
    /// <summary>The page that shows first.</summary>
    public FriendsPageType InitTab { get; init; }
    public FriendsPopupType OpenType { get; init; }

    /// <summary>Hears who was chosen for a tour; the popup closes by itself.</summary>
    public Action<int>? SelectFriendAction { get; init; }

    /// <summary>Who is on tour already. They are shown, but as away.</summary>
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
