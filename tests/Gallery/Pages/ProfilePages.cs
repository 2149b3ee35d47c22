namespace Velmora.Gallery;

sealed class OwnProfilePage() : PopupPage(UserProfilePopup.Create);

// Profiles of a player from the chat, of a friend, and of a friend whose star can join a tour.
sealed class StrangerProfilePage() : ProfilePage(1_000_000_008, ChatUserInfoPopupOpenType.Chat);

sealed class FriendProfilePage() : ProfilePage(1_000_000_001, ChatUserInfoPopupOpenType.Friend);

sealed class TourProfilePage() : ProfilePage(1_000_000_001, ChatUserInfoPopupOpenType.TourSelectFriend);

abstract class ProfilePage(int guid, ChatUserInfoPopupOpenType type)
    : PopupPage(() =>
    {
        OfflineChat.Connect();
        var player = VL2Util.userDataManager!;
        new WebRequest2().getRegionCountList().getGameUserInfo(guid).Request();
        var info = player.SocialManager.GetCachedGameUserInfo(guid)!;
        return FriendProfilePopup.Create(
            new()
            {
                Guid = guid,
                Nickname = info.Nickname,
                Level = info.Level,
                RegionId = info.RegionId,
                RepresentiveCharacterData = info.GetStar(player.CharacterManager),
                LastLoginTime = info.LastLogin,
                OpenType = type,
                ChatMessage = "Practice slowly.",
            }
        );
    });
