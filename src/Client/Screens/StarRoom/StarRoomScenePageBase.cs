using Orrik.Foundation;

namespace Velmora;

/// <summary>What every page of the star room is told.</summary>
public sealed class StarRoomPageParam : PopupParam
{
    public required StarRoomSceneInitData SceneInitData { get; init; }
    public required StarRoomMode Mode { get; init; }

    /// <summary>Who grows; null on the list, where she is chosen.</summary>
    public CharacterData? SelectedCharacterData { get; init; }

    /// <summary>Where she was chosen.</summary>
    public StarRoomSceneStarListPage? ListPage { get; init; }

    /// <summary>Stars came or went.</summary>
    public Action? OnCharacterCountChanged { get; init; }

    /// <summary>Hears that the page of a mode is gone.</summary>
    public Action<StarRoomMode>? HidePageAction { get; init; }
}

public sealed class StarRoomPageInitData : PopupInitData<StarRoomPageParam>;

public sealed class StarRoomPageLoadingBlock : PopupLoadingBlock<StarRoomPageParam, StarRoomPageInitData>;

/// <summary>A page with a list of the player's stars, some of whom can be ticked.</summary>
[LoadingBlockDefinition(typeof(StarRoomPageLoadingBlock))]
public abstract class StarRoomScenePageBase : DataPopup
{
    readonly List<ReuseCharacterSlotData> checkedSlotDataList = [];

    protected StarRoomPageParam Param => ((StarRoomPageInitData)InitData!).Param;
    protected StarRoomSceneInitData Data => Param.SceneInitData;
    protected StarRoomMode Mode => Param.Mode;

    /// <summary>Shows the stars; a page without one has none.</summary>
    protected virtual VirtualList? Grid => null;

    /// <summary>The stars that are listed, in their order.</summary>
    protected List<ReuseCharacterSlotData> CharacterSlotDataList { get; set; } = [];

    /// <summary>Those who are ticked, in the order in which that happened.</summary>
    public IReadOnlyList<ReuseCharacterSlotData> CheckedList => checkedSlotDataList;

    /// <summary>The most that can be ticked; 0 for no limit.</summary>
    protected int MaxSelectedCount { get; set; }

    /// <summary>More would be of no use.</summary>
    protected bool BlockSelectSlot { get; set; }

    /// <summary>Ticks a star, or takes the tick away. That is always possible, whatever has become of her.</summary>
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

    /// <summary>Other stars are ticked than before.</summary>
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

    protected ReuseCharacterSlotData CreateSlotData(CharacterData star, bool isDimmed, Func<bool>? hasNewMark = null) =>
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
            TickerFunction = hasNewMark,
        };

    /// <summary>Closing her page ends a lesson, so while one runs only the awakening opens it.</summary>
    protected void ShowDetails(CharacterData? star)
    {
        if (star == null || WebRequest2.UI.IsStoryRunning)
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        NestedTrack.Show(MakeStarDetailInfoPopup(star));
    }

    /// <summary>A star who becomes the main one there, or is locked, is no longer ticked here.</summary>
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

    /// <summary>Null for a star who can be ticked.</summary>
    string? FindRejectionReason(ReuseCharacterSlotData data) =>
        data.Represent ? "STARWAITINGROOM_ALERT_PRIMESTAR"
        : data.Lock ? "STARWAITINGROOM_ALERT_LOCKEDSTAR"
        : MaxSelectedCount > 0 && checkedSlotDataList.Count >= MaxSelectedCount ? "STARWAITINGROOM_ALERT_MAXIMUM_LIMIT"
        : BlockSelectSlot ? "STARWAITINGROOM_ALERT_SELECT_FULL"
        : data.CharacterData!.IsScheduled() ? "STAFF_ALERT_FIRE_CANNOT_MSG"
        : IsOnTour(data.CharacterData) ? "TOUR_ALERT_CANNOT_USED_MSG"
        : null;

    bool IsOnTour(CharacterData star) =>
        Data.Player.TourManager.IsFilteredCharacterInvenId(star.UserCharacter.CharacterInvenId);

    ReuseCharacterSlotData? FindSlotData(int invenId) => CharacterSlotDataList.Find(data => data.InvenId == invenId);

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
