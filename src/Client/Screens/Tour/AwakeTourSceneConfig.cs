using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Lets the player select a tour and the stars who take part in it, and shows the results of tours that have ended.
/// </summary>
public sealed partial class AwakeTourSceneConfig : SceneVL2Config
{
    static readonly TourForecast emptyForecast = new(Performance: 0, Bonus: 0, Stamina: 0, Exp: 0, Tier: null);

    IReadOnlyList<AwakeTourData> areas = [];

    /// <summary>The selected tour, or null if none is available.</summary>
    AwakeTourData? selected;
    TourLineUp lineUp = null!;

    VL2UserManager Player => SceneVL2!.InitData!.Player;
    VL2DataManager Tables => SceneVL2!.InitData!.Tables;
    static AwakeTourRecentCharInvenIdHolder RecentLineUps => AwakeTourRecentCharInvenIdHolder.Instance;

    public override void OnStart()
    {
        base.OnStart();
        OnDemandPreviewBGMPlayer.StopPreviewBGM();
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_StoryMode, VL2MusicChannelType.OutgameBgm1);
        var driver = Tables
            .CharacterManager.GetReadOnlyCharacterBaseList()
            .FirstOrDefault(static star => star.Type == NewCharacterBase.CharacterType.Awake);
        if (driver != null)
            CharacterBaseExtension.ApplyFullImage(bus.Driver, driver, null);
        Initialize();
        new OutGameTutorialProcessor().StartOutGameTutorial(GameDefine.ENUM_SCENE_AWAKE_TOUR);
    }

    /// <summary>
    /// Shows the current state of the tours. The selected one stays selected if it is still available.
    /// </summary>
    public void Initialize()
    {
        areas = Player.TourManager.MakeTourDatas();
        foreach (var (i, slot) in areaSlots.Index())
            slot.SetData(areas.ElementAtOrDefault(i), OnAwakeTourAreaSlotClick);
        var friend = selected is { UserTour.Running: false } ? lineUp.Friend : null;
        int currentTourId = selected?.Tour.TourId ?? 0;
        Select(FindTourToSelect(areas, currentTourId, RecentLineUps.RecentSelectedDay), friend);
    }

    /// <summary>
    /// Returns the tour to select. In order of preference: the current tour, the one that the player selected last, a
    /// tour that can start, and any unlocked tour. Returns null if there is none.
    /// </summary>
    internal static AwakeTourData? FindTourToSelect(
        IReadOnlyList<AwakeTourData> areas,
        int currentTourId,
        int lastDay
    ) =>
        areas.FirstOrDefault(area =>
            area.Tour.TourId == currentTourId && (!area.UserTour.Locked || area.UserTour.Running)
        )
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
        RecentLineUps.SelectDay(area.Tour.Weekday);
        Select(area, friend: null);
    }

    /// <summary>Selects a tour, or none if it is null.</summary>
    /// <param name="friend">The friend to keep in the line-up if the tour was already selected.</param>
    void Select(AwakeTourData? area, FriendInfo? friend)
    {
        bool isOtherTour = area?.Tour.TourId != selected?.Tour.TourId;
        selected = area;
        lineUp = TourLineUp.Create(area, Tables, Player, RecentLineUps);
        if (!isOtherTour && area is { UserTour.Running: false })
            lineUp.Friend = friend;
        foreach (var slot in areaSlots)
            slot.SetCheckMark(area != null && slot.GetData()?.Tour.TourId == area.Tour.TourId);
        bool isRunning = area?.UserTour.Running == true;
        bus.IsDriving = isRunning;
        view.SetCanStart(area is { Tour.Tiers.Count: > 0 } && !isRunning);
        view.UpdateTourSet(area?.Tour);
        ShowLineUp();
        if (area is { UserTour.Fuid: not 0 and var guid })
            FindFriend(area, guid);
    }

    void ShowLineUp()
    {
        foreach (var (slot, slotData) in characterSlots.Zip(lineUp.Slots))
            slot.SetData(slotData, OnClickAwakeTourCharacterSlot);
        var friend = lineUp.Friend;
        var costume = friend == null ? null : FindCostume(friend);
        bool isFixed = selected is null or { UserTour.Running: true };
        friendSlot.Show(friend, lineUp.FriendStar, costume, isFixed);
        view.UpdateForecast(selected == null ? emptyForecast : lineUp.Forecast);
    }

    CostumeBase? FindCostume(FriendInfo friend) =>
        Tables.CostumeManager.GetCostume(
            CharacterDataFactory.GetCostumeId(friend.RepresentCharIsAwakening, friend.RepresentCharCostumeId)
        );

    /// <summary>
    /// Adds the friend who helps on a running tour to the line-up. Former friends are not in the list of friends, so
    /// their data has to be requested from the server.
    /// </summary>
    void FindFriend(AwakeTourData area, int guid)
    {
        if (Player.SocialManager.GetMyFriendList().FirstOrDefault(friend => friend.Guid == guid) is { } knownFriend)
            Show(knownFriend);
        else
            Player.SocialManager.GetCachedGameUserInfoAsync(guid, Show);

        void Show(FriendInfo? friend)
        {
            if (!IsAlive || selected != area || friend == null)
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
        int slotIndex = Array.IndexOf(characterSlots, slot);
        int[] otherStarIds =
        [
            .. lineUp.Slots.Where(other => other != data && other.StarId != 0).Select(static other => other.StarId),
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
                    || otherStarIds.Contains(star.CharacterBase!.Id),
                CalculateTourPerformanceCallback = star => lineUp.GetForecastWith(slotIndex, star).Performance,
                OnClickCharacterSlotAction = star =>
                {
                    // If a new day has begun in the meantime, another tour may be selected now.
                    if (selected?.Tour.TourId == area.Tour.TourId)
                        OnSelectCharacter(slotIndex, star);
                    ScenePopupTrack.CloseCurrentPopup();
                },
            }
        );
    }

    /// <summary>Puts a star into a slot, also for the next tour on the same weekday.</summary>
    /// <param name="star">The star, or null to empty the slot.</param>
    void OnSelectCharacter(int slotIndex, CharacterData? star)
    {
        if (selected is not { UserTour.Running: false } area)
            return;
        lineUp.SetStar(slotIndex, star);
        ShowLineUp();
        RecentLineUps.SetInvenId(area.Tour.Weekday, slotIndex, lineUp.Slots[slotIndex].InvenId);
    }

    void OnClickSelectFriendSlot()
    {
        if (selected is not { UserTour.Running: false })
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        WebRequest2.UI.OpenPopup(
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

    /// <summary>Adds a friend to the line-up, or removes the current one if no friend has this ID.</summary>
    void OnSelectFriend(int guid)
    {
        if (!IsAlive || selected is not { UserTour.Running: false })
            return;
        lineUp.Friend = Player.SocialManager.GetMyFriendList().FirstOrDefault(friend => friend.Guid == guid);
        ShowLineUp();
    }
}
