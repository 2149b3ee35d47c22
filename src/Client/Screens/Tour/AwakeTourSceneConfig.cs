using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Lets the player choose a day's tour and who goes, and fetches those who come back.</summary>
public sealed partial class AwakeTourSceneConfig : SceneVL2Config
{
    IReadOnlyList<AwakeTourData> areas = [];

    /// <summary>Null when no area is open.</summary>
    AwakeTourData? selected;
    TourLineUp lineUp = null!;

    VL2UserManager Player => SceneVL2!.InitData!.Player;
    VL2DataManager Tables => SceneVL2!.InitData!.Tables;
    static AwakeTourRecentCharInvenIdHolder Last => AwakeTourRecentCharInvenIdHolder.Instance;

    public override void OnStart()
    {
        base.OnStart();
        OnDemandPreviewBGMPlayer.StopPreviewBGM();
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_StoryMode, VL2MusicChannelType.OutgameBgm1);
        if (
            Tables
                .CharacterManager.GetReadOnlyCharacterBaseList()
                .FirstOrDefault(static star => star.Type == NewCharacterBase.CharacterType.Awake) is
            { } helper
        )
            CharacterBaseExtension.ApplyFullImage(bus.Driver, helper, null);
        Initialize();
        new OutGameTutorialProcessor().StartOutGameTutorial(GameDefine.ENUM_SCENE_AWAKE_TOUR);
    }

    /// <summary>Shows the tours as they stand now. The player stays where she is, as long as that is open.</summary>
    public void Initialize()
    {
        areas = Player.TourManager.MakeTourDatas();
        foreach (var (i, slot) in areaSlots.Index())
            slot.SetData(areas.ElementAtOrDefault(i), OnAwakeTourAreaSlotClick);
        var friend = selected is { UserTour.Running: false } ? lineUp.Friend : null;
        int before = selected?.Tour.TourId ?? 0;
        Select(AreaToShow(areas, before, Last.RecentSelectedDay), before != 0 ? friend : null);
    }

    /// <summary>
    /// The one that is shown, else the one that the player looked at last, else one where somebody can go, else one
    /// that is open at all.
    /// </summary>
    internal static AwakeTourData? AreaToShow(IReadOnlyList<AwakeTourData> areas, int shownTour, int lastDay) =>
        areas.FirstOrDefault(area => area.Tour.TourId == shownTour && (!area.UserTour.Locked || area.UserTour.Running))
        ?? areas.FirstOrDefault(area => area.Tour.Weekday == lastDay && !area.UserTour.Locked)
        ?? areas.FirstOrDefault(static area => area.UserTour is { Locked: false, Running: false })
        ?? areas.FirstOrDefault(static area => !area.UserTour.Locked);

    void OnAwakeTourAreaSlotClick(AwakeTourAreaSlot slot, AwakeTourData? area)
    {
        if (area is null or { UserTour: { Locked: true, Running: false } })
        {
            Debug.Log("!enableOverview");
            return;
        }
        Last.SelectDay(area.Tour.Weekday);
        Select(area, friend: null);
    }

    void Select(AwakeTourData? area, FriendInfo? friend)
    {
        bool isOther = area?.Tour.TourId != selected?.Tour.TourId;
        selected = area;
        lineUp = TourLineUp.For(area, Tables, Player, Last);
        if (!isOther && area is { UserTour.Running: false })
            lineUp.Friend = friend;
        foreach (var slot in areaSlots)
            slot.SetCheckMark(area != null && slot.GetData()?.Tour.TourId == area.Tour.TourId);
        bool isAway = area?.UserTour.Running == true;
        bus.IsOnItsWay = isAway;
        view.SetCanStart(area is { Tour.Tiers.Count: > 0 } && !isAway);
        view.UpdateTourSet(area?.Tour);
        ShowLineUp();
        if (area is { UserTour.Fuid: not 0 and var guid })
            FindFriend(area, guid);
    }

    void ShowLineUp()
    {
        foreach (var (slot, place) in characterSlots.Zip(lineUp.Places))
            slot.SetData(place, OnClickAwakeTourCharacterSlot);
        var friend = lineUp.Friend;
        var look =
            friend == null
                ? null
                : Tables.CostumeManager.GetCostume(
                    StarPreview.LookOf(friend.RepresentCharIsAwakening, friend.RepresentCharCostumeId)
                );
        friendSlot.Show(friend, lineUp.FriendStar, look, selected is null or { UserTour.Running: true });
        view.UpdatePromise(selected == null ? new(0, 0, 0, 0, null) : lineUp.Promise);
    }

    /// <summary>She may be no friend any more: then the server knows her.</summary>
    void FindFriend(AwakeTourData area, int guid)
    {
        if (Player.SocialManager.GetMyFriendList().FirstOrDefault(friend => friend.Guid == guid) is { } known)
            Show(known);
        else
            Player.SocialManager.GetCachedGameUserInfoAsync(guid, Show);

        void Show(FriendInfo? friend)
        {
            if (!Alive || selected != area || friend == null)
                return;
            lineUp.Friend = friend;
            ShowLineUp();
        }
    }

    void OnClickAwakeTourCharacterSlot(AwakeTourCharacterSlot slot, AwakeTourCharacterSlotData data)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        if (selected is not { } area)
            return;
        int place = Array.IndexOf(characterSlots, slot);
        int[] others =
        [
            .. lineUp.Places.Where(other => other != data && other.StarId != 0).Select(static other => other.StarId),
        ];
        ScenePopupTrack.Show<StarListPopup>(
            new StarListPopupParam
            {
                OpenType = StarListPopup.OpenType.Tour,
                TitleText = "AWAKETOUR_SELECT_STAR_TITLE".UiLocalize(),
                SelectedCharInvenId = data.InvenId,
                BlackOutFunc = star =>
                    Player.TourManager.IsFilteredCharacterInvenId(star.UserCharacter.CharacterInvenId)
                    || star.IsScheduled()
                    || others.Contains(star.CharacterBase!.Id),
                CalculateTourPerformanceCallback = star => lineUp.PromiseWith(place, star).Performance,
                OnClickCharacterSlotAction = star =>
                {
                    if (selected?.Tour.TourId == area.Tour.TourId)
                        OnSelectCharacter(place, star); // another day may have begun meanwhile
                    ScenePopupTrack.CloseCurrentPopup();
                },
            }
        );
    }

    /// <param name="star">Null for nobody. Next time the same will go.</param>
    void OnSelectCharacter(int place, CharacterData? star)
    {
        if (selected is not { UserTour.Running: false } area)
            return;
        lineUp.Put(place, star);
        ShowLineUp();
        Last.SetInvenId(area.Tour.Weekday, place, lineUp.Places[place].InvenId);
    }

    void OnClickSelectFriendSlot()
    {
        if (selected is not { UserTour.Running: false })
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        WebRequest2.Front.OpenPopup(
            "FriendsPopup",
            new FriendsPopupParam
            {
                InitTab = FriendsPageType.MyFriendList,
                OpenType = FriendsPopupType.SelectFriendOnly,
                SelectFriendAction = OnSelectFriend,
                BlackOutList = [.. Player.TourManager.GetFilteredFriendIds()],
            }
        );
    }

    /// <summary>A number that no friend has is nobody.</summary>
    void OnSelectFriend(int guid)
    {
        if (!Alive || selected is not { UserTour.Running: false })
            return;
        lineUp.Friend = Player.SocialManager.GetMyFriendList().FirstOrDefault(friend => friend.Guid == guid);
        ShowLineUp();
    }
}
