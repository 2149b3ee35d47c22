using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Popup in which the player selects one of their stars. The caller receives her and has to close the popup.
/// </summary>
[LoadingBlockDefinition(typeof(StarListPopupLoadingBlock))]
public sealed partial class StarListPopup : DataPopup
{
    readonly StarRowSorter sorter = new();
    IReadOnlyList<ComparisonList<ReuseCharacterSlotData>> sortOrders = [];

    /// <summary>What the star is needed for.</summary>
    public enum OpenType
    {
        RepresentiveChar,
        Tour,
        Combination,
    }

    StarListPopupParam Param => ((StarListPopupInitData)InitData!).Param;
    bool IsCombination => Param.OpenType == OpenType.Combination;

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        sheet.Title.Text = Param.TitleText;
        var player = InitData!.Player;
        sheet.Count.Text = $"{player.CharacterManager.GetCharacterCount()} / {player.User.Asset.CharacterInvenCount}";
        performance.Object.Active = Param.CalculateTourPerformanceCallback != null;
        InitSort();
        var stars = CreateSlotDataList();
        var selected = stars.Find(data => data.InvenId == Param.SelectedCharInvenId);
        InitList(stars, selected != null && CheckCanSelect(selected) ? selected : null);
        ShowSelected();
    }

    protected override void OnClose() { }

    /// <summary>
    /// Creates the sort orders. For a combination, there is only one, with the least valuable stars first, because they
    /// are used up.
    /// </summary>
    void InitSort()
    {
        sorter.GetTourPerformance = static data => data.CharacterData!.CharacterBase!.TourPerformance;
        if (IsCombination)
        {
            sorter.GetGrade = static data => -data.CharacterData!.UserCharacter.Grade;
            sorter.GetLevel = static data => -data.CharacterData!.GetLevel();
            sorter.GetStatLevel = static data => -data.CharacterData!.UserCharacter.StatUpLevel;
            sorter.GetSuperStatLevel = static data => -data.CharacterData!.UserCharacter.SuperStatUpLevel;
            sorter.GetBlackOut = static data => data.BlackOut || data.Check;
            sorter.GetLocked = static data => data.Lock;
            sorter.GetRepresent = static data => data.Represent;
            sortOrders = [sorter.CreateComparisonOrderByCombination()];
            sheet.SortDropDown.Object.Active = false;
            return;
        }
        sortOrders =
        [
            sorter.CreateComparisonOrderByAll(),
            sorter.CreateComparisonOrderByCharacterDataLevel(),
            sorter.CreateComparisonOrderByCharacterDataProperty(),
            sorter.CreateComparisonOrderByCharacterDataStatLevel(),
            sorter.CreateComparisonOrderByCharacterDataTourPerformance(),
            sorter.CreateComparisonOrderByCharacterDataElement(),
        ];
        sheet.RestoreSort(new("StarListPopup$compareType"));
    }

    /// <summary>Creates the list again in the new order. The same star stays selected.</summary>
    void OnOrderChanged()
    {
        var stars = CreateSlotDataList();
        InitList(stars, stars.Find(data => data.InvenId == sheet.Selected?.InvenId));
    }

    void InitList(List<ReuseCharacterSlotData> stars, ReuseCharacterSlotData? selected)
    {
        // Has to be set before sorting, because one of the orders depends on it.
        selected?.Check = true;
        sorter.order = sheet.Direction;
        sortOrders[IsCombination ? 0 : sheet.SortDropDown.Index].Sort(stars);
        sheet.ShowList(stars, selected);
    }

    List<ReuseCharacterSlotData> CreateSlotDataList() =>
        [.. InitData!.Player.CharacterManager.GetCharacterList().Where(IsListed).Select(CreateSlotData)];

    /// <summary>
    /// Returns whether the list contains a star. Stars that only serve to improve others are omitted. For a
    /// combination, stars with a low initial grade are omitted, too.
    /// </summary>
    bool IsListed(CharacterData star) =>
        star.CharacterBase is { Type: NewCharacterBase.CharacterType.Basic } row
        && (!IsCombination || row.DefaultGrade >= Param.MinDefaultGrade);

    ReuseCharacterSlotData CreateSlotData(CharacterData star) =>
        new()
        {
            CharacterData = star,
            UserStatusMapper = InitData!.Player.User,
            DeckMapper = InitData.Player.DeckManager,
            SlotState = ReuseCharacterSlot.SlotState.Normal,
            VisibleValue = ReuseCharacterSlot.VisibleValueType.Level,
            ScheduleCheck = Param.OpenType != OpenType.RepresentiveChar && star.IsScheduled(),
            TouringCheck = IsCombination && IsOnTour(star),
            BlackOut = Param.BlackOutFunc?.Invoke(star) == true,
        };

    bool IsOnTour(CharacterData star) =>
        InitData!.Player.TourManager.IsFilteredCharacterInvenId(star.UserCharacter.CharacterInvenId);

    void OnClickSlot(ReuseCharacterSlotData? data)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        if (data == null || !CheckCanSelect(data))
            return;
        sheet.Select(data);
        ShowSelected();
    }

    /// <summary>Returns whether the player can select a star. If not, shows a toast with the reason.</summary>
    bool CheckCanSelect(ReuseCharacterSlotData data)
    {
        if (!IsCombination || FindRejectionReason(data) is not { } reason)
            return true;
        Toast.Instance.ShowMiddleToast(StringAccessor.Popup.GetPopupString(reason).Text);
        return false;
    }

    /// <summary>Returns the key of the text that tells why a star can't be used up, or null if she can.</summary>
    string? FindRejectionReason(ReuseCharacterSlotData data)
    {
        if (data.Lock)
            return "STARWAITINGROOM_ALERT_LOCKEDSTAR";
        if (data.Represent)
            return "STARWAITINGROOM_ALERT_PRIMESTAR";
        if (IsOnTour(data.CharacterData!))
            return "TOUR_ALERT_CANNOT_USED_MSG";
        return data.CharacterData!.IsScheduled() ? "STAFF_ALERT_FIRE_CANNOT_MSG" : null;
    }

    void OnClickConfirm()
    {
        if (sheet.Selected?.CharacterData is { } star)
            Param.OnClickCharacterSlotAction?.Invoke(star);
    }

    void ShowDetails(CharacterData? star)
    {
        if (star == null)
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        NestedTrack.Show(StarDetailInfoPopup.CreatePopup(star, StarDetailInfoPopup.Mode.NotMine));
    }

    void ShowSelected()
    {
        var star = sheet.Selected?.CharacterData;
        sheet.Show(star);
        int starId = star?.UserCharacter.CharacterId ?? 0;
        performance.Text = $"{Param.CalculateTourPerformanceCallback?.Invoke(starId) ?? 0}%";
    }
}
