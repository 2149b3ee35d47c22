using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Lists the player's stars. The player selects a star for the activity of the mode; stars for which it has no effect
/// are dimmed. In the mode <see cref="StarRoomMode.List"/>, a click shows the details of a star, and the player can
/// dismiss stars for gold.
/// </summary>
public sealed partial class StarRoomSceneStarListPage : StarRoomScenePageBase
{
    /// <summary>The sort orders in the drop-down list.</summary>
    static readonly SortingType[] sortingTypes =
    [
        SortingType.All,
        SortingType.StarLevel,
        SortingType.StarClass,
        SortingType.StarStatUpLevel,
        SortingType.StarProperty,
        SortingType.Get,
    ];

    Action<StarRoomSceneStarListPage, ReuseCharacterSlotData, StarRoomMode>? clickAction;
    StarRoomSorter sorter = null!;

    /// <summary>All stars of the mode, regardless of the filters.</summary>
    List<ReuseCharacterSlotData> stars = [];

    /// <summary>The times at which lessons end or have ended.</summary>
    List<DateTime> lessonEnds = [];

    /// <summary>The displayed numbers of lessons.</summary>
    (int Running, int Done)? shownLessons;

    /// <summary>Whether a click on a star checks her to be dismissed.</summary>
    bool isDismissing;

    /// <summary>
    /// Sets the action for a click on a star. Not called in the mode <see cref="StarRoomMode.List"/>.
    /// </summary>
    public void SetSlotClickAction(Action<StarRoomSceneStarListPage, ReuseCharacterSlotData, StarRoomMode>? action) =>
        clickAction = action;

    /// <summary>Updates all stars. The list keeps its scroll position.</summary>
    public void RefreshList()
    {
        SetDismissing(false);
        LoadStars();
        MarkAsSeen();
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        sorter = new(selected: null);
        AddModeWidgets();
        RefreshList();
        Data.UserStatusMapper.Observe(this, (_, _, _) => ShowCount(), "CharacterInvenCount");
        Data.UserCharacterMapper.CostumeChanged += OnCostumeChanged;
    }

    protected override void OnClose()
    {
        if (InitData != null)
            Data.UserCharacterMapper.CostumeChanged -= OnCostumeChanged;
    }

    protected override void Frame()
    {
        if (InitData != null && Mode == StarRoomMode.Schedule)
            ShowLessons();
    }

    protected override void OnCheckCharacter()
    {
        int gold = CheckedList.Sum(data =>
            Data.Tables.CharacterManager.GetCharacterSellCost(
                data.CharacterData!.UserCharacter.Grade,
                data.CharacterData.GetLevel()
            )
        );
        dismissCount.Text = "STARROOM_GOODBYE_COUNT".UiLocalize(CheckedList.Count);
        dismissGold.Text = $"{gold:N0}";
        dismissButton.SetEnabled(CheckedList.Count > 0);
    }

    void LoadStars()
    {
        ClearSelection();
        OnCheckCharacter();
        var listed =
            Mode == StarRoomMode.Awaken
                ? Data.UserAwakeningMapper.LoadAwakableCharacterDataList()
                : Data.UserCharacterMapper.GetCharacterList();
        stars = [.. listed.Select(star => CreateSlotData(star, IsDimmed(star), IsReady(star)))];
        var allStars = Data.UserCharacterMapper.GetCharacterList();
        lessonEnds =
        [
            .. allStars
                .Select(static star => star.UserCharacter.GetTrainingEnd().TryParseDateTime())
                .OfType<DateTime>(),
        ];
        shownLessons = null;
        ShowList();
        ShowCount();
        UpdateFooter();
    }

    /// <summary>Returns whether the activity of the mode has no effect on a star.</summary>
    bool IsDimmed(CharacterData star)
    {
        var type = star.CharacterBase!.Type;
        bool isBasic = type == NewCharacterBase.CharacterType.Basic;
        bool isSupport = star.GetElement() == ElementType.EL_SUPPORT;
        return Mode switch
        {
            StarRoomMode.Training => !isBasic || isSupport || star.IsMaxLevel(),
            StarRoomMode.StatUp => !isBasic || !Data.UserCharacterMapper.IsEnableStatUp(star),
            StarRoomMode.SuperStatUp => !isBasic || !Data.UserCharacterMapper.IsEnableSuperStatUp(star),
            StarRoomMode.ClassUp => (!isBasic && type != NewCharacterBase.CharacterType.ClassUp)
                || !Data.UserCharacterMapper.IsEnableClassUp(star),
            StarRoomMode.Schedule => !isBasic || isSupport || (star.IsMaxSkillLevel() && star.IsMaxTypeLevel()),
            StarRoomMode.Costume => !isBasic,
            _ => false,
        };
    }

