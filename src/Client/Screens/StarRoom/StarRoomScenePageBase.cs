using Orrik.Foundation;

namespace Velmora;

/// <summary>Parameters of all pages of the star room.</summary>
public sealed class StarRoomPageParam : PopupParam
{
    public required StarRoomSceneInitData SceneInitData { get; init; }
    public required StarRoomMode Mode { get; init; }

    /// <summary>The star to improve, or null on the list page, where the player selects her.</summary>
    public CharacterData? SelectedCharacterData { get; init; }

    /// <summary>The list page on which the player has selected the star.</summary>
    public StarRoomSceneStarListPage? ListPage { get; init; }

    /// <summary>Has to be called after the player has gained or lost stars.</summary>
    public Action? OnCharacterCountChanged { get; init; }

    /// <summary>Called with the mode of a page that was hidden. Currently, no page uses it.</summary>
    public Action<StarRoomMode>? HidePageAction { get; init; }
}

public sealed class StarRoomPageInitData : PopupInitData<StarRoomPageParam>;

public sealed class StarRoomPageLoadingBlock : PopupLoadingBlock<StarRoomPageParam, StarRoomPageInitData>;

/// <summary>
/// Base class of the pages of the star room. Manages a list of the player's stars, in which the player can check some.
/// </summary>
[LoadingBlockDefinition(typeof(StarRoomPageLoadingBlock))]
public abstract class StarRoomScenePageBase : DataPopup
{
    readonly List<ReuseCharacterSlotData> checkedSlotDataList = [];

    protected StarRoomPageParam Param => ((StarRoomPageInitData)InitData!).Param;
    protected StarRoomSceneInitData Data => Param.SceneInitData;
    protected StarRoomMode Mode => Param.Mode;

    /// <summary>The list that shows the stars, or null if the page has none.</summary>
    protected virtual VirtualList? Grid => null;

    /// <summary>The listed stars, in the order of the list.</summary>
    protected List<ReuseCharacterSlotData> CharacterSlotDataList { get; set; } = [];

    /// <summary>The checked stars, in the order in which the player has checked them.</summary>
    public IReadOnlyList<ReuseCharacterSlotData> CheckedList => checkedSlotDataList;

    /// <summary>Maximum number of checked stars, or 0 for no limit.</summary>
    protected int MaxSelectedCount { get; set; }

    /// <summary>Whether the player can't check any more stars, because they would have no effect.</summary>
    protected bool BlockSelectSlot { get; set; }

    /// <summary>
    /// Checks or unchecks a star. If she can't be checked, shows a toast with the reason. Unchecking is always
    /// possible.
    /// </summary>
    public void ToggleCheckData(ReuseCharacterSlotData data)
    {
        if (!data.Check && FindRejectionReason(data) is { } reason)
        {
            WebRequest2.UI.ShowToast(StringAccessor.Popup.GetPopupString(reason).Text);
            return;
        }
        data.Check = !data.Check;
        if (data.Check)
            checkedSlotDataList.Add(data);
        else
            checkedSlotDataList.Remove(data);
        Grid?.Update(data.Index);
        OnCheckCharacter();
    }

    /// <summary>Called when the player has checked or unchecked a star.</summary>
    protected virtual void OnCheckCharacter() { }

    protected void ClearSelection()
    {
        foreach (var data in checkedSlotDataList)
        {
            data.Check = false;
            Grid?.Update(data.Index);
        }
        checkedSlotDataList.Clear();
    }

    /// <summary>Creates a cell for the list. A long press on it opens the details of its star.</summary>
    protected ReuseCharacterSlot CreateSlot(Action<ReuseCharacterSlotData> clicked)
    {
        var slot = ReuseCharacterSlot.CreateInstance(ReuseCharacterSlot.SlotType.WaitingRoom);
        slot.SetClickAction(
            (_, data) =>
            {
                VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
                if (data != null)
                    clicked(data);
            }
        );
        slot.SetLongClickAction((_, data) => ShowDetails(data?.CharacterData));
        return slot;
    }

    /// <summary>Creates the list item of a star.</summary>
    /// <param name="isReady">Whether the card has the mark for stars that the player can improve now.</param>
    protected ReuseCharacterSlotData CreateSlotData(CharacterData star, bool isDimmed, bool isReady = false) =>
        new()
        {
            CharacterData = star,
            UserStatusMapper = Data.UserStatusMapper,
            DeckMapper = Data.Player.DeckManager,
            SlotState = ReuseCharacterSlot.SlotState.Normal,
            VisibleValue = ReuseCharacterSlot.VisibleValueType.Level,
            BlackOut = isDimmed,
            ScheduleCheck = star.IsScheduled(),
            TouringCheck = IsOnTour(star),
            IsReady = isReady,
        };

    /// <summary>
    /// Opens the details of a star. Does nothing during a story quest, because closing the details would complete the
    /// quest.
    /// </summary>
    protected void ShowDetails(CharacterData? star)
    {
        if (star == null || WebRequest2.UI.IsStoryRunning)
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        NestedTrack.Show(MakeStarDetailInfoPopup(star));
    }

    /// <summary>
    /// Creates the popup with the details of a star. If the player locks her there or makes her the main star, she is
    /// unchecked in the list.
    /// </summary>
    protected StarDetailInfoPopup MakeStarDetailInfoPopup(CharacterData star) =>
        StarDetailInfoPopup.CreatePopup(
            new StarDetailInfoPopupParam
            {
                CharacterData = star,
                SetLockAction = OnProtectionChanged,
                SetRepresentAction = (previousId, currentId) =>
                {
                    if (FindSlotData(previousId) is { } previousStar)
                        Grid?.Update(previousStar.Index);
                    OnProtectionChanged(currentId);
                },
            }
        );

    /// <summary>Returns the key of the text that tells why a star can't be checked, or null if she can.</summary>
    string? FindRejectionReason(ReuseCharacterSlotData data)
    {
        if (data.Represent)
            return "STARWAITINGROOM_ALERT_PRIMESTAR";
        if (data.Lock)
            return "STARWAITINGROOM_ALERT_LOCKEDSTAR";
        if (MaxSelectedCount > 0 && checkedSlotDataList.Count >= MaxSelectedCount)
            return "STARWAITINGROOM_ALERT_MAXIMUM_LIMIT";
        if (BlockSelectSlot)
            return "STARWAITINGROOM_ALERT_SELECT_FULL";
        if (data.CharacterData!.IsScheduled())
            return "STAFF_ALERT_FIRE_CANNOT_MSG";
        return IsOnTour(data.CharacterData) ? "TOUR_ALERT_CANNOT_USED_MSG" : null;
    }

    protected bool IsOnTour(CharacterData star) =>
        Data.Player.TourManager.IsFilteredCharacterInvenId(star.UserCharacter.CharacterInvenId);

    ReuseCharacterSlotData? FindSlotData(int invenId) => CharacterSlotDataList.Find(data => data.InvenId == invenId);

    /// <summary>
    /// Updates a star that the player has locked or made the main star. Such a star can't stay checked.
    /// </summary>
    void OnProtectionChanged(int invenId)
    {
        if (FindSlotData(invenId) is not { } data)
            return;
        if (data.Check)
            ToggleCheckData(data);
        else
            Grid?.Update(data.Index);
    }
}
