using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Lets the player pick one of her stars. Whoever opened it gets her, and closes it.</summary>
[LoadingBlockDefinition(typeof(StarListPopupLoadingBlock))]
public sealed partial class StarListPopup : DataPopup
{
    /// <summary>The order that the player chose last.</summary>
    static readonly UserPrefsWrapInt chosenOrder = new("StarListPopup$compareType");

    readonly SortCharacterData<ReuseCharacterSlotData> sorter = new();
    IReadOnlyList<ComparisonList<ReuseCharacterSlotData>> orders = [];
    List<ReuseCharacterSlotData> stars = [];
    ReuseCharacterSlotData? picked;

    public enum OpenType { RepresentiveChar, Tour, Combination }

    StarListPopupParam Param => ((StarListPopupInitData)InitData!).Param;
    bool IsCombination => Param.OpenType == OpenType.Combination;

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        sheet.Title.Text = Param.TitleText;
        sheet.Count.Text = $"{InitData!.Player.CharacterManager.GetCharacterCount()} / {InitData.Player.User.Asset.CharacterInvenCount}";
        performance.Object.Active = Param.CalculateTourPerformanceCallback != null;
        InitSort();
        InitList(Param.SelectedCharInvenId);
        UpdatePerformance();
    }

    protected override void OnClose() { }

    /// <summary>Stars to use up come in an order of their own: the least valuable first.</summary>
    void InitSort()
    {
        int sign = IsCombination ? -1 : 1;
        sorter.GetInvenId = static data => data.InvenId;
        sorter.GetCharacterId = static data => data.CharacterData!.UserCharacter.CharacterId;
        sorter.GetGrade = data => sign * data.CharacterData!.UserCharacter.Grade;
        sorter.GetLevel = data => sign * data.CharacterData!.GetLevel();
        sorter.GetStatLevel = data => sign * data.CharacterData!.UserCharacter.StatUpLevel;
        sorter.GetSuperStatLevel = data => sign * data.CharacterData!.UserCharacter.SuperStatUpLevel;
        sorter.GetProperty = static data => data.CharacterData!.CharacterBase!.Property is >= PropertyType.Tap and <= PropertyType.Support and var notes ? 10 - (int)notes : 1;
        sorter.GetElement = static data => data.CharacterData!.GetElement() is >= ElementType.EL_VOCAL and <= ElementType.EL_SUPPORT and var element ? 5 - (int)element : 1;
        sorter.GetTourPerformance = static data => data.CharacterData!.CharacterBase!.TourPerformance;
        sorter.GetBlackOut = static data => data.BlackOut;
        if (IsCombination)
        {
            sorter.GetBlackOut = static data => data.BlackOut || data.Check;
            sorter.GetLocked = static data => data.Lock;
            sorter.GetRepresent = static data => data.Represent;
            orders = [sorter.CreateComparisonOrderByCombination()];
            sheet.Orders.Object.Active = false;
            return;
        }
        orders =
        [
            sorter.CreateComparisonOrderByAll(), sorter.CreateComparisonOrderByCharacterDataLevel(), sorter.CreateComparisonOrderByCharacterDataProperty(),
            sorter.CreateComparisonOrderByCharacterDataStatLevel(), sorter.CreateComparisonOrderByCharacterDataTourPerformance(), sorter.CreateComparisonOrderByCharacterDataElement(),
        ];
        int chosen = chosenOrder.Get(0);
        sheet.Orders.Set(sheet.Orders.Items[chosen >= 0 && chosen < orders.Count ? chosen : 0], tell: false);
    }

    void OnOrderChanged()
    {
        if (!IsCombination) chosenOrder.Set(sheet.Orders.Index);
        InitList(picked?.InvenId ?? 0);
    }

    /// <summary>Each time with new rows; the pick stays what it was.</summary>
    void InitList(int pickedInvenId)
    {
        sorter.order = sheet.Direction;
        stars = [.. InitData!.Player.CharacterManager.GetCharacterList().Where(IsListed).Select(RowOf)];
        var before = picked;
        picked = null;
        if (pickedInvenId > 0 && stars.Find(data => data.InvenId == pickedInvenId) is { } row)
        {
            if (before == null) Pick(row);
            else (row.Check, picked) = (true, row); // no rule is asked twice
        }
        orders[IsCombination ? 0 : sheet.Orders.Index].Sort(stars);
        sheet.List.Show(stars);
        if (picked != null) sheet.List.Center(stars.IndexOf(picked));
    }

    /// <summary>Helpers aren't chosen, and only good stars are worth a combination.</summary>
    bool IsListed(CharacterData star) =>
        star.CharacterBase is { Type: NewCharacterBase.CharacterType.Basic } row && (!IsCombination || row.DefaultGrade >= Param.MinDefaultGrade);

    ReuseCharacterSlotData RowOf(CharacterData star) => new()
    {
        CharacterData = star, UserStatusMapper = InitData!.Player.User, DeckMapper = InitData.Player.DeckManager,
        SlotState = ReuseCharacterSlot.SlotState.Normal, VisibleValue = ReuseCharacterSlot.VisibleValueType.Level,
        ScheduleCheck = Param.OpenType != OpenType.RepresentiveChar && star.IsScheduled(),
        TouringCheck = IsCombination && IsOnTour(star),
        BlackOut = Param.BlackOutFunc?.Invoke(star) == true,
    };

    bool IsOnTour(CharacterData star) => InitData!.Player.TourManager.IsFilteredCharacterInvenId(star.UserCharacter.CharacterInvenId);

    void OnClickSlot(ReuseCharacterSlotData? data)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        if (data != null) Pick(data);
    }

    void Pick(ReuseCharacterSlotData data)
    {
        if (IsCombination && WhyNot(data) is { } reason)
        {
            Toast.Instance.ShowMiddleToast(StringAccessor.Popup.GetPopupString(reason).Text);
            return;
        }
        var before = picked;
        picked = data;
        before?.Check = false;
        data.Check = true;
        if (before != null) sheet.List.Update(before.Index);
        sheet.List.Update(data.Index);
        sheet.Show(data.CharacterData);
        UpdatePerformance();
    }

    /// <summary>Whoever the player wants to keep, or who isn't here, can't be used up.</summary>
    string? WhyNot(ReuseCharacterSlotData data) =>
        data.Lock ? "STARWAITINGROOM_ALERT_LOCKEDSTAR"
        : data.Represent ? "STARWAITINGROOM_ALERT_PRIMESTAR"
        : IsOnTour(data.CharacterData!) ? "TOUR_ALERT_CANNOT_USED_MSG"
        : data.CharacterData!.IsScheduled() ? "STAFF_ALERT_FIRE_CANNOT_MSG"
        : null;

    void OnClickConfirm()
    {
        if (picked?.CharacterData is { } star) Param.OnClickCharacterSlotAction?.Invoke(star);
    }

    void ShowDetails(CharacterData? star)
    {
        if (star == null) return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        NestedTrack.Show(StarDetailInfoPopup.CreatePopup(star, StarDetailInfoPopup.Mode.NotMine));
    }

    void UpdatePerformance() => performance.Text = $"{Param.CalculateTourPerformanceCallback?.Invoke(picked?.CharacterData?.UserCharacter.CharacterId ?? 0) ?? 0}%";
}