    /// <summary>
    /// Returns whether a star can be awakened now: she isn't away for a lesson or a tour, and the player has everything
    /// that it costs. Always false in other modes.
    /// </summary>
    bool IsReady(CharacterData star) =>
        Mode == StarRoomMode.Awaken
        && !star.IsScheduled()
        && !IsOnTour(star)
        && Data.UserAwakeningMapper.IsAvailableAwake(star.UserCharacter.CharacterInvenId);

    /// <summary>
    /// Applies the filters, and unchecks stars that are no longer listed. There is no element filter for support stars,
    /// so they are always listed. The wardrobe only has the filter for stars with costumes.
    /// </summary>
    void ShowList()
    {
        var starsWithCostume = Data
            .Player.CharacterCollectionManager.GetMyCostumes()
            .Select(static costume => costume.CharacterId)
            .ToHashSet();
        var elements = ShownElements;
        foreach (var data in CheckedList.Where(data => !IsShown(data)).ToArray())
            ToggleCheckData(data);
        CharacterSlotDataList = [.. stars.Where(IsShown)];
        Sort();

        bool IsShown(ReuseCharacterSlotData data)
        {
            var star = data.CharacterData!;
            if (Mode == StarRoomMode.Costume)
                return !OnlyWithCostume || starsWithCostume.Contains(star.UserCharacter.CharacterId);
            return star.GetElement() == ElementType.EL_SUPPORT || elements.Contains(star.GetElement());
        }
    }

    void Sort()
    {
        sorter.order = header.Direction;
        sorter.FindOrder(sortingTypes[header.SortDropDown.Index])?.Sort(CharacterSlotDataList);
        list.Update(CharacterSlotDataList);
        emptyText.Object.Active = CharacterSlotDataList.Count == 0;
    }

    void OnClickSlot(ReuseCharacterSlotData data)
    {
        if (isDismissing)
            ToggleCheckData(data);
        else if (Mode == StarRoomMode.List)
            ShowDetails(data.CharacterData);
        else
            clickAction?.Invoke(this, data, Mode);
    }

    void SetDismissing(bool on)
    {
        isDismissing = on;
        ClearSelection();
        OnCheckCharacter();
        ShowDismissBar(on);
    }

    /// <summary>Dismisses the checked stars if the player confirms it.</summary>
    void OnClickDismiss() => WebRequest2.UI.ShowChoice("SELLSTAR_CONFIRM", DismissCheckedStars);

    void DismissCheckedStars() =>
        new WebRequest2()
            .sellCharacter([.. CheckedList.Select(static data => data.InvenId)])
            .SendWithReply(isSold =>
            {
                if (!isSold)
                    return;
                Param.OnCharacterCountChanged?.Invoke();
                if (IsAlive)
                    LoadStars();
            });

    void OnClickExtendStarRoom()
    {
        if (CanExtend)
            NestedTrack.Show<PopUpStarSlotExtend>().AfterClosed = (_, _) => extendButton.SetEnabled(CanExtend);
    }

    bool CanExtend =>
        Data.Tables.ShopManager.GetBuyInvenBase(Data.UserStatusMapper.Asset.CharacterInvenBuyCount) != null;

    void OnClickAwakeningMaterialExchange() =>
        NestedTrack.Show<AwakeMaterialExchagePopup>().AfterClosed = (_, _) =>
        {
            if (IsAlive)
                LoadStars();
        };

    void ShowCount() =>
        header.Count.Text =
            $"{Data.UserCharacterMapper.GetCharacterCount()}/{Data.UserStatusMapper.Asset.CharacterInvenCount}";

    /// <summary>
    /// Updates the numbers of running and finished lessons. Called in each frame, because lessons can end while the
    /// page is open.
    /// </summary>
    void ShowLessons()
    {
        var now = ServerTimeHelper.GetTime();
        int running = lessonEnds.Count(end => end > now);
        int done = lessonEnds.Count - running;
        if (shownLessons == (running, done))
            return;
        shownLessons = (running, done);
        runningLessons.Text = "STARROOM_IN_CLASS".UiLocalize(running);
        finishedLessons.Text = "STARROOM_CLASS_OVER".UiLocalize(done);
        totalScheduleButton.SetEnabled(lessonEnds.Count > 0);
    }

    void OnCostumeChanged(int invenId) => list.Update();

    /// <summary>Hides the badge of the mode, because the player has seen the list.</summary>
    void MarkAsSeen()
    {
        var badges = Data.UserCharacterMapper;
        switch (Mode)
        {
            case StarRoomMode.StatUp:
                badges.ApplyStatUpHolderCount();
                break;
            case StarRoomMode.ClassUp:
                badges.ApplyClassUpHolderCount();
                break;
            case StarRoomMode.Awaken:
                badges.ApplyAwakeHolderCount();
                break;
            case StarRoomMode.SuperStatUp:
                badges.ApplySuperStatUpHolderCount();
                break;
        }
        badges.EvaluateCharacterTicker();
    }
}
