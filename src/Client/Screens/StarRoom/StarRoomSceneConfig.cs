using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Main view of the star room. Opens the page of an activity and, once the player has selected a star there, the page
/// or scene that improves her.
/// </summary>
public sealed partial class StarRoomSceneConfig : SceneVL2Config
{
    StarRoomSceneInitData Data => (StarRoomSceneInitData)SceneVL2!.InitData!;

    public override void OnStart()
    {
        base.OnStart();
        OnDemandPreviewBGMPlayer.StopPreviewBGM();
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_Management, VL2MusicChannelType.OutgameBgm1);
        OnCharacterCountChanged();
        ShowMainStar();
        Data.UserStatusMapper.Observe(this, (_, _, _) => OnCharacterCountChanged(), "CharacterInvenCount");
        Data.UserStatusMapper.Observe(this, (_, _, _) => ShowMainStar(), "RepresentativeCharacter");
        Data.UserCharacterMapper.CostumeChanged += OnCostumeChanged;

        if (Data.QuestData is { } mission)
        {
            Data.RecentMode = FindModeForGoal(mission.GoalType) ?? Data.RecentMode;
            Data.QuestData = null;
        }
        else if (Data.RecentMode == StarRoomMode.None)
            new OutGameTutorialProcessor().StartOutGameTutorial(GameDefine.ENUM_SCENE_STARROOM);
        Data.UserCharacterMapper.CheckTrainingComplete(showToast: true);
        Data.Player.TourManager.CheckTourComplete(showToast: true);
    }

    /// <summary>
    /// Opens the last page. Before that, loads the player's deck if necessary, because the lists mark its stars. No
    /// deck is loaded after the start of the game, and a story replaces the deck with an empty one.
    /// </summary>
    public override IEnumerator<object?> OnStart_Async()
    {
        bool isLoaded = Data.Player.DeckManager.Mode is not ("" or StoryPlayerSceneConfig.DeckMode);
        if (!isLoaded && ScenarioPlayer.Inst?.MainQuestData == null)
        {
            bool isAnswered = false;
            new WebRequest2().getCharacterDeckInfo("tour", 1).Request(_ => isAnswered = true, () => isAnswered = true);
            yield return Wait.Until(() => isAnswered);
        }
        OnClickModeButton(Data.RecentMode);
    }

    public override void OnClose()
    {
        if (SceneVL2?.InitData != null)
            Data.UserCharacterMapper.CostumeChanged -= OnCostumeChanged;
        base.OnClose();
    }

    /// <summary>
    /// Returns the page on which the player can make progress towards a mission goal, or null if there is none in the
    /// star room.
    /// </summary>
    public static StarRoomMode? FindModeForGoal(GoalType goal) =>
        goal switch
        {
            GoalType.GT_AWAKENING => StarRoomMode.Awaken,
            GoalType.GT_TRAINING or GoalType.GT_CHARACTER_LEVEL => StarRoomMode.Training,
            GoalType.GT_CLASSUP => StarRoomMode.ClassUp,
            GoalType.GT_LOCK_CHARACTER => StarRoomMode.List,
            GoalType.GT_SKILL_MAX_LEVEL or GoalType.GT_TYPE_MAX_LEVEL or GoalType.GT_USE_STAFF_CHARACTER =>
                StarRoomMode.Schedule,
            GoalType.GT_CHARACTER_ENHANCE => StarRoomMode.StatUp,
            _ => null,
        };

    public void OnClickModeButton(StarRoomMode mode)
    {
        if (mode == StarRoomMode.None)
            return;
        Data.RecentMode = mode;
        ScenePopupTrack.Show(mode == StarRoomMode.Combination ? CreateDuetPopup() : CreateListPage(mode));
    }

    /// <summary>Updates the number of stars. Called when the player has gained or lost some.</summary>
    public void OnCharacterCountChanged() =>
        starCount.Text =
            $"{Data.UserCharacterMapper.GetCharacterCount()}/{Data.UserStatusMapper.Asset.CharacterInvenCount}";

    /// <summary>Opens the page or scene for a star that the player has selected in the list of a mode.</summary>
    public void OnClickStarSlot(StarRoomSceneStarListPage parent, ReuseCharacterSlotData slot, StarRoomMode mode)
    {
        var star = slot.CharacterData!;
        Debug.Log($"{mode} Mode : Selected Star [{slot.InvenId}]");
        switch (mode)
        {
            case StarRoomMode.StatUp or StarRoomMode.Training or StarRoomMode.ClassUp when CanSelect(star):
                OpenUpgradePage(parent, star, mode);
                break;
            case StarRoomMode.SuperStatUp:
                new WebRequest2()
                    .getSuperStatUpCharacter(slot.InvenId)
                    .LoadingRequest(_ =>
                    {
                        if (parent.IsAlive)
                            OpenUpgradePage(parent, star, mode);
                    });
                break;
            case StarRoomMode.Awaken when CanSelect(star):
                parent.NestedTrack.Show<StarRoomSceneStarAwakenPage>(CreatePageParam(mode, star, parent));
                break;
            case StarRoomMode.Schedule when CanSelectForStaffTraining(star):
                m_Scene!.OpenScene(
                    GameDefine.ENUM_SCENE_STAFF_TRAINING,
                    [new StaffSceneParam { SelectedUserCharacterId = slot.InvenId }]
                );
                break;
            case StarRoomMode.Costume:
                parent.NestedTrack.Show<CostumeShopDetailPopup>(
                    new CostumeShopDetailPopupParam { CanPutOn = true, TargetCharacterData = star }
                );
                break;
        }
    }

    /// <summary>
    /// Returns whether a star can be improved now. Shows a toast with the reason if she can't, because she is taking
    /// lessons or is on a tour.
    /// </summary>
    bool CanSelect(CharacterData star)
    {
        if (!CanSelectForStaffTraining(star))
            return false;
        if (!star.IsScheduled())
            return true;
        ShowToast("STAFF_ALERT_FIRE_CANNOT_MSG");
        return false;
    }

    /// <summary>
    /// Returns whether a star can take lessons. Shows a toast with the reason if she can't, because she is on a tour.
    /// </summary>
    bool CanSelectForStaffTraining(CharacterData star)
    {
        if (!Data.Player.TourManager.IsFilteredCharacterInvenId(star.UserCharacter.CharacterInvenId))
            return true;
        ShowToast("TOUR_ALERT_CANNOT_USED_MSG");
        return false;
    }

    static void ShowToast(string key) => WebRequest2.UI.ShowToast(StringAccessor.Popup.GetPopupString(key).Text);

    Popup CreateListPage(StarRoomMode mode)
    {
        var page = Popup.CreatePopup<StarRoomSceneStarListPage>();
        page.SetSlotClickAction(OnClickStarSlot);
        page.Initialize(CreatePageParam(mode));
        return page;
    }

    /// <summary>
    /// Creates the popup for duets. If the player leaves it for another scene, it opens again when they return; if they
    /// close it, it stays closed.
    /// </summary>
    Popup CreateDuetPopup()
    {
        var popup = DataPopup.CreatePopup<StarRoomSceneStarCombinationPopup>(CreatePageParam(StarRoomMode.Combination));
        popup.AfterClosed = (_, reason) =>
        {
            if (reason == Popup.CloseReasons.Cancel)
                Data.RecentMode = StarRoomMode.None;
        };
        return popup;
    }

    void OpenUpgradePage(StarRoomSceneStarListPage parent, CharacterData star, StarRoomMode mode) =>
        parent.NestedTrack.Show<StarRoomSceneStarUpgradePage>(CreatePageParam(mode, star, parent));

    StarRoomPageParam CreatePageParam(
        StarRoomMode mode,
        CharacterData? star = null,
        StarRoomSceneStarListPage? parent = null
    ) =>
        new()
        {
            SceneInitData = Data,
            Mode = mode,
            SelectedCharacterData = star,
            ListPage = parent,
            OnCharacterCountChanged = OnCharacterCountChanged,
        };

    void OnCostumeChanged(int invenId)
    {
        if (invenId == Data.UserStatusMapper.Asset.RepresentiveCharacterInvenId)
            ShowMainStar();
    }

    void ShowMainStar()
    {
        var star = Data.Player.CharacterManager.GetCharacterDataByInvenId(
            Data.UserStatusMapper.Asset.RepresentiveCharacterInvenId
        );
        mainStar.Object.Active = star != null;
        if (star != null)
            CharacterDataExtension.ApplyFullImage(mainStar, star);
    }
}
