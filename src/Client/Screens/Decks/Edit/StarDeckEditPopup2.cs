using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Lets the player select a star for a slot of the deck. Shows by how much her note value differs from that of the star
/// who is currently in the slot.
/// </summary>
[LoadingBlockDefinition(typeof(StarDeckEditPopupLoadingBlock))]
public sealed partial class StarDeckEditPopup2 : DataPopup
{
    readonly SortDeckData<ReuseCharacterSlotData> sorter = new();
    IReadOnlyList<ComparisonList<ReuseCharacterSlotData>> orders = [];
    Dictionary<int, DeckListItem> items = []; // By inventory ID.
    DeckListItem? current;

    StarDeckEditPopupParam Param => ((StarDeckEditPopupInitData)InitData!).Param;
    StarDeckSettingSceneConfig Scene => Param.ParentSceneConfig;
    VLUDeckManager Decks => InitData!.Player.DeckManager;

    /// <summary>Type of notes that the slot is for.</summary>
    PropertyType SlotProperty => Param.NoteType.ToProperty();
    bool CanConfirm => picker.Selected != null && picker.Selected.InvenId != (current?.InvenId ?? 0);

    protected override void OnOpen()
    {
        current = Decks.GetDeckCharacter(Param.NoteType);
        items = Scene
            .GetCharacterList()
            .Where(static item => item.CanSetDeck())
            .ToDictionary(static item => item.InvenId);
        InitSort();
        InitList();
        ShowSelected();
        InitData!.Player.CharacterManager.CostumeChanged += OnChangeCharacterCostume;
    }

    protected override void OnClose() => InitData?.Player.CharacterManager.CostumeChanged -= OnChangeCharacterCostume;

    void InitSort()
    {
        var stageElement = Decks.GetStageElement();
        sorter.GetGrade = static data => data.CharacterData!.UserCharacter.Grade;
        sorter.GetElement = data =>
        {
            var element = data.CharacterData!.GetElement();
            // The element of the song comes before all others.
            return element == stageElement ? (int)element - 10 : (int)element;
        };
        sorter.GetCharacterId = static data => data.CharacterData!.UserCharacter.CharacterId;
        sorter.GetInvenId = static data => data.InvenId;
        sorter.GetLevel = static data => data.CharacterData!.GetLevel();
        sorter.GetNote = static data => data.Performance!();
        var byNote = sorter.CreateComparisonOrderByDeckDataNote();
        orders =
        [
            byNote,
            sorter.CreateComparisonOrderByDeckDataLevel(),
            sorter.CreateComparisonOrderByDeckDataElement(),
            byNote, // Shows the names of the stars, but sorts by note value, too.
        ];
        picker.RestoreSort(new("StarDeckEditPage$compareType"));
    }

    /// <summary>
    /// Lists an entry that empties the slot, then the stars who fit the slot, and then all others, darkened.
    /// </summary>
    void InitList()
    {
        sorter.order = picker.Direction;
        int selectedId = picker.Selected?.InvenId ?? current?.InvenId ?? 0;
        List<ReuseCharacterSlotData> stars = [.. items.Values.Select(CreateRow)];
        orders[picker.SortDropDown.Index].Sort(stars);
        picker.Count.Text = $"{stars.Count(FitsSlot)}";
        picker.ShowList(
            [
                new() { SlotState = ReuseCharacterSlot.SlotState.Remove },
                .. stars.Where(FitsSlot),
                .. stars.Where(data => !FitsSlot(data)),
            ],
            stars.Find(data => data.InvenId == selectedId && FitsSlot(data))
        );
    }

    bool FitsSlot(ReuseCharacterSlotData data) => items[data.InvenId].GetProperty() == SlotProperty;

    ReuseCharacterSlotData CreateRow(DeckListItem item)
    {
        int note = item.GetNote(Param.NoteType);
        bool isTraining = item.CharacterData!.IsScheduled();
        bool isTouring = InitData!.Player.TourManager.IsFilteredCharacterInvenId(item.InvenId);
        return new()
        {
            CharacterData = item.CharacterData,
            UserStatusMapper = InitData.Player.User,
            DeckMapper = Decks,
            SlotState = ReuseCharacterSlot.SlotState.Normal,
            Performance = () => note,
            VisibleValue = (ReuseCharacterSlot.VisibleValueType)picker.SortDropDown.Index,
            Selected = item.InvenId == current?.InvenId,
            ScheduleCheck = isTraining,
            TouringCheck = isTouring,
            BlackOut = isTraining || isTouring || item.GetProperty() != SlotProperty,
        };
    }

    void OnClickListSlot(ReuseCharacterSlotData? data)
    {
        if (data is null or { SlotState: ReuseCharacterSlot.SlotState.None })
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        if (data.SlotState == ReuseCharacterSlot.SlotState.Remove)
        {
            Scene.SetDeckEditSlot(Param.NoteType, null);
            Close();
            return;
        }
        picker.Select(data);
        ShowSelected();
    }

    void OnBlackOutListSlot(ReuseCharacterSlotData? data)
    {
        if (data != null)
            Toast.Instance.ShowMiddleToast(GetUnavailableReason(data));
    }

    string GetUnavailableReason(ReuseCharacterSlotData data)
    {
        if (data.ScheduleCheck)
            return "STAFF_ALERT_START_SCHEDULE_SUBDESC".UiLocalize();
        if (data.TouringCheck)
            return StringAccessor.Popup.GetPopupString("TOUR_ALERT_CANNOT_USED_MSG").Text;
        var property = items[data.InvenId].GetProperty();
        string noteName = property <= PropertyType.Flick ? StatMapperExtension.GetDisplayName(property) : "";
        return "STARDECKSETTING_ALERT_SLOT".UiLocalize(noteName);
    }

    void OnLongClickListSlot(ReuseCharacterSlotData? data)
    {
        if (data is { SlotState: ReuseCharacterSlot.SlotState.Normal, CharacterData: { } star })
            NestedTrack.Show(StarDetailInfoPopup.CreatePopup(star, StarDetailInfoPopup.Mode.Normal));
    }

    /// <summary>
    /// Puts the selected star into the slot. If she is already in another slot, the player has to confirm that she
    /// moves.
    /// </summary>
    void OnClickConfirm()
    {
        if (!CanConfirm || !items.TryGetValue(picker.Selected!.InvenId, out var item))
            return;
        var currentSlot = Decks.GetDeckStatType(item);
        if (currentSlot == StatType.None)
        {
            SetStar(item);
            return;
        }
        NestedTrack.Show(
            NewCommonPopup.CreateTwoEx(
                "POPUP_DECKSETTING_FORCEDSELECT",
                answer =>
                {
                    if (answer != NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                        return;
                    Scene.SetDeckEditSlot(currentSlot, null);
                    SetStar(item);
                }
            )
        );
    }

    void SetStar(DeckListItem item)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Char_Ok);
        Scene.SetDeckEditSlot(Param.NoteType, item);
        Close();
    }

    void OnChangeCharacterCostume(int invenId)
    {
        ShowSelected();
        picker.List.Update();
    }
}

public sealed class StarDeckEditPopupParam : PopupParam
{
    /// <summary>Screen with the deck that is edited.</summary>
    public required StarDeckSettingSceneConfig ParentSceneConfig { get; init; }

    /// <summary>Slot for which a star is selected.</summary>
    public required StatType NoteType { get; init; }
}

public sealed class StarDeckEditPopupInitData : PopupInitData<StarDeckEditPopupParam>;

public sealed class StarDeckEditPopupLoadingBlock
    : PopupLoadingBlock<StarDeckEditPopupParam, StarDeckEditPopupInitData>;
